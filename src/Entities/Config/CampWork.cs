using System.Text.Json.Serialization;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The object makes products.</summary>
[Config(14)]
public sealed class GeneratorConfig : IComponent, IJsonOnDeserialized
{
    [JsonInclude]
    private string timeToProduceStr;

    /// <summary>What one production takes in, by object id; null when it needs nothing.</summary>
    public Dictionary<string, int>? inputRequirements;

    /// <summary>Seconds.</summary>
    [JsonIgnore]
    public MinMaxValue timeToProduce;
    public string action;

    /// <summary>How many products it stores.</summary>
    public int actionCapacity;

    void IJsonOnDeserialized.OnDeserialized() => timeToProduce = new MinMaxValue(timeToProduceStr);
}

/// <summary>Minions can harvest the object.</summary>
[Config(16)]
public sealed class HarvestableConfig : IComponent
{
    public string[] action;
    public string[]? specialAction;
    public float baseTime;
    public int requiredStamina;
}

/// <summary>The object is a minion.</summary>
[Config(17)]
public sealed class HarvesterConfig : IComponent
{
    public int stamina;
    public float specialHarvestChance;
}

/// <summary>Minions can sleep in the object.</summary>
[Config(19)]
public sealed class HomeConfig : IComponent
{
    /// <summary>Seconds per point of stamina.</summary>
    public float rechargeTime;
}

/// <summary>The object heals dead ground.</summary>
[Config(18)]
public sealed class HealingOrbConfigComponent : IComponent
{
    public int healingPower;
}

/// <summary>How many orbs heal each kind of dead ground.</summary>
[Config(7)]
public sealed class DeadTileConfig : IComponent
{
    public int[] index;
    public int[] requiredOrbs;
}

/// <summary>How much power opens each land.</summary>
[Config(12)]
public sealed class FogAreaConfig : IComponent
{
    public int[] index;
    public int[] requiredPower;
}
