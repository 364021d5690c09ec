using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A zone and the levels in it.</summary>
[Config(24)]
public sealed class LevelsConfig : IComponent
{
    public int zoneIndex;
    public string rewardId;
    public string[] levelIds;
    public string[] objectives;
}

/// <summary>The map of a level and how many guards of each kind stand in it.</summary>
[Config(22)]
public sealed class LevelDifficultyConfig : IComponent, IJsonOnDeserialized
{
    [JsonInclude]
    private string normalEnemy;

    [JsonInclude]
    private string shieldEnemy;

    [JsonInclude]
    private string radioEnemy;

    [JsonInclude]
    private string medicEnemy;

    /// <summary>How many fragments make up the map, across and up.</summary>
    public Vector2Int layoutPieceAmount;

    /// <summary>Without one the map is put together by chance.</summary>
    public string? mapId;
    public bool useTiledUnits;

    [JsonIgnore]
    public MinMaxValue normal;

    [JsonIgnore]
    public MinMaxValue shield;

    [JsonIgnore]
    public MinMaxValue radio;

    [JsonIgnore]
    public MinMaxValue medic;

    /// <summary>The kinds of guards that chance can bring, each with how many. All others must be drawn on a map.</summary>
    [JsonIgnore]
    public (string Id, MinMaxValue Amount)[] Guards =>
        [("standard_enemy", normal), ("shield_enemy", shield), ("radio_enemy", radio), ("healer_enemy", medic)];

    void IJsonOnDeserialized.OnDeserialized()
    {
        normal = new MinMaxValue(normalEnemy);
        shield = new MinMaxValue(shieldEnemy);
        radio = new MinMaxValue(radioEnemy);
        medic = new MinMaxValue(medicEnemy);
    }
}

/// <summary>The quests that win or lose a level.</summary>
[Config(23)]
public sealed class LevelObjectiveConfig : IComponent
{
    public string[]? winQuests;
    public string[]? loseQuests;
}

/// <summary>Something to pick up in a level, and what it gives there and in the camp.</summary>
[Config(10)]
public sealed class DropItemConfig : IComponent
{
    public Dictionary<string, int>? campObjects;
    public Dictionary<string, int>? levelItems;
    public string? floatingImageId;
    public string? collectSound;
}

/// <summary>An ability of the drone and the price of its upgrades.</summary>
[Config(9)]
public sealed class DroneUpgradeConfigComponent : IComponent
{
    public string type;
    public float baseValue;
    public float maxValue;
    public int maxLevel;
    public int upgradeBaseCost;
}
