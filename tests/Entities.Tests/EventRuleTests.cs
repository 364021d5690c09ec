/*
 * Pins down when and with what values listeners are called once components have changed. One log
 * listens on two entities: the first for its own position and the end of its dragging, the second
 * for dragging on any entity. Changes are gathered until the event systems execute; Run does that
 * and returns the calls of that one pass. OnCall lets a test act from inside a notice, and such
 * actions clear it first so that they happen once.
 */
using System.Numerics;

namespace Quorvel.Entities.Tests;

/// <summary>What listeners may rely on, shown on one event of each kind.</summary>
public class EventRuleTests
{
    private readonly Contexts contexts = new();
    private readonly GameEventSystems events;
    private readonly GameEntity entity;
    private readonly GameEntity holder;
    private readonly Log log = new();

    public EventRuleTests()
    {
        events = new GameEventSystems(contexts);
        entity = contexts.game.CreateEntity();
        // The listeners for any entity sit on an entity of their own, so they outlive the one that
        // gets destroyed.
        holder = contexts.game.CreateEntity();
        entity.AddPositionListener(log);
        entity.AddDraggingRemovedListener(log);
        holder.AddAnyDraggingListener(log);
        holder.AddAnyDraggingRemovedListener(log);
    }

    [Fact]
    public void Many_changes_are_told_once_with_the_last_values()
    {
        entity.AddPosition(new Vector3(1));
        entity.ReplacePosition(new Vector3(2));
        entity.ReplacePosition(new Vector3(3));
        Assert.Equal(["position 3"], Run());

        // Replacing a value with an equal one is still a change and is told again.
        entity.ReplacePosition(new Vector3(3));
        Assert.Equal(["position 3"], Run());
    }

    [Fact]
    public void What_counts_is_the_state_at_delivery()
    {
        entity.AddDragging(new Vector2(1));
        entity.RemoveDragging();
        // The added component is gone by delivery, so its notice falls away, while the removal is
        // told although the adding never was.
        Assert.Equal(["any removed", "removed"], Run());

        entity.AddDragging(new Vector2(2));
        Run();
        entity.RemoveDragging();
        entity.AddDragging(new Vector2(5));
        // The other way round, the component is back by delivery: no removal is told, just the new
        // value.
        Assert.Equal(["any dragging 5"], Run());
    }

    [Fact]
    public void A_destroyed_entity_is_told_only_to_the_listeners_of_any_removal()
    {
        entity.AddDragging(new Vector2(1));
        Run();
        entity.Destroy();
        // The entity's own listener list went with its components, so nobody is left to hear
        // "removed".
        Assert.Equal(["any removed"], Run());
    }

    [Fact]
    public void Listeners_hear_as_often_as_they_are_listed()
    {
        entity.AddPositionListener(log);
        entity.AddPosition(default);
        Assert.Equal(["position 0", "position 0"], Run());

        // Removing takes one entry off the list, not all entries of the same listener.
        entity.RemovePositionListener(log);
        entity.ReplacePosition(default);
        Assert.Equal(["position 0"], Run());

        // With false the empty list stays on the entity; the same call without it then drops the
        // component, even though there is nothing left to remove.
        entity.RemovePositionListener(log, removeComponentWhenEmpty: false);
        Assert.Empty(entity.positionListener.value);
        entity.RemovePositionListener(log);
        Assert.False(entity.hasPositionListener);
    }

    [Fact]
    public void A_listener_that_joins_during_a_notice_hears_the_next_one_and_one_that_leaves_still_hears_this_one()
    {
        var second = new Log();
        var third = new Log();
        entity.AddPositionListener(second);
        // The log is first in the list, so this runs before the second listener's turn. Who hears
        // a notice is settled when it begins: the second is still called, the third must wait.
        log.OnCall = () =>
        {
            log.OnCall = null;
            entity.AddPositionListener(third);
            entity.RemovePositionListener(second);
        };
        entity.AddPosition(default);
        Run();
        Assert.Equal(["position 0"], second.Calls);
        Assert.Empty(third.Calls);

        entity.ReplacePosition(default);
        Run();
        Assert.Single(second.Calls);
        Assert.Equal(["position 0"], third.Calls);
    }

    [Fact]
    public void All_listeners_of_a_notice_get_the_same_values_whatever_the_first_one_does()
    {
        var second = new Log();
        entity.AddPositionListener(second);
        // The first listener replaces the position and also adds one elsewhere. Values read afresh
        // for the second listener, or from a component put to new use, would show up as 2 or 9.
        log.OnCall = () =>
        {
            log.OnCall = null;
            entity.ReplacePosition(new Vector3(2));
            contexts.game.CreateEntity().AddPosition(new Vector3(9));
        };
        entity.AddPosition(new Vector3(1));
        Run();
        Assert.Equal(["position 1"], second.Calls);
    }

    [Fact]
    public void A_listener_may_destroy_an_entity_whose_notice_is_still_to_come()
    {
        var victim = contexts.game.CreateEntity();
        victim.AddPositionListener(log);
        log.OnCall = () =>
        {
            log.OnCall = null;
            victim.Destroy();
        };
        entity.AddPosition(default);
        victim.AddPosition(default);
        // Both changes are already gathered when the first notice destroys the second entity,
        // whose notice must then be skipped.
        Assert.Equal(["position 0"], Run());
    }

    [Fact]
    public void A_throwing_listener_costs_only_the_notices_of_its_own_event()
    {
        log.OnCall = () =>
        {
            log.OnCall = null;
            throw new InvalidOperationException();
        };
        // The dragging event comes before the position event, so it is the one that throws. The
        // position is still told, and the exception leaves Execute afterwards.
        entity.AddDragging(new Vector2(1));
        entity.AddPosition(new Vector3(1));
        Assert.Throws<InvalidOperationException>(events.Execute);
        Assert.Equal("position 1", log.Calls[^1]);
    }

    [Fact]
    public void Changes_from_a_listener_are_heard_in_the_same_frame_only_by_later_events()
    {
        log.OnCall = () =>
        {
            log.OnCall = null;
            entity.ReplacePosition(new Vector3(4));
            entity.ReplaceDragging(new Vector2(7));
        };
        entity.AddDragging(new Vector2(1));
        // While the dragging event is being told, the position event is still to come and delivers
        // 4 in the same run. The new dragging value has missed its turn and waits for the next
        // run.
        Assert.Equal(["any dragging 1", "position 4"], Run());
        Assert.Equal(["any dragging 7"], Run());
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        // Building the texts of the log would allocate, so they are left out and what remains is
        // the work of the events.
        log.IsSilent = true;
        void Frame()
        {
            entity.ReplacePosition(Vector3.One);
            entity.ReplaceDragging(Vector2.One);
            entity.RemoveDragging();
            entity.isTapped = true;
            entity.isTapped = false;
            events.Execute();
        }

        // These frames are not measured: they let lists grow and code be compiled, which would
        // otherwise count as allocation.
        for (var i = 0; i < 100; i++)
        {
            Frame();
        }

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            Frame();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private string[] Run()
    {
        // Calls from before this run are dropped, and the result is a copy that later runs do not
        // change.
        log.Calls.Clear();
        events.Execute();
        return [.. log.Calls];
    }

    private sealed class Log : IPositionListener, IDraggingRemovedListener, IAnyDraggingListener, IAnyDraggingRemovedListener
    {
        public List<string> Calls { get; } = [];

        public Action? OnCall { get; set; }

        public bool IsSilent { get; set; }

        public void OnPosition(GameEntity entity, Vector3 value) => Add(IsSilent ? "" : $"position {value.X}");

        public void OnDraggingRemoved(GameEntity entity) => Add("removed");

        public void OnAnyDragging(GameEntity entity, Vector2 screenPosition) => Add(IsSilent ? "" : $"any dragging {screenPosition.X}");

        public void OnAnyDraggingRemoved(GameEntity entity) => Add("any removed");

        private void Add(string call)
        {
            if (!IsSilent)
            {
                Calls.Add(call);
            }

            // The call is noted before the action runs, so it stays in the log even if the action
            // throws.
            OnCall?.Invoke();
        }
    }
}
