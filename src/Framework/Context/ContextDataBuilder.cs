namespace Quorvel.Framework;

/// <summary>One open settings section.</summary>
public sealed class ContextDataBuilder(ContextBuilder contextBuilder, Context context, string contextName)
{
    public ContextDataBuilder PutData(string key, object? value, bool i_updateIfExists = false)
    {
        context.PutData(contextName, key, value, i_updateIfExists);
        return this;
    }

    public ContextDataBuilder RemoveData(string key)
    {
        context.RemoveData(contextName, key);
        return this;
    }

    public ContextBuilder EndContext() => contextBuilder;
}
