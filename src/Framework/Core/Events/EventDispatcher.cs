namespace Quorvel.Framework.Core;

/// <summary>
/// The process-wide bus of named events. A dispatch calls the listeners that were registered when it began, the latest
/// first, and leaves out those removed meanwhile.
/// </summary>
public static class EventDispatcher
{
    private static readonly Lock syncLock = new();

    // The arrays are replaced on change, so a dispatch can walk the one it found.
    private static readonly Dictionary<string, EventLisenerData[]> eventBinderMap = [];

    public delegate void EventDispatchAction(string eventType, IReadOnlyDictionary<string, object>? payload);

    /// <summary>Returns the reference by which this registration can be removed, or null when nothing was added.</summary>
    public static string? AddEventListener(string? eventType, EventDispatchAction? callback, bool i_dispatchOnce = false)
    {
        if (string.IsNullOrEmpty(eventType) || callback is null)
        {
            return null;
        }

        var listener = new EventLisenerData(eventType, callback, Guid.NewGuid().ToString(), i_dispatchOnce);
        lock (syncLock)
        {
            eventBinderMap[eventType] = [.. Listeners(eventType), listener];
        }

        return listener.ListenerRef;
    }

    public static void RemoveEventListener(string? eventType, string? listenerRef) =>
        Remove(eventType, listener => listener.ListenerRef == listenerRef);

    /// <summary>Removes the earliest registration of this callback.</summary>
    public static void RemoveEventListener(string? eventType, EventDispatchAction? callback) =>
        Remove(eventType, listener => listener.DispatchCallback == callback);

    public static void DispatchEvent(string? eventType, IReadOnlyDictionary<string, object>? payload = null)
    {
        var listeners = Listeners(eventType);
        for (var i = listeners.Length - 1; i >= 0; i--)
        {
            var listener = listeners[i];
            if (listener.Removed)
            {
                continue;
            }

            listener.DispatchCallback(listener.EventType, payload);
            if (listener.DispatchOnce)
            {
                RemoveEventListener(eventType, listener.ListenerRef);
            }
        }
    }

    public static int EventListenerCountByType(string? eventType) => Listeners(eventType).Length;

    /// <summary>Forgets every listener of every event.</summary>
    public static void Reset()
    {
        lock (syncLock)
        {
            eventBinderMap.Clear();
        }
    }

    private static EventLisenerData[] Listeners(string? eventType)
    {
        lock (syncLock)
        {
            return string.IsNullOrEmpty(eventType) ? [] : eventBinderMap.GetValueOrDefault(eventType, []);
        }
    }

    private static void Remove(string? eventType, Predicate<EventLisenerData> match)
    {
        lock (syncLock)
        {
            var listeners = Listeners(eventType);
            var index = Array.FindIndex(listeners, match);
            if (index >= 0)
            {
                listeners[index].Removed = true;
                eventBinderMap[eventType!] = [.. listeners[..index], .. listeners[(index + 1)..]];
            }
        }
    }
}
