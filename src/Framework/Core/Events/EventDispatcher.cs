namespace Quorvel.Framework.Core;

/// <summary>The process-wide bus of named events, for any thread.</summary>
public static class EventDispatcher
{
    private static readonly EventChannel<EventDispatchAction> channel = new(static (callback, eventType, payload) => callback(eventType, payload));

    public delegate void EventDispatchAction(string eventType, IReadOnlyDictionary<string, object>? payload);

    /// <summary>Returns the reference by which this registration can be removed, or null when nothing was added.</summary>
    public static string? AddEventListener(string? eventType, EventDispatchAction? callback, bool i_dispatchOnce = false) =>
        channel.Add(eventType, callback, i_dispatchOnce);

    public static void RemoveEventListener(string? eventType, string? listenerRef) =>
        channel.Remove(eventType, listener => listener.ListenerRef == listenerRef);

    /// <summary>Removes the earliest registration of this callback.</summary>
    public static void RemoveEventListener(string? eventType, EventDispatchAction? callback) =>
        channel.Remove(eventType, listener => listener.DispatchCallback == callback);

    public static void DispatchEvent(string? eventType, IReadOnlyDictionary<string, object>? payload = null) => channel.Dispatch(eventType, payload);

    public static int EventListenerCountByType(string? eventType) => channel.Count(eventType);

    /// <summary>Forgets every listener of every event.</summary>
    public static void Reset() => channel.Clear();
}
