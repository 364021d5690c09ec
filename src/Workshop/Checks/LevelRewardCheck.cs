/*
 * Tests the reward chest of each zone: that it can lie on the board, bears its tag, and has one
 * double-tap action that leaves objects behind and removes the chest. The first two tests stand
 * alone, while the action is looked at only when there is exactly one.
 */
namespace Quorvel.Shadeforge;

/// <summary>The chest of a level carries its finds, which come out once for each double-tap action.</summary>
internal sealed class LevelRewardCheck : ICheck
{
    public void Run(Content content)
    {
        foreach (var row in content.All<LevelsConfig>())
        {
            var chest = row.Value.rewardId;
            var actions = content.Find<ObjectActionConfig>(chest)?.doubleTap ?? [];
            if (!content.Has<GridObjectComponent>(chest))
            {
                content.Report(row, "rewardId", $"'{chest}' needs a GridObject.");
            }

            // Without an ObjectTag the result is null, which is not true either, so that is
            // reported as well.
            if (content.Find<ObjectTag>(chest)?.tags.Contains("Chest") != true)
            {
                content.Report(row, "rewardId", $"'{chest}' needs the tag 'Chest'.");
            }

            if (actions.Length != 1)
            {
                content.Report(row, "rewardId", $"'{chest}' must have exactly one double-tap action.");
            }
            else if (content.Find<ActionConfig>(actions[0])?.destroy != true
                || ActionTree.Ends(content, actions[0]).Any(end => end.Action.deserializedActionData is not SpawnObjects))
            {
                // Each end of the action must be a SpawnObjects; a single branch that ends
                // otherwise brings this report.
                content.Report(row, "rewardId", $"'{actions[0]}' must always make objects and remove '{chest}'.");
            }
        }
    }
}
