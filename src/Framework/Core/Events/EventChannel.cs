namespace Quorvel.Framework.Core;

/// <summary>
/// Named events and who listens to them. A dispatch calls the listeners that were registered when it began, the latest
/// first, and leaves out those removed meanwhile.
/// </summary>
/// <param name="call">Hands an event to a listener.</param>
internal sealed class EventChannel<TCallback>(Action<TCallback, string, IReadOnlyDictionary<string, object>?> call)
    where TCallback : Delegate
{
    private readonly Lock syncLock = new();

    // The arrays are replaced on change, so a dispatch allocates nothing and may run inside another.
    private readonly OrderedDictionary<string, EventLisenerData<TCallback>[]> listenersByEvent = [];

    /// <summary>Every event that was ever listened to, with the number of its listeners.</summary>
    public IEnumerable<(string EventId, int Listeners)> Events => listenersByEvent.Select(entry => (entry.Key, entry.Value.Length));

    /// <summary>Returns the reference by which this registration can be removed, or null when nothing was added.</summary>
    public string? Add(string? eventType, TCallback? callback, bool dispatchOnce)
    {
        if (string.IsNullOrEmpty(eventType) || callback is null)
        {
            return null;
        }

        var listener = new EventLisenerData<TCallback>(eventType, callback, Guid.NewGuid().ToString(), dispatchOnce);
        lock (syncLock)
        {
            listenersByEvent[eventType] = [.. Listeners(eventType), listener];
        }

        return listener.ListenerRef;
    }

    /// <summary>Removes the earliest that matches.</summary>
    public void Remove(string? eventType, Predicate<EventLisenerData<TCallback>> match)
    {
        lock (syncLock)
        {
            var listeners = Listeners(eventType);
            var index = Array.FindIndex(listeners, match);
            if (index >= 0)
            {
                listeners[index].Removed = true;
                listenersByEvent[eventType!] = [.. listeners[..index], .. listeners[(index + 1)..]];
            }
        }
    }

    public void Dispatch(string? eventType, IReadOnlyDictionary<string, object>? payload)
    {
        var listeners = Listeners(eventType);
        for (var i = listeners.Length - 1; i >= 0; i--)
        {
            var listener = listeners[i];
            if (listener.Removed)
            {
                continue;
            }

            call(listener.DispatchCallback, listener.EventType, payload);
            if (listener.DispatchOnce)
            {
                Remove(eventType, other => other == listener);
            }
        }
    }

    public int Count(string? eventType) => Listeners(eventType).Length;

    public void Clear()
    {
        lock (syncLock)
        {
            listenersByEvent.Clear();
        }
    }

    private EventLisenerData<TCallback>[] Listeners(string? eventType)
    {
        lock (syncLock)
        {
            return !string.IsNullOrEmpty(eventType) && listenersByEvent.TryGetValue(eventType, out var listeners) ? listeners : [];
        }
    }
}
