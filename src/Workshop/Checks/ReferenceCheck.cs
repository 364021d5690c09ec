/*
 * Holds the list of links between kinds of data: which field of one component names ids that must
 * carry another component. Run states each link as one call of Check, with a function that picks
 * the ids out of a row. Check then looks up each id and reports those that lead nowhere. A new
 * field that holds ids needs a line in Run, or its mistakes go unseen here.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Every id that the data mentions must exist, and be of the right kind.</summary>
internal sealed class ReferenceCheck : ICheck
{
    public void Run(Content content)
    {
        // A single id is wrapped in a list and thus looked up even when it is null or empty. Ids
        // that may be left out go through Given instead.
        Check<MergeConfig, PrefabComponent>(content, "next", merge => [merge.next]);
        Check<HarvestableConfig, ActionConfig>(content, "action", harvest => harvest.action);
        Check<HarvestableConfig, ActionConfig>(content, "specialAction", harvest => harvest.specialAction);
        Check<ObjectActionConfig, ActionConfig>(content, "tap", actions => actions.tap);
        Check<ObjectActionConfig, ActionConfig>(content, "doubleTap", actions => actions.doubleTap);
        Check<DiscoverableComponent, ActionConfig>(content, "actions", discovery => discovery.actions);
        Check<GeneratorConfig, ActionConfig>(content, "action", generator => [generator.action]);
        Check<GeneratorConfig, PrefabComponent>(content, "inputRequirements", generator => generator.inputRequirements?.Keys);
        // The currency matters only when there is a price: with a cost of 0 the function gives
        // null, and the field may hold anything.
        Check<ObjectConfig, CurrencyConfigComponent>(content, "buyCostCurrency", config => config.buyCost > 0 ? [config.buyCostCurrency] : null);
        Check<ObjectConfig, CurrencyConfigComponent>(content, "sellCostCurrency", config => config.sellCost > 0 ? [config.sellCostCurrency] : null);
        Check<StorageComponent, CurrencyConfigComponent>(content, "currency", storage => [storage.currency]);

        Check<ActionConfig, ActionConfig>(content, "actionData.actions", ActionTree.Choices);
        // The cast gives null for actions of other types, and null means that there are no ids to
        // look up.
        Check<ActionConfig, PrefabComponent>(content, "actionData.objects", action => (action.deserializedActionData as SpawnObjects)?.objects?.Keys);
        // BuyObject and AddCurrency both keep their id under the same field name, but it must lead
        // to different kinds. The type of the action's data decides which of these two calls looks
        // at it.
        Check<ActionConfig, ObjectConfig>(
            content, "actionData.id", action => action.deserializedActionData is BuyObject purchase ? [purchase.id] : null);
        Check<ActionConfig, CurrencyConfigComponent>(
            content, "actionData.id", action => action.deserializedActionData is AddCurrency pay ? [pay.id] : null);

        Check<LevelsConfig, PrefabComponent>(content, "rewardId", zone => [zone.rewardId]);
        Check<LevelsConfig, LevelDifficultyConfig>(content, "levelIds", zone => zone.levelIds);
        Check<LevelsConfig, LevelObjectiveConfig>(content, "objectives", zone => zone.objectives);
        Check<LevelObjectiveConfig, QuestConfig>(content, "winQuests", objective => objective.winQuests);
        Check<LevelObjectiveConfig, QuestConfig>(content, "loseQuests", objective => objective.loseQuests);
        Check<DropItemConfig, PrefabComponent>(content, "campObjects", drop => drop.campObjects?.Keys);
        Check<DailyLevelGoalConfigComponent, ActionConfig>(content, "freeRewardActions", tier => tier.freeRewardActions?.Keys);
        Check<DailyLevelGoalConfigComponent, ActionConfig>(content, "vipRewardActions", tier => tier.vipRewardActions?.Keys);
        Check<IAPConfig, ActionConfig>(content, "rewardActions", product => product.rewardActions);

        // Given lets an empty reward pass here. QuestCheck reports it for quests of the camp,
        // while a quest that belongs to a level may go without.
        Check<QuestConfig, ActionConfig>(content, "rewardAction", quest => Given(quest.rewardAction));
        Check<QuestConfig, QuestConfig>(content, "nextQuestId", quest => Given(quest.nextQuestId));
        Check<QuestConfig, PrefabComponent>(content, "imageData.object", quest => Given(quest.imageObject));
        Check<GeneralVariablesConfig, PrefabComponent>(content, "mossId", general => [general.data.mossId]);
        Check<GeneralVariablesConfig, QuestConfig>(content, "tutorial_first_quest_id", general => [general.data.tutorialFirstQuestId]);
    }

    /// <summary>
    /// Null stands for "nothing to look up", so an optional field that is left empty gives no
    /// finding.
    /// </summary>
    private static string?[]? Given(string? id) => string.IsNullOrEmpty(id) ? null : [id];

    /// <summary>
    /// The field is only a label for the message; the ids come from the function alone. If the two
    /// do not match, the finding names the wrong field and nothing else notices.
    /// </summary>
    private static void Check<TFrom, TTo>(Content content, string field, Func<TFrom, IEnumerable<string?>?> ids)
        where TFrom : class, IComponent
        where TTo : class, IComponent
    {
        foreach (var row in content.All<TFrom>())
        {
            foreach (var id in ids(row.Value) ?? [])
            {
                // Being known is not enough, the id must carry TTo: an id that has only an
                // ActionConfig fails where a PrefabComponent is wanted.
                if (!content.Has<TTo>(id))
                {
                    // The two messages tell a wrong kind from an unknown id. A null id is looked
                    // up as "" here and appears as '' in the message.
                    content.Report(
                        row, field, content.Ids.Contains(id ?? "") ? $"'{id}' has no {Content.NameOf(typeof(TTo))}." : $"'{id}' does not exist.");
                }
            }
        }
    }
}
