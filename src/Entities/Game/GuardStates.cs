using Quorvel.Ecs;

/// <summary>The table of a guard's states. A state is itself a component, known by its index.</summary>
[Game(39)]
public sealed class EnemyFSMComponent : IComponent
{
    /// <summary>State (a component index) to event to next state.</summary>
    public Dictionary<int, Dictionary<string, int>> states;
    public int startState;

    /// <summary>-1 before the first state.</summary>
    public int currentState = -1;
}

/// <summary>The guard stands about for a while.</summary>
[Game(40)]
public sealed class EnemyIdleStateComponent : IComponent
{
    public float duration;
}

/// <summary>The guard walks its round.</summary>
[Game(41)]
public sealed class EnemyPatrolStateComponent : IComponent;

/// <summary>The guard goes to where something was noticed.</summary>
[Game(42)]
public sealed class EnemySeekStateComponent : IComponent;

// The first states have no namespace, as some other components; the later ones have.
namespace Quorvel.Shadeforge
{
    /// <summary>The guard shoots at the drone.</summary>
    [Game(99, Added = 37, Removed = 38)]
    public sealed class EnemyAttackStateComponent : IComponent;

    /// <summary>The guard runs after the drone.</summary>
    [Game(100)]
    public sealed class EnemyChaseStateComponent : IComponent;

    /// <summary>The guard looks around for what it lost.</summary>
    [Game(102)]
    public sealed class EnemySearchStateComponent : IComponent
    {
        public float duration;
    }

    /// <summary>The guard of the first level waits.</summary>
    [Game(103)]
    public sealed class EnemyTutorialIdleStateComponent : IComponent;
}
