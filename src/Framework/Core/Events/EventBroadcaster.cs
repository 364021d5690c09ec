namespace Quorvel.Framework.Core;

/// <summary>
/// The listeners of one object, by key, called in the order they were added. Changes made while a key is fired
/// take effect from its next firing.
/// </summary>
public sealed class EventBroadcaster<TEventKey> where TEventKey : notnull
{
    private Dictionary<TEventKey, Action<TEventKey, object?>[]> listenersByKey = [];

    public void AddListener(TEventKey key, Action<TEventKey, object?> callback)
    {
        var listeners = listenersByKey.GetValueOrDefault(key, []);
        if (!listeners.Contains(callback))
        {
            listenersByKey[key] = [.. listeners, callback];
        }
    }

    public void RemoveListener(TEventKey key, Action<TEventKey, object?> callback)
    {
        if (listenersByKey.TryGetValue(key, out var listeners))
        {
            listenersByKey[key] = [.. listeners.Where(listener => listener != callback)];
        }
    }

    public void FireListeners(TEventKey key, object? data = null)
    {
        if (listenersByKey.TryGetValue(key, out var listeners))
        {
            foreach (var listener in listeners)
            {
                listener(key, data);
            }
        }
    }

    public void ResetListeners() => listenersByKey = [];
}
