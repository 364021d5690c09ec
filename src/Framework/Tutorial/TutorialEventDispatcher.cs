namespace Quorvel.Tutorial;

/// <summary>
/// The tutorial's own event channel. A dispatch calls the listeners that were registered when it began, the latest
/// first, and leaves out those removed meanwhile. Main thread only.
/// </summary>
public static class TutorialEventDispatcher
{
    // The arrays are replaced on change, so a dispatch allocates nothing and may run inside another.
    private static readonly OrderedDictionary<string, EventListenerData[]> eventBinderMap = [];

    public delegate void EventDispatchAction(string eventId, IReadOnlyDictionary<string, object>? payload);

    /// <summary>Every event that was ever listened to, with the number of its listeners.</summary>
    public static IEnumerable<(string EventId, int Listeners)> Events => eventBinderMap.Select(entry => (entry.Key, entry.Value.Length));

    public static void AddEventListener(string? eventId, EventDispatchAction? callback)
    {
        if (!string.IsNullOrEmpty(eventId) && callback is not null)
        {
            eventBinderMap[eventId] = [.. Listeners(eventId), new EventListenerData(eventId, callback)];
        }
    }

    /// <summary>Removes the earliest registration of this callback.</summary>
    public static void RemoveEventListener(string? eventId, EventDispatchAction? callback)
    {
        var listeners = Listeners(eventId);
        var index = Array.FindIndex(listeners, listener => listener.DispatchCallback == callback);
        if (index >= 0)
        {
            listeners[index].IsRemoved = true;
            eventBinderMap[eventId!] = [.. listeners[..index], .. listeners[(index + 1)..]];
        }
    }

    public static void DispatchEvent(string? eventId, IReadOnlyDictionary<string, object>? payload = null)
    {
        var listeners = Listeners(eventId);
        for (var i = listeners.Length - 1; i >= 0; i--)
        {
            if (!listeners[i].IsRemoved)
            {
                listeners[i].DispatchCallback(listeners[i].EventType, payload);
            }
        }
    }

    /// <summary>Forgets every listener, so that the game can be started anew in the same process.</summary>
    public static void Reset() => eventBinderMap.Clear();

    private static EventListenerData[] Listeners(string? eventId) =>
        !string.IsNullOrEmpty(eventId) && eventBinderMap.TryGetValue(eventId, out var listeners) ? listeners : [];

    private sealed class EventListenerData(string eventType, EventDispatchAction dispatchCallback)
    {
        public string EventType { get; } = eventType;
        public EventDispatchAction DispatchCallback { get; } = dispatchCallback;
        public bool IsRemoved { get; set; }
    }
}
