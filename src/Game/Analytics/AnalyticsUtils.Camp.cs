/*
 * Builds the analytics events about the camp: merges, discoveries, zones, harvests, chests,
 * generators and the minion collection. Each method gathers its fields as text from the entity and
 * its config and passes them to Send. AddItem and AddStamina, shared with the economy events, fill
 * in the common fields. Missing config gives empty or zero values, and the event is still sent.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

public static partial class AnalyticsUtils
{
    /// <param name="entity">The object into which the others are merged.</param>
    public static void SendMergeEvent(GameEntity entity)
    {
        // The object that stays is not among the removed ones, hence the 1: two removed objects
        // make a merge of three.
        var count = entity.processMerge.removedObjects.Count + 1;
        var mergeXp = ConfigManager.GetConfigEntity(entity) is { hasMergeConfig: true } config ? config.mergeConfig.xp : 0;
        var data = new Dictionary<string, string>();
        AddItem(data, entity.id.value);
        // AddItem must have run, since reading a missing key throws. It leaves the level empty for
        // an object without object config, and a merge reports that as 0.
        data["item_level"] = data["item_level"] is { Length: > 0 } level ? level : "0";
        data["count"] = Text(count);
        AddStamina(data);
        // Whole groups of three earn the xp, by integer division: with 10 xp a merge of 5 gives
        // 10, a merge of 6 gives 20.
        data["xp_gained "] = Text(mergeXp * (count / 3));
        Send(Constants.Analytics.MERGE, data);
    }

    public static void SendDiscoverEvent(string objectId)
    {
        var data = new Dictionary<string, string>();
        AddItem(data, objectId);
        Send(Constants.Analytics.DISCOVER, data);
    }

    public static void SendZoneUnlockEvent(string zoneId) => Send(Constants.Analytics.ZONE_UNLOCK, new() { ["zone_id"] = zoneId });

    /// <summary>
    /// The two tallies are the ones that SpawnObjectsActionSystem keeps in the camp session.
    /// </summary>
    public static void SendHarvestInfoEvent(CampSessionComponent.Data session) => Send(Constants.Analytics.HARVEST_INFO, new()
    {
        ["user"] = QVJson.Serialize(session.harvestedByUser),
        ["auto"] = QVJson.Serialize(session.harvestedAuto),
    });

    /// <param name="type">"get" or "open".</param>
    /// <param name="chest">The chest, whose content depends on it alone.</param>
    public static void SendChestEvent(string type, GameEntity chest)
    {
        // The seed comes from the unique id, as in DoubleTapActionSystem, so "get" and "open" work
        // out the content of a chest from the same seed.
        var seed = ActionExtensions.GetSeedFromUniqueId(chest.uniqueId.id);
        var actions = ConfigManager.GetConfigEntity(chest) is { hasObjectActionConfig: true } config ? config.objectActionConfig.doubleTap : null;
        // A chest without double tap actions, or whose actions have no content, ends up with an
        // empty payload.
        var contents = (actions ?? []).Select(action => ActionExtensions.GetActionContent(action, seed)).Where(content => content.Count > 0);
        Send(Constants.Analytics.CHEST, new()
        {
            ["type"] = type,
            ["chest_id"] = chest.id.value,
            ["payload"] = string.Concat(contents.Select(QVJson.Serialize)),
        });
    }

    /// <param name="type">"start", "achieve" or "collect".</param>
    /// <param name="generatorId">The generator's config id.</param>
    public static void SendPGeneratorEvent(string type, string generatorId)
    {
        // An unknown generator, or an id without generator config, gives null here; requirements
        // and reward are then sent empty.
        var config = ConfigManager.GetConfigEntity(generatorId) is { hasGeneratorConfig: true } entity ? entity.generatorConfig : null;
        Send(Constants.Analytics.P_GENERATOR, new()
        {
            ["type"] = type,
            ["generator_id"] = generatorId,
            ["generator_requirements"] = config?.inputRequirements is { } requirements ? QVJson.Serialize(requirements) : "",
            ["generator_reward"] = string.IsNullOrEmpty(config?.action) ? "" : QVJson.Serialize(ActionExtensions.GetActionContent(config.action)),
        });
    }

    /// <summary>Tells how many objects of each level the player has, chain by chain.</summary>
    public static void SendMinionBookEvent(IReadOnlyDictionary<string, List<GameEntity>> minions)
    {
        // Chain id, then level, then number. Chains and levels keep the order in which they are
        // first met.
        var counts = new OrderedDictionary<string, OrderedDictionary<int, int>>();
        foreach (var minion in minions.Values.SelectMany(list => list))
        {
            // Objects that belong to no chain are not counted.
            if (ConfigManager.GetConfigEntity(minion) is not { hasObjectChain: true } config)
            {
                continue;
            }

            if (!counts.TryGetValue(config.objectChain.id, out var levels))
            {
                counts.Add(config.objectChain.id, levels = []);
            }

            // Levels 1, 1 and 3 of one chain end as 2 for level 1 and 1 for level 3.
            levels[config.objectChain.level] = levels.TryGetValue(config.objectChain.level, out var count) ? count + 1 : 1;
        }

        Send(Constants.Analytics.MINION_BOOK, new() { ["payload"] = QVJson.Serialize(counts) });
    }
}
