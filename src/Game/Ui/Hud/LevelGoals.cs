namespace Quorvel.Shadeforge;

/// <summary>What can decide a level, each with the picture by which the player knows it.</summary>
internal static class LevelGoals
{
    public static readonly (int Component, string Icon)[] All =
    [
        (QuestComponentsLookup.KillTracker, "kill"), (QuestComponentsLookup.KeyTracker, "key"), (QuestComponentsLookup.DamageTracker, "scratch"),
        (QuestComponentsLookup.DetectedTracker, "unseen"), (QuestComponentsLookup.TimeTracker, "clock"),
    ];

    /// <summary>Of a level's goal. What can lose it is what makes it special.</summary>
    public static string IconOf(string objectiveId)
    {
        var objective = ConfigManager.GetConfigEntity(objectiveId)?.levelObjectiveConfig;
        var quest = objective?.loseQuests?.FirstOrDefault() ?? objective?.winQuests?.FirstOrDefault();
        var component = ConfigManager.GetConfigEntity(quest)?.questConfig.questClassInfo.index;
        return Array.Find(All, goal => goal.Component == component).Icon ?? "kill";
    }
}
