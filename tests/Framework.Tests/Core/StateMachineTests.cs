/*
 * Runs a two-state FSM and compares the order of enter, leave and completion calls. The
 * constructor builds Home, which sends On while it is being entered, and Away, which can re-enter
 * itself or end the machine. States and the completion handler write to one shared list.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Tests.Core;

public sealed class StateMachineTests
{
    private readonly List<string> calls = [];
    private readonly FSM<Place, Go> machine = new();

    public StateMachineTests()
    {
        // Away is added first and is the enum's zero value, so starting in Home shows that isStart
        // decides.
        machine.AddState(Place.Away, new State(calls, "away"));
        machine.AddState(Place.Home, new State(calls, "home", sends: Go.On), isStart: true);
        machine.AddTransition(Place.Home, Go.On, Place.Away);
        machine.AddTransition(Place.Away, Go.Again, Place.Away);
        machine.AddEndTransition(Place.Away, Go.On);
        machine.AddOnCompleteHandler(() => calls.Add("done"));
    }

    [Fact]
    public void A_state_may_move_on_while_it_is_entered()
    {
        // SendEvent makes the transition before it returns, so Away is entered while Home's
        // Execute is still running.
        machine.Start();

        Assert.Equal(["enter home", "leave home", "enter away", "home returns"], calls);
    }

    [Fact]
    public void The_machine_can_enter_a_state_again_and_ends_once()
    {
        machine.Start();
        calls.Clear();

        // Home has already moved on to Away, where no transition is defined for Nowhere, so this
        // event adds no call.
        machine.SendEvent(Go.Nowhere);
        machine.SendEvent(Go.Again);
        machine.SendEvent(Go.On);

        Assert.Equal(["leave away", "enter away", "leave away", "done"], calls);
    }

    private enum Place
    {
        Away,
        Home,
    }

    private enum Go
    {
        On,
        Again,
        Nowhere,
    }

    private sealed class State(List<string> calls, string name, Go? sends = null) : FSMState<Place, Go>
    {
        public override void Execute()
        {
            calls.Add("enter " + name);
            if (sends is { } transitionEvent)
            {
                SendEvent(transitionEvent);
                calls.Add(name + " returns");
            }
        }

        public override void Exit() => calls.Add("leave " + name);
    }
}
