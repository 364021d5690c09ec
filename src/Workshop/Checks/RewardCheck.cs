/*
 * Reports rewards of quests and daily tiers that contain an action unfit for claiming. Run
 * collects the reward actions of each row, and Check walks from them through ActionTree, so an
 * action further down is found as well.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Quests and daily tiers are claimed without an object to act on, so they can only put things on the board.</summary>
internal sealed class RewardCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<QuestConfig>())
        {
            Check(content, row, "rewardAction", [row.Value.rewardAction ?? ""]);
        }

        foreach (var row in content.All<DailyLevelGoalConfigComponent>())
        {
            Check(content, row, "freeRewardActions", row.Value.freeRewardActions?.Keys);
            Check(content, row, "vipRewardActions", row.Value.vipRewardActions?.Keys);
        }
    }

    private static void Check<T>(Content content, Row<T> row, string field, IEnumerable<string>? actions) where T : IComponent
    {
        // The reported id is that of the action met on the walk, which need not be the one the row
        // names.
        foreach (var (id, action) in (actions ?? []).SelectMany(id => ActionTree.Walk(content, id, [])))
        {
            // A sequence is refused as such, whatever its steps are.
            if (action.deserializedActionData is AddCurrency or ActionSequence)
            {
                content.Report(row, field, $"'{id}' would fail here and the reward be lost. Give coins, gems or a chest as objects.");
            }
        }
    }
}
