namespace Quorvel.Framework.Social;

/// <summary>Callbacks by event, called in the order they were added. Who is added twice hears twice, and is removed once at a time.</summary>
internal sealed class EventListeners<TEvent> where TEvent : struct, Enum
{
    private readonly Dictionary<TEvent, Action?> callbacks = [];

    public void Add(TEvent key, Action callback) => callbacks[key] = callbacks.GetValueOrDefault(key) + callback;

    public void Remove(TEvent key, Action callback) => callbacks[key] = callbacks.GetValueOrDefault(key) - callback;

    public void Fire(TEvent key) => callbacks.GetValueOrDefault(key)?.Invoke();
}
