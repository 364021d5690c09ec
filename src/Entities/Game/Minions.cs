using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A minion and the stamina it has left.</summary>
[Game(123, AnyAdded = 13)]
public sealed class HarvesterComponent : IComponent
{
    public int currentStamina;
}

/// <summary>Free for a job.</summary>
[Game(57)]
public sealed class AvailableComponent : IComponent;

/// <summary>Strolls about while there is nothing to do.</summary>
[Game(195)]
public sealed class WanderingComponent : IComponent
{
    public float waitTimer;
    public Vector2 position;
}

/// <summary>Minions can harvest here.</summary>
[Game(121)]
public sealed class HarvestableComponent : IComponent;

/// <summary>The minion that is to harvest here, sent by the player or by itself.</summary>
[Game(56, Removed = 20, Added = 19)]
public sealed class AssignedHarvesterComponent : IComponent
{
    public GameEntity harvester;
    public bool isAuto;
}

/// <summary>What this minion is on its way to harvest.</summary>
[Game(126)]
public sealed class HarvestTargetComponent : IComponent
{
    public GameEntity harvestable;
}

/// <summary>A harvest under way.</summary>
[Game(125, Added = 199, Removed = 200)]
public sealed class HarvestingComponent : IComponent
{
    public float timer;
    public float duration;
}

/// <summary>Harvested in this frame, and by whom.</summary>
[Game(122)]
public sealed class HarvestCompletedComponent : IComponent
{
    public GameEntity by;
    public bool isAuto;
}

/// <summary>Would be harvested by the dragged minion.</summary>
[Game(124, Added = 197, Removed = 198)]
public sealed class HarvestHighlightComponent : IComponent;

/// <summary>Show the player an idle minion.</summary>
[Game(133)]
public sealed class HighlightIdleHarvesterCmd : IComponent;

/// <summary>Carries an object to a place.</summary>
[Game(73, Added = 24, Removed = 25)]
public sealed class CarryingComponent : IComponent
{
    public string carriedUid;
    public Vector2 targetPosition;
    public int putAttempts;
}

/// <summary>On a minion's back.</summary>
[Game(72, Removed = 23, AnyAdded = 4, AnyRemoved = 5)]
public sealed class CarriedComponent : IComponent
{
    public string carrierUid;
}

/// <summary>Goes to sleep in this home.</summary>
[Game(117)]
public sealed class GoToHomeComponent : IComponent
{
    public GameEntity homeEntity;
}

/// <summary>Asleep in this home.</summary>
[Game(182)]
public sealed class SleepingComponent : IComponent
{
    public string homeUid;
}

/// <summary>The minions asleep here, first come first woken.</summary>
[Game(134, Added = 204)]
public sealed class HomeComponent : IComponent
{
    public List<string> queue;
    public float timer;
}

/// <summary>Wake the first sleeper, or all of them, for a price.</summary>
[Game(151)]
public sealed class MinionBellCmdComponent : IComponent
{
    public bool isAll;
}
