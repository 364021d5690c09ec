namespace Quorvel.Shadeforge;

/// <summary>
/// Games that were saved before there was a tutorial: what a player has done needs no lesson, and what was open stays open.
/// </summary>
internal static class TaughtBefore
{
    /// <summary>Does nothing once the tutorial has a record of its own.</summary>
    public static void Record(PlayerEntity player)
    {
        if (GameServices.Data.DB.HasKey(SQLiteTutorialPersistency.KEY))
        {
            return;
        }

        // Without a mole the game is some minutes old, and begins in order.
        var found = player.discoveryBook.discoveredObjects;
        player.unlockedFeatures.features.Clear();
        if (found.Contains("minion_1"))
        {
            player.unlockedFeatures.features.AddRange(Enum.GetNames<FeatureLock.Feature>());
        }

        // The first day would take away the quests that only come once.
        if (!player.hasDailyQuests && Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest).Count > 0)
        {
            player.unlockedFeatures.features.Remove(nameof(FeatureLock.Feature.DailyQuests));
        }

        var service = AppServices.Tutorial;
        foreach (var (_, groups) in Proofs(player, found).Where(static proof => proof.IsGiven))
        {
            groups.ForEach(service.SetGroupCompleted);
        }

        // The groups listen already: those that are done now stop.
        service.SetCurrentStep(null, null, null);
    }

    private static IEnumerable<(bool IsGiven, List<string> Groups)> Proofs(PlayerEntity player, List<string> found)
    {
        var levels = player.metrics.data;
        var attempts = levels.levelAttempts;
        return
        [
            (found.Count > 0, [TutorialStepID.Group.GAME_START]),
            (levels.completedLevelCount > 0 || found.Contains("minion_1"), [TutorialStepID.Group.GAMESTART_1]),
            (levels.completedLevelCount > 0 && attempts.Count > 0, [TutorialStepID.Group.INGAME, TutorialStepID.Group.BASICGAMEPLAYVIDEO]),
            (found.Contains("minion_1"), [TutorialStepID.Group.FIRSTLOOTOPEN, TutorialStepID.Group.DAILYQUESTS_2]),
            (player.hasUnlockedLands && player.unlockedLands.indices.Count > 0,
                [TutorialStepID.Group.MERGINGVIDEO, TutorialStepID.Group.OPENCHESTVIDEO, TutorialStepID.Group.POSTGAME_1]),
            (player.droneStats.Stats.Values.Any(static stat => stat.Level > 1), [TutorialStepID.Group.DRONEUPGRADESVIDEO]),
            (found.Contains("juice_bottle"),
                [TutorialStepID.Group.HARVESTOR_DISCOVERY, TutorialStepID.Group.OGENERATORSVIDEO, TutorialStepID.Group.MOSSVIDEO, TutorialStepID.Group.PGENERATORSVIDEO]),
            (player.hasDailyQuests, [TutorialStepID.Group.DAILYQUESTS_1]),
            (attempts.ContainsKey("mission_4"), [TutorialStepID.Group.ARMORED_1]),
            (attempts.ContainsKey("mission_6"), [TutorialStepID.Group.RADIO_1]),
            (attempts.ContainsKey("mission_7"), [TutorialStepID.Group.MEDIC_1]),
        ];
    }
}
