namespace Quorvel.Shadeforge;

/// <summary>Says after a loss what has happened, and what helps.</summary>
internal static class LossAdvice
{
    private static readonly (string Why, string[] Help) shot =
    (
        "The guards shot Moth down.",
        [
            "Come from behind: guards see only what is in their light.",
            "Wait out of sight until the light has passed.",
            "Seen? Fly round a corner, and they lose you.",
        ]
    );

    private const string Improve = "Upgrade points make Moth stronger. Tap Drone in the camp.";

    private static readonly Dictionary<int, (string Why, string[] Help)> goals = new()
    {
        [QuestComponentsLookup.DetectedTracker] = ("A guard saw Moth.", ["Stay out of every light, and wait until it turns away."]),
        [QuestComponentsLookup.DamageTracker] = ("Moth got too many scratches.", ["Come from behind: who doesn't see you doesn't shoot."]),
        [QuestComponentsLookup.TimeTracker] = ("The time ran out.", ["Plan the way while the whole place is shown, then don't stop."]),
    };

    /// <param name="questId">What decided the level; none when Moth was lost.</param>
    /// <param name="turn">Grows from level to level, so that another piece of advice comes each time.</param>
    public static (string Why, string Help) Get(string? questId, int turn)
    {
        var kind = questId is null ? -1 : ConfigManager.GetConfigEntity(questId)?.questConfig.questClassInfo.index ?? -1;
        var (why, help) = goals.GetValueOrDefault(kind, shot);

        // Whoever has enough points for something hears of them every second time.
        var canImprove = kind < 0 && turn % 2 == 1 && DroneStatHelper.CanUpgrade(Contexts.sharedInstance.player.PlayerData());
        return (why, canImprove ? Improve : help[turn % help.Length]);
    }
}
