/*
 * Tests the tables that levels are built from, one after the other: zones, then difficulties, then
 * objectives. Each table is tested by itself; whether a certain level suits a certain goal is not
 * asked here. CheckObjective looks at the quests of one objective and at how they get along.
 */
namespace Quorvel.Shadeforge;

/// <summary>Every zone has levels and goals, and every level can be built and decided.</summary>
internal sealed class LevelCheck : ICheck
{
    public void Run(Content content)
    {
        // Tutorial, missions and the first raids. Later lands without a zone play the one below.
        foreach (var zone in new[] { -2, -1, 0 })
        {
            // Both a missing zone and a doubled one are reported.
            if (content.All<LevelsConfig>().Count(row => row.Value.zoneIndex == zone) != 1)
            {
                content.Report($"Levels: There must be one zone with the zoneIndex {zone}.");
            }
        }

        foreach (var row in content.All<LevelsConfig>())
        {
            if (row.Value.levelIds is not { Length: > 0 } || row.Value.objectives is not { Length: > 0 })
            {
                content.Report(row, "levelIds", "A zone needs levels and objectives.");
            }
        }

        foreach (var row in content.All<LevelDifficultyConfig>())
        {
            // The two tests below concern levels put together from pieces, so a row with a mapId
            // skips them.
            if (!string.IsNullOrEmpty(row.Value.mapId))
            {
                continue;
            }

            if (row.Value.useTiledUnits)
            {
                content.Report(row, "useTiledUnits", "Without a drawn map there are no drawn guards either.");
            }

            // One bad side is enough: 3 x 0 is reported.
            if (row.Value.layoutPieceAmount is { X: < 1 } or { Y: < 1 })
            {
                content.Report(row, "layoutPieceAmount", "A level without a mapId needs pieces across and up.");
            }
        }

        foreach (var row in content.All<LevelObjectiveConfig>())
        {
            CheckObjective(content, row);
        }
    }

    private static void CheckObjective(Content content, Row<LevelObjectiveConfig> row)
    {
        if (row.Value.winQuests is not { Length: > 0 })
        {
            content.Report(row, "winQuests", "Without one the level cannot be won.");
        }

        // Shared by win and lose quests, so a clash between the two lists is found as well.
        var counted = new HashSet<int>();
        foreach (var id in (row.Value.winQuests ?? []).Concat(row.Value.loseQuests ?? []))
        {
            // Goes by the index of the quest's class and not by its id: two quests with different
            // ids but the same class clash. Ids without a QuestConfig are passed over.
            if (content.Find<QuestConfig>(id) is { } quest && !counted.Add(quest.questClassInfo.index))
            {
                content.Report(row, "loseQuests", $"'{id}' counts the same as another quest of the level.");
            }
        }
    }
}
