/*
 * Checks the calling order, one-time listeners and changes during a dispatch in the static
 * EventDispatcher, and the keyed EventBroadcaster. Callbacks append to the calls list, and the
 * tests compare its content. The dispatcher is shared by the whole process, so Dispose resets it
 * after each test.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Tests.Core;

[Collection(GlobalState.Name)]
public sealed class EventTests : IDisposable
{
    private const string Event = "something";
    private readonly List<string> calls = [];

    public void Dispose() => EventDispatcher.Reset();

    [Fact]
    public void Listeners_are_called_from_the_last_to_the_first()
    {
        Listen("A");
        Listen("B");
        Listen("C");

        EventDispatcher.DispatchEvent(Event);

        Assert.Equal(["C", "B", "A"], calls);
    }

    [Fact]
    public void A_once_listener_goes_and_the_same_callback_registered_for_good_stays()
    {
        EventDispatcher.EventDispatchAction callback = (_, _) => calls.Add("call");
        EventDispatcher.AddEventListener(Event, callback);
        EventDispatcher.AddEventListener(Event, callback, i_dispatchOnce: true);

        // The first dispatch calls both registrations and drops the one-time one; the second calls
        // what is left, so 2 + 1 = 3.
        EventDispatcher.DispatchEvent(Event);
        EventDispatcher.DispatchEvent(Event);

        Assert.Equal(3, calls.Count);
        Assert.Equal(1, EventDispatcher.EventListenerCountByType(Event));
    }

    [Fact]
    public void Listeners_can_be_added_and_removed_during_a_dispatch()
    {
        var removedLater = Listen("removed");
        // Being registered last, this callback runs first and removes the other before its turn.
        // The listener it adds must wait for the next dispatch.
        EventDispatcher.AddEventListener(Event, (_, _) =>
        {
            EventDispatcher.RemoveEventListener(Event, removedLater);
            Listen("added");
        }, i_dispatchOnce: true);

        EventDispatcher.DispatchEvent(Event);
        Assert.Empty(calls);

        EventDispatcher.DispatchEvent(Event);
        Assert.Equal(["added"], calls);
    }

    [Fact]
    public void A_broadcaster_calls_each_listener_of_the_key_once_in_order()
    {
        var broadcaster = new EventBroadcaster<int>();
        Action<int, object?> first = (key, data) => calls.Add($"first {key} {data}");
        broadcaster.AddListener(1, first);
        broadcaster.AddListener(1, (_, _) => calls.Add("second"));
        // Registering the same delegate again for a key adds no second call, unlike in the
        // dispatcher.
        broadcaster.AddListener(1, first);
        broadcaster.AddListener(2, (_, _) => calls.Add("other key"));

        broadcaster.FireListeners(1, "data");

        Assert.Equal(["first 1 data", "second"], calls);
    }

    private string Listen(string name) => EventDispatcher.AddEventListener(Event, (_, _) => calls.Add(name))!;
}
