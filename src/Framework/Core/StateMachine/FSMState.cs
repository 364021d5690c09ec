namespace Quorvel.Framework.Core;

/// <summary>One state of an <see cref="FSM{TState,TTransitionEvent}"/>; it moves the machine on by sending events.</summary>
public abstract class FSMState<TState, TTransition>
    where TState : struct, Enum
    where TTransition : struct, Enum
{
    private FSM<TState, TTransition>? fsm;

    /// <summary>Runs each time the machine enters the state.</summary>
    public abstract void Execute();

    /// <summary>Runs when the machine leaves the state or ends in it.</summary>
    public virtual void Exit()
    {
    }

    public void RegisterFSM(FSM<TState, TTransition> machine) => fsm = machine;

    protected void SendEvent(TTransition transitionEvent) => fsm!.SendEvent(transitionEvent);
}
