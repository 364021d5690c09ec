using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Marks the one entity that carries the player's progress.</summary>
[Player(23), Unique]
public sealed class PlayerDataComponent : IComponent;

/// <summary>Experience.</summary>
[Player(30, AnyAdded = 5)]
public sealed class XpComponent : IComponent
{
    public int point;
}

/// <summary>The level that the experience has reached.</summary>
[Player(24, AnyAdded = 3)]
public sealed class PlayerLevelComponent : IComponent
{
    public int value;
}

/// <summary>Seconds gathered towards the next point of energy.</summary>
[Player(19, Added = 9)]
public sealed class EnergyComponent : IComponent
{
    public float timer;
}

/// <summary>Minions look for work by themselves.</summary>
[Player(10)]
public sealed class AutoMinionsComponent : IComponent;

/// <summary>What the player has seen so far.</summary>
[Player(15)]
public sealed class DiscoveryBookComponent : IComponent
{
    public List<string> discoveredObjects;
    public List<string> discoveredChains;
}

/// <summary>The parts of the game that are open.</summary>
[Player(27)]
public sealed class UnlockedFeaturesComponent : IComponent
{
    public List<string> features;
}

/// <summary>The lands that are open, and those that the player has the power to open.</summary>
[Player(28)]
public sealed class UnlockedLandsComponent : IComponent
{
    public List<int> indices;
    public List<int> unlockableIndices;
}

/// <summary>Which level comes next in the zone.</summary>
[Player(21)]
public sealed class LevelIndexComponent : IComponent
{
    public int currentIndex;

    /// <summary>Epoch seconds of the last entry or restart.</summary>
    public long lastDate;
    public int lastZone;
}
