namespace Quorvel.Framework.Core;

/// <summary>One registration for a named event.</summary>
public sealed class EventLisenerData<TCallback>(string eventType, TCallback dispatchCallback, string listenerRef, bool dispatchOnce)
{
    public string EventType { get; } = eventType;
    public TCallback DispatchCallback { get; } = dispatchCallback;
    public string ListenerRef { get; } = listenerRef;
    public bool DispatchOnce { get; } = dispatchOnce;

    internal bool Removed { get; set; }
}
