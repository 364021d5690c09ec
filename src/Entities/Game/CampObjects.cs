using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Names the entity for good, also in saved games.</summary>
[Game(189), Quest(19)]
public sealed class UniqueIdComponent : IComponent
{
    [UniqueEntityIndex]
    public string id;
}

/// <summary>Stands in the camp and can be merged, used or sold.</summary>
[Game(69, AnyAdded = 3)]
public sealed class CampObjectComponent : IComponent;

/// <summary>Made in this frame, not read from a save.</summary>
[Game(155)]
public sealed class NewObjectComponent : IComponent;

/// <summary>Arrived in the camp in this frame.</summary>
[Game(67, Added = 22)]
public sealed class CampDropComponent : IComponent;

/// <summary>Counts as an egg in the minion book.</summary>
[Game(97)]
public sealed class EggComponent : IComponent;

/// <summary>Holds objects that found no place, in the order in which they came.</summary>
[Game(59, Added = 21)]
public sealed class BubbleComponent : IComponent
{
    public List<string> objectUids;
}

/// <summary>Waits inside a bubble.</summary>
[Game(60, AnyAdded = 1, AnyRemoved = 2)]
public sealed class BubbledComponent : IComponent
{
    public string bubbleUid;
}

/// <summary>Stands out while a camp object is selected.</summary>
[Game(132, Added = 202, Removed = 203)]
public sealed class HighlightComponent : IComponent
{
    public HighlightType type;
}

/// <summary>Hints now and then that the object can be tapped.</summary>
[Game(187, Added = 235)]
public sealed class TapAnimationComponent : IComponent
{
    public float cooldown;
    public float duration;
}

/// <summary>How far the object's sequence of actions has come.</summary>
[Game(53, Added = 0)]
public sealed class ActionSequenceCounter : IComponent
{
    public int currentAction;
    public int max;
}

/// <summary>Sell this object.</summary>
[Game(178)]
public sealed class SellObjectComponent : IComponent;
