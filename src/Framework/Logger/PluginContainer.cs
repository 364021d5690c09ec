namespace Quorvel.Framework.Logger;

/// <summary>The chain of sinks, at most one of each class; each record goes to all of them in the order added.</summary>
public sealed class PluginContainer : IPlugin
{
    // Replaced on change: other threads may be writing.
    private volatile IPlugin[] plugins = [];

    public void AddPlugin(IPlugin plugin)
    {
        if (HasPlugin(plugin.GetType()))
        {
            throw new ArgumentException($"The plugin of {plugin.GetType().FullName} is already added.");
        }

        plugins = [.. plugins, plugin];
    }

    public void RemovePlugin(IPlugin plugin) => plugins = [.. plugins.Where(other => other != plugin)];

    public void ClearPlugins() => plugins = [];

    public bool HasPlugin() => plugins.Length > 0;

    public bool HasPlugin(Type type) => GetPlugin(type) is not null;

    public bool HasPlugin<T>() where T : IPlugin => HasPlugin(typeof(T));

    public IPlugin? GetPlugin(Type type) => Array.Find(plugins, plugin => plugin.GetType() == type);

    public T? GetPlugin<T>() where T : IPlugin => (T?)GetPlugin(typeof(T));

    public void Write(LogFormatter record)
    {
        foreach (var plugin in plugins)
        {
            plugin.Write(record);
        }
    }
}
