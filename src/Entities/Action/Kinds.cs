using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Runs one action after another, one at each activation, each so many times.</summary>
[Action(1)]
public sealed class ActionSequence : IComponent
{
    public Dictionary<string, int> actions;
}

/// <summary>Runs one of the actions, chosen by weight.</summary>
[Action(8)]
public sealed class ExecuteRandomAction : IComponent
{
    public Dictionary<string, float> actions;
}

/// <summary>Pays a currency.</summary>
[Action(2)]
public sealed class AddCurrency : IComponent
{
    public string id;
    public double amount;
}

/// <summary>Buys an object of the shop.</summary>
[Action(3)]
public sealed class BuyObject : IComponent
{
    public string id;
    public string? storeType;
}

/// <summary>Removes whoever set the action off.</summary>
[Action(6)]
public sealed class DestroySelf : IComponent;

/// <summary>Makes objects, so many of each id.</summary>
[Action(12)]
public sealed class SpawnObjects : IComponent
{
    public Dictionary<string, int> objects;
    public bool spawnBubble;
}

/// <summary>Shows a text that floats away.</summary>
[Action(9)]
public sealed class FloatingText : IComponent
{
    public string text;
    public float duration;
    public int layer;
    public float size;
    public string? resource;
    public Color color;
}

/// <summary>Plays a sound, or one of a group.</summary>
[Action(10)]
public sealed class PlaySound : IComponent
{
    public string? key;
    public string[]? group;
    public bool dontPlayIfNotOnScreen;
}

/// <summary>Plays a visual effect.</summary>
[Action(11)]
public sealed class PlayVFX : IComponent
{
    public string path;
    public bool followActivator;
}
