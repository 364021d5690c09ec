namespace Quorvel.Framework;

/// <summary>
/// The process-wide store of named settings sections. Start-up code writes them with <see cref="ContextBuilder"/>;
/// services read them. A missing section or key reads as null. Main thread only.
/// </summary>
public sealed class Context
{
    private static Context? s_instance;

    private readonly Dictionary<string, KeyValueContainer<string, object?>> contextMap = [];
    private bool initialized;

    private Context()
    {
    }

    public static Context GetInstance()
    {
        if (s_instance is null)
        {
            s_instance = new Context();
            s_instance.Init();
        }

        return s_instance;
    }

    /// <summary>Forgets the store; the next <see cref="GetInstance"/> makes an empty one.</summary>
    public static void Destroy() => s_instance = null;

    public void Init() => initialized = true;

    public bool IsInitialized() => initialized;

    public bool CreateContext(string? name) => CreateContext(name, false);

    public bool CreateContext(string? name, bool i_forceOverrideFlag)
    {
        if (!string.IsNullOrEmpty(name) && (i_forceOverrideFlag || !contextMap.ContainsKey(name)))
        {
            contextMap[name] = new KeyValueContainer<string, object?>(name);
        }

        return true;
    }

    public bool HasContext(string? name) => Find(name) is not null;

    public object? GetData(string? contextName, string? key) =>
        string.IsNullOrEmpty(key) ? null : Find(contextName)?.Get(key);

    public void PutData(string? contextName, string? key, object? value, bool i_updateIfExists)
    {
        if (!string.IsNullOrEmpty(key))
        {
            Find(contextName)?.Put(key, value, i_updateIfExists);
        }
    }

    public void RemoveData(string? contextName, string? key)
    {
        if (!string.IsNullOrEmpty(key))
        {
            Find(contextName)?.Remove(key);
        }
    }

    public bool ContainsData(string? contextName, string? key) =>
        !string.IsNullOrEmpty(key) && Find(contextName)?.Contains(key) == true;

    private KeyValueContainer<string, object?>? Find(string? name) =>
        string.IsNullOrEmpty(name) ? null : contextMap.GetValueOrDefault(name);
}
