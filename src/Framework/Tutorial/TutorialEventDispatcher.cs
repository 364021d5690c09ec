using Quorvel.Framework.Core;

namespace Quorvel.Tutorial;

/// <summary>The tutorial's own events, apart from those of the <see cref="EventDispatcher"/>.</summary>
public static class TutorialEventDispatcher
{
    private static readonly EventChannel<EventDispatchAction> channel = new(static (callback, eventId, payload) => callback(eventId, payload));

    public delegate void EventDispatchAction(string eventId, IReadOnlyDictionary<string, object>? payload);

    /// <summary>Every event that was ever listened to, with the number of its listeners.</summary>
    public static IEnumerable<(string EventId, int Listeners)> Events => channel.Events;

    public static void AddEventListener(string? eventId, EventDispatchAction? callback) => channel.Add(eventId, callback, dispatchOnce: false);

    /// <summary>Removes the earliest registration of this callback.</summary>
    public static void RemoveEventListener(string? eventId, EventDispatchAction? callback) =>
        channel.Remove(eventId, listener => listener.DispatchCallback == callback);

    public static void DispatchEvent(string? eventId, IReadOnlyDictionary<string, object>? payload = null) => channel.Dispatch(eventId, payload);

    /// <summary>Forgets every listener, so that the game can be started anew in the same process.</summary>
    public static void Reset() => channel.Clear();
}
