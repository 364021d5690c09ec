namespace Quorvel.Framework;

/// <summary>Begins a run of settings sections: <c>ContextBuilder.Create().BeginContext(name).PutData(...).EndContext()</c>.</summary>
public sealed class ContextBuilder
{
    public static ContextBuilder Create() => new();

    /// <summary>Opens the section, creating it when needed; values already in it stay.</summary>
    public ContextDataBuilder BeginContext(string contextName)
    {
        var context = Context.GetInstance();
        context.CreateContext(contextName);
        return new ContextDataBuilder(this, context, contextName);
    }
}
