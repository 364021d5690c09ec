/*
 * Turns two parallel arrays of the game data, names and values, into one typed object of settings.
 * The serializer first fills the private arrays, then calls OnDeserialized, which pairs them by
 * position into a JSON object and reads that object as Data. Other code reaches the result through
 * Instance, which goes through the shared config context, so the component must have been loaded
 * there first.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>The numbers and names by which the game can be tuned, given in the data as two arrays.</summary>
[Config(13), Unique]
public sealed class GeneralVariablesConfig : IComponent, IJsonOnDeserialized
{
    [JsonInclude]
    private string[]? keys;

    /// <summary>
    /// Kept as raw JSON because the entries differ in type: numbers, flags and texts stand side by
    /// side, and only the field in Data decides how each is read.
    /// </summary>
    [JsonInclude]
    private JsonElement[]? values;

    /// <summary>
    /// Filled by OnDeserialized, not by the serializer directly; an instance made with new has null
    /// here.
    /// </summary>
    [JsonIgnore]
    public Data data;

    /// <summary>The values of the running game.</summary>
    public static Data Instance => Contexts.sharedInstance.config.generalVariablesConfig.data;

    void IJsonOnDeserialized.OnDeserialized()
    {
        // Surplus values are let through and ignored, but a key without a value is refused: 3 keys
        // with 2 values throw, 2 keys with 3 values pass. A missing array counts as 0 in the
        // message.
        if (keys is null || values is null || keys.Length > values.Length)
        {
            throw new JsonException($"there are {keys?.Length ?? 0} keys and {values?.Length ?? 0} values");
        }

        var members = new JsonObject();
        for (var i = 0; i < keys.Length; i++)
        {
            // Add throws on a name that is already there, so a key given twice stops the load
            // instead of overwriting the first value.
            members.Add(keys[i], JsonSerializer.SerializeToNode(values[i]));
        }

        // A field whose key is absent keeps its default, 0, false or null, without any error.
        data = members.Deserialize<Data>(DataJson.Options)!;
        // From here on only data holds the values; writing the component back to JSON would not
        // bring them out again.
        keys = null;
        values = null;
    }

    /// <summary>Each key of the data fills the field of its name; times are in seconds.</summary>
    public sealed class Data
    {
        /// <summary>
        /// Without an attribute the field's own name is matched with the key, so renaming it cuts
        /// it off from its value.
        /// </summary>
        public string? test;
        public int levelEnergyCost;
        public float energyRefillDuration;
        public int levelLayoutGridSizeX;
        public int levelLayoutGridSizeY;
        public float minionWanderingWaitTimeMin;
        public float minionWanderingWaitTimeMax;
        public float minionWanderingMovementSpeed;
        public string? mossId;
        public float mossGenerationTimeMin;
        public float mossGenerationTimeMax;
        public int energyRefillCost;
        public int energyRefillAmount;
        public int minionBellRefillCost;
        public bool defaultAutoHarvesting;
        public float generatorDiamondsPerSecond;
        public float generatorMinimumFinishCost;
        public float healingOrbLeastRequirementChance;
        public int vipBoostDay;

        /// <summary>
        /// Here the attribute holds the key, so the field may be renamed but the string must stay
        /// as the data spells it.
        /// </summary>
        [JsonPropertyName("tutorial_lock_shop_type")]
        public string? tutorialLockShopType;

        [JsonPropertyName("tutorial_lock_shop_data")]
        public string? tutorialLockShopData;

        [JsonPropertyName("tutorial_lock_minion_book_type")]
        public string? tutorialLockMinionBookType;

        [JsonPropertyName("tutorial_lock_minion_book_data")]
        public string? tutorialLockMinionBookData;

        [JsonPropertyName("tutorial_lock_drone_upgrade_type")]
        public string? tutorialLockDroneUpgradeType;

        [JsonPropertyName("tutorial_lock_drone_upgrade_data")]
        public string? tutorialLockDroneUpgradeData;

        [JsonPropertyName("tutorial_lock_level_challenge_type")]
        public string? tutorialLockLevelChallengeType;

        [JsonPropertyName("tutorial_lock_level_challenge_data")]
        public string? tutorialLockLevelChallengeData;

        [JsonPropertyName("tutorial_lock_quests_type")]
        public string? tutorialLockQuestsType;

        [JsonPropertyName("tutorial_lock_quests_data")]
        public string? tutorialLockQuestsData;

        [JsonPropertyName("tutorial_lock_daily_quests_type")]
        public string? tutorialLockDailyQuestsType;

        [JsonPropertyName("tutorial_lock_daily_quests_data")]
        public string? tutorialLockDailyQuestsData;

        [JsonPropertyName("tutorial_lock_player_level_type")]
        public string? tutorialLockPlayerLevelType;

        [JsonPropertyName("tutorial_lock_player_level_data")]
        public string? tutorialLockPlayerLevelData;

        [JsonPropertyName("tutorial_first_quest_id")]
        public string? tutorialFirstQuestId;

        /// <summary>
        /// The key mixes underscores with a capital I, unlike its neighbours.
        /// </summary>
        [JsonPropertyName("tutorial_moss_enable_groupId")]
        public string? tutorialMossEnableGroupId;

        [JsonPropertyName("tutorial_first_mission_groupId")]
        public string? tutorialFirstMissionGroupId;
        public float tapAnimationCooldownMin;
        public float tapAnimationCooldownMax;
        public float tapAnimationDurationMin;
        public float tapAnimationDurationMax;
    }
}
