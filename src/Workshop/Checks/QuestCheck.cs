/*
 * Checks the quests that no level uses for winning or losing: goal, reward, place in a chain, and
 * what they count. Run first collects the level quests to leave out and the ids that something
 * leads to. Each remaining quest is then tested on its own, with CheckTracker looking at what it
 * counts and CheckEnd following its chain.
 */
namespace Quorvel.Shadeforge;

/// <summary>Quests of the camp count things that exist there, and their chains don't go round in circles.</summary>
internal sealed class QuestCheck : ICheck
{
    public void Run(Content content)
    {
        // A quest named in any level's winQuests or loseQuests is left out of all the tests below,
        // even if a chain of the camp leads to it.
        HashSet<string> levelQuests = [.. content.All<LevelObjectiveConfig>().SelectMany(row => (row.Value.winQuests ?? []).Concat(row.Value.loseQuests ?? []))];
        // The first quest of the tutorial counts as led to, though no quest names it. The set may
        // hold null, from quests that have no next one.
        HashSet<string?> followers =
        [
            .. content.All<QuestConfig>().Select(row => row.Value.nextQuestId),
            .. content.All<GeneralVariablesConfig>().Select(row => row.Value.data.tutorialFirstQuestId),
        ];
        foreach (var row in content.All<QuestConfig>().Where(row => !levelQuests.Contains(row.Id)))
        {
            if (row.Value.goal < 1)
            {
                content.Report(row, "goal", "It must be at least 1.");
            }

            if (string.IsNullOrEmpty(row.Value.rewardAction))
            {
                content.Report(row, "rewardAction", "The quest gives nothing.");
            }

            // Equal values are the contradiction: a start that something leads to (true, true), or
            // a quest that is no start and that nothing leads to (false, false). The flag then
            // tells which message fits.
            if (row.Value.isChainStart == followers.Contains(row.Id))
            {
                content.Report(
                    row,
                    "isChainStart",
                    row.Value.isChainStart ? "Another quest leads here, so it starts no chain." : "Nothing leads to this quest.");
            }

            CheckTracker(content, row);
            CheckEnd(content, row);
        }
    }

    private static void CheckTracker(Content content, Row<QuestConfig> row)
    {
        switch (row.Value.deserializedQuestData)
        {
            // A tracker whose currency is unknown fails the condition, matches none of the other
            // trackers and ends in default, with the same message as a wrong type.
            case CurrencyTrackerComponent tracker when content.Has<CurrencyConfigComponent>(tracker.currencyId): break;
            case HarvestTrackerComponent tracker: CheckObjects(content, row, tracker.objectIds, tracker.chainIds, tracker.tags); break;
            case MergeTrackerComponent tracker: CheckObjects(content, row, tracker.objectIds, tracker.chainIds, tracker.tags); break;
            case DoubleTapTrackerComponent tracker: CheckObjects(content, row, tracker.objectIds, tracker.chainIds, tracker.tags); break;
            case ObjectObtainedTrackerComponent tracker: CheckObjects(content, row, tracker.objectIds, tracker.chainIds, tracker.tags); break;
            default: content.Report(row, "type", "A quest of the camp counts a currency, harvests, merges, double taps or objects obtained, and says which."); break;
        }
    }

    private static void CheckObjects(Content content, Row<QuestConfig> row, string[]? objectIds, string[]? chainIds, string[]? tags)
    {
        Check("objectIds", objectIds, content.All<PrefabComponent>().Select(item => item.Id));
        Check("chainIds", chainIds, content.All<ObjectChain>().Select(item => item.Value.id));
        Check("tags", tags, content.All<ObjectTag>().SelectMany(item => item.Value.tags));
        // One filled list is enough, and null counts as empty. Names that do not exist still count
        // here, since the calls above have reported them.
        if ((objectIds?.Length ?? 0) + (chainIds?.Length ?? 0) + (tags?.Length ?? 0) == 0)
        {
            content.Report(row, "data", "The quest does not say what it counts.");
        }

        void Check(string field, string[]? names, IEnumerable<string> known)
        {
            // Except also drops duplicates, so a wrong name that is listed twice is reported once.
            foreach (var name in (names ?? []).Except(known))
            {
                content.Report(row, "data." + field, $"'{name}' does not exist.");
            }
        }
    }

    /// <summary>A quest that follows itself is a chain's last one: it comes again until the day is over.</summary>
    private static void CheckEnd(Content content, Row<QuestConfig> row)
    {
        var seen = new HashSet<string>();
        // Follows nextQuestId until it is empty. An id that does not exist ends the walk without a
        // finding, because Find gives null; ReferenceCheck reports such ids.
        for (var id = row.Id; !string.IsNullOrEmpty(id); id = content.Find<QuestConfig>(id)?.nextQuestId)
        {
            // With a, b, c, c the walk reaches c, sees that it names itself, and stops without a
            // finding.
            if (content.Find<QuestConfig>(id)?.nextQuestId == id)
            {
                return;
            }

            // With a, b, a the second a is already in the set, so the circle is reported. A quest
            // that only leads into the circle gets the finding too, on its own row.
            if (!seen.Add(id))
            {
                content.Report(row, "nextQuestId", $"The chain goes round in a circle by way of '{id}'.");
                return;
            }
        }
    }
}
