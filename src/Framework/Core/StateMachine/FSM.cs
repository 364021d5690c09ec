namespace Quorvel.Framework.Core;

/// <summary>
/// A table of states and of the events that lead from one to the next or end the machine. Everything happens within
/// the call: a state that sends an event from its own <see cref="FSMState{TState,TTransition}.Execute"/> has been left
/// when the send returns. Add all states before their transitions.
/// </summary>
public sealed class FSM<TState, TTransitionEvent>
    where TState : struct, Enum
    where TTransitionEvent : struct, Enum
{
    private readonly List<Action> onCompleted = [];
    private readonly Dictionary<TState, StateData> states = [];
    private TState startState;
    private TState currentState;
    private bool isRunning;

    /// <summary>Gets what a state or the end of the machine raises. Without it the caller does, who is often nobody.</summary>
    public Action<Exception>? Failed { get; init; }

    public void AddOnCompleteHandler(Action handler) => onCompleted.Add(handler);

    /// <summary>Without a start state the machine starts in the first value of the enumeration.</summary>
    public void AddState(TState value, FSMState<TState, TTransitionEvent> state, bool isStart = false)
    {
        states.Add(value, new StateData(state));
        if (isStart)
        {
            startState = value;
        }
    }

    public void AddTransition(TState from, TTransitionEvent transitionEvent, TState to) => states[from].Transitions.Add(transitionEvent, to);

    /// <summary>In this state, the event ends the machine.</summary>
    public void AddEndTransition(TState from, TTransitionEvent transitionEvent) => states[from].EndTransitions.Add(transitionEvent);

    public void Start() => ChangeState(startState);

    /// <summary>An event that the current state does not know changes nothing.</summary>
    public void SendEvent(TTransitionEvent transitionEvent)
    {
        var current = states[currentState];
        if (current.Transitions.TryGetValue(transitionEvent, out var next))
        {
            ChangeState(next);
        }
        else if (current.EndTransitions.Contains(transitionEvent))
        {
            Finish();
        }
    }

    private void ChangeState(TState next)
    {
        ExitCurrentState();
        isRunning = true;
        currentState = next;
        var state = states[next].State;
        state.RegisterFSM(this);
        Run(state.Execute);
    }

    private void Finish()
    {
        ExitCurrentState();
        isRunning = false;
        onCompleted.ForEach(Run);
    }

    private void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception fault) when (Failed is not null)
        {
            Failed(fault);
        }
    }

    private void ExitCurrentState()
    {
        if (isRunning)
        {
            states[currentState].State.Exit();
        }
    }

    private sealed class StateData(FSMState<TState, TTransitionEvent> state)
    {
        public FSMState<TState, TTransitionEvent> State { get; } = state;
        public Dictionary<TTransitionEvent, TState> Transitions { get; } = [];
        public HashSet<TTransitionEvent> EndTransitions { get; } = [];
    }
}
