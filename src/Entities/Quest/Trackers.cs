using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Counts what is added to a currency.</summary>
[Quest(6)]
public sealed class CurrencyTrackerComponent : IComponent
{
    public string currencyId;
}

/// <summary>Counts hits on the drone.</summary>
[Quest(8)]
public sealed class DamageTrackerComponent : IComponent;

/// <summary>Counts how often the drone is seen.</summary>
[Quest(9)]
public sealed class DetectedTrackerComponent : IComponent;

/// <summary>Counts seconds.</summary>
[Quest(18)]
public sealed class TimeTrackerComponent : IComponent;

/// <summary>Counts keys picked up, out of those laid out for the quest.</summary>
[Quest(12)]
public sealed class KeyTrackerComponent : IComponent
{
    public int totalKey;
}

/// <summary>Counts guards taken out.</summary>
[Quest(13)]
public sealed class KillTrackerComponent : IComponent
{
    public string? enemyId;
}

/// <summary>Counts double taps on objects that any of the three lists names.</summary>
[Quest(10)]
public sealed class DoubleTapTrackerComponent : IComponent
{
    public string[]? objectIds;
    public string[]? chainIds;
    public string[]? tags;
}

/// <summary>Counts harvests of objects that any of the three lists names.</summary>
[Quest(11)]
public sealed class HarvestTrackerComponent : IComponent
{
    public string[]? objectIds;
    public string[]? chainIds;
    public string[]? tags;
}

/// <summary>Counts merges of objects that any of the three lists names.</summary>
[Quest(15)]
public sealed class MergeTrackerComponent : IComponent
{
    public string[]? objectIds;
    public string[]? chainIds;
    public string[]? tags;
}

/// <summary>Counts new objects that any of the three lists names.</summary>
[Quest(16)]
public sealed class ObjectObtainedTrackerComponent : IComponent
{
    public string[]? objectIds;
    public string[]? chainIds;
    public string[]? tags;
}
