using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>How far each ability of the drone has been upgraded.</summary>
[Player(16, AnyAdded = 1)]
public sealed class DroneStatsComponent : IComponent
{
    public Dictionary<string, DroneStat> Stats;
}

/// <summary>One ability of the drone.</summary>
public sealed class DroneStat
{
    public int Level = 1;
}

/// <summary>Upgrade the ability that this id of the game data describes.</summary>
[Player(17)]
public sealed class DroneStatUpgradeCmdComponent : IComponent
{
    public string id;
}

/// <summary>Upgrade points outside the wallet.</summary>
[Player(18, AnyAdded = 2)]
public sealed class DroneUpgradePoint : IComponent
{
    public int value;
}
