using System.Numerics;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Dead ground and how much healing it still needs.</summary>
[Game(86, Added = 30, Removed = 31)]
public sealed class DeadTileComponent : IComponent
{
    public int remainingOrbs;
    public int requiredOrbs;
}

/// <summary>Stands on dead ground.</summary>
[Game(85, Added = 28, Removed = 29)]
public sealed class DeadObjectComponent : IComponent;

/// <summary>Dead ground next to living ground, where orbs can start.</summary>
[Game(127)]
public sealed class HealableComponent : IComponent;

/// <summary>Healing on its way into dead ground.</summary>
[Game(131)]
public sealed class HealTileComponent : IComponent
{
    public int healPower;
    public bool isMergeHeal;
}

/// <summary>Flies to dead ground and heals it.</summary>
[Game(129)]
public sealed class HealingOrbComponent : IComponent
{
    /// <summary>The cell from which the orb looks for dead ground; null means its own.</summary>
    public Vector2Int? targetStart;
    [JsonIgnore]
    public GameEntity? target;
    [JsonIgnore]
    public Vector2 velocity;
    public int healPower;
}

/// <summary>A land still under fog, by its number.</summary>
[Game(147)]
public sealed class LockedLandComponent : IComponent
{
    [UniqueEntityIndex]
    public int index;
}

/// <summary>Ground under the fog of the land with this number.</summary>
[Game(148, Added = 208, Removed = 209)]
public sealed class LockedTileComponent : IComponent
{
    [EntityIndex]
    public int fogIndex;
}

/// <summary>The player has the power to open this land.</summary>
[Game(190, Added = 239)]
public sealed class UnlockableComponent : IComponent;

/// <summary>Open this land.</summary>
[Game(191)]
public sealed class UnlockComponent : IComponent;

/// <summary>The time until moss grows on free ground.</summary>
[Game(152)]
public sealed class MossGenerationComponent : IComponent
{
    public float timer;
    public float duration;
}
