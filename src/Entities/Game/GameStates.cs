using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>What the game is doing: camp, level or the change between them.</summary>
[Game(111), Unique]
public sealed class GameStateComponent : IComponent
{
    public GameState currentState;
}

/// <summary>Go to this state.</summary>
[Game(74), Unique]
public sealed class ChangeGameStateComponent : IComponent
{
    public GameState state;
}

/// <summary>Waits before the pending change of state.</summary>
[Game(112)]
public sealed class GameStateTransition : IComponent
{
    public float currentDuration;
    public float duration;
}

/// <summary>The state that follows the change.</summary>
[Game(184)]
public sealed class StateTransitionComponent : IComponent
{
    public GameState nextState;
}
