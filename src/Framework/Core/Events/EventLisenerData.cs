namespace Quorvel.Framework.Core;

/// <summary>One registration on the <see cref="EventDispatcher"/>.</summary>
public sealed class EventLisenerData(
    string eventType, EventDispatcher.EventDispatchAction dispatchCallback, string listenerRef, bool dispatchOnce)
{
    public string EventType { get; } = eventType;
    public EventDispatcher.EventDispatchAction DispatchCallback { get; } = dispatchCallback;
    public string ListenerRef { get; } = listenerRef;
    public bool DispatchOnce { get; } = dispatchOnce;

    internal bool Removed { get; set; }
}
