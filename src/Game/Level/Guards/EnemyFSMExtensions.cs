namespace Quorvel.Shadeforge;

/// <summary>What can happen to a guard's state machine.</summary>
public static class EnemyStateEvents
{
    public const string Finished = "Finished";
    public const string Seek = "Seek";
    public const string Attack = "Attack";
    public const string Lost = "Lost";
    public const string Search = "Search";
}

/// <summary>
/// Builds and drives the state machine of a guard. A state is the index of a component, and a running guard holds the
/// component of its state.
/// </summary>
public static class EnemyFSMExtensions
{
    public static void AddEnemyFSM(this GameEntity enemy) => enemy.AddEnemyFSM([], -1, -1);

    public static void AddState(this EnemyFSMComponent fsmComponent, int stateComponentIndex, bool isStart)
    {
        if (isStart)
        {
            fsmComponent.startState = stateComponentIndex;
        }

        fsmComponent.states.Add(stateComponentIndex, []);
    }

    /// <summary>Nothing happens when the machine does not know the state it would leave.</summary>
    public static void AddTransition(this EnemyFSMComponent fsmComponent, int from, string transitionEvent, int to)
    {
        if (fsmComponent.states.TryGetValue(from, out var transitions))
        {
            transitions.Add(transitionEvent, to);
        }
    }

    public static void StartEnemyFSM(this GameEntity enemy) => ChangeState(enemy, enemy.enemyFSM.startState);

    /// <summary>Changes the state at once; an event that the state does not answer is ignored, as is any before the start.</summary>
    public static void SendEnemyFSMEvent(this GameEntity enemy, string transitionEvent)
    {
        var machine = enemy.enemyFSM;
        if (machine.states.TryGetValue(machine.currentState, out var transitions) && transitions.TryGetValue(transitionEvent, out var next))
        {
            ChangeState(enemy, next);
        }
    }

    private static void ChangeState(GameEntity enemy, int newState)
    {
        var machine = enemy.enemyFSM;
        if (machine.currentState >= 0)
        {
            enemy.RemoveComponent(machine.currentState);
        }

        machine.currentState = newState;
        enemy.AddComponent(newState, enemy.CreateComponent(newState));
    }
}
