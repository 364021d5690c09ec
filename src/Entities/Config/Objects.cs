using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>How something is named and shown to the player.</summary>
[Config(21)]
public sealed class InfoComponent : IComponent
{
    public string name;
    public string? description;
    public string? image;
    public string? video;
}

/// <summary>The level and prices of a camp object.</summary>
[Config(30)]
public sealed class ObjectConfig : IComponent
{
    public int level;
    public double buyCost;
    public double buyCostIncrease;
    public string? buyCostCurrency;
    public bool isFirstPurchaseFree;
    public double sellCost;
    public string? sellCostCurrency;
    public bool tapAnimation;
}

/// <summary>The object covers so many cells of the board.</summary>
[Config(15)]
public sealed class GridObjectComponent : IComponent
{
    public Vector2Int size;
}

/// <summary>The object's place in a chain of merges.</summary>
[Config(29)]
public sealed class ObjectChain : IComponent
{
    [EntityIndex]
    public string id;
    public int level;
}

/// <summary>Three of the object make one of the next.</summary>
[Config(26)]
public sealed class MergeConfig : IComponent
{
    public string next;
    public int xp;
}

/// <summary>The words by which groups of objects are found.</summary>
[Config(31)]
public sealed class ObjectTag : IComponent, IJsonOnDeserialized
{
    [JsonInclude]
    private string tag;

    [JsonIgnore]
    public string[] tags;

    void IJsonOnDeserialized.OnDeserialized()
    {
        tag = tag.Trim();
        tags = DataText.Split(tag);
    }
}

/// <summary>The actions that run when the object is seen for the first time.</summary>
[Config(8)]
public sealed class DiscoverableComponent : IComponent
{
    public string[]? actions;
}

/// <summary>The actions that run when the object is tapped.</summary>
[Config(28)]
public sealed class ObjectActionConfig : IComponent
{
    public string[]? tap;
    public string[]? doubleTap;
}
