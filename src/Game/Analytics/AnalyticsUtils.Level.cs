/*
 * Sends the events for the start and end of a level or a camp visit, for a failed load and for a
 * drone change. The start and end senders read the running session from contexts.game, so call
 * them while it still exists: without it, the fields that depend on it go out empty. Send passes
 * the finished texts to the analytics service first and then to those who listen to Sent.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

public static partial class AnalyticsUtils
{
    /// <param name="type">"camp" when the camp is entered, "newg" for a level.</param>
    public static void SendStartEvent(string type)
    {
        // The camp type leaves the session null even while a level session exists, so the fields
        // of a level stay empty.
        var session = type == "camp" ? null : contexts.game.levelSessionEntity?.levelSession.data;
        Send(Constants.Analytics.START, new()
        {
            ["type"] = type,
            ["level"] = type == "camp" ? CampLevel : session is null ? "" : Text(CompletedLevels + 1),
            ["level_attempts"] = Attempts(session),
            ["level_index"] = session is { } level ? Text(level.index) : "",
            ["level_objective"] = session?.objectiveId ?? "",
            ["level_difficulty"] = session?.levelId ?? "",
        });
    }

    /// <param name="type">"success" or "lose" at the end of a level, "camp" when the camp is left.</param>
    public static void SendEndGameEvent(string type)
    {
        var level = contexts.game.levelSessionEntity?.levelSession.data;
        // A level session takes precedence. The camp is looked up only without one, so figures of
        // both never mix in one event.
        var camp = level is null ? contexts.game.campSessionEntity?.campSession.data : null;
        if (camp is { } visit)
        {
            SendHarvestInfoEvent(visit);
        }

        // AddStamina has to put stamina_total into this dictionary, as the indexer below throws
        // when the key is missing.
        var stamina = new Dictionary<string, string>();
        AddStamina(stamina);
        var tiles = CountTiles();
        // With 4 levels completed before, a win has raised the count to 5 and sends 5, while a
        // loss sends 4 + 1 = 5. Both match the number that the start event sent.
        Send(Constants.Analytics.ENDGAME, new()
        {
            ["type"] = type,
            // A win has been counted by now.
            ["level"] = level is not null ? Text(type == "success" ? CompletedLevels : CompletedLevels + 1) : camp is not null ? CampLevel : "",
            ["level_attempts"] = Attempts(level),
            ["duration"] = (level?.startTime ?? camp?.startTime) is { } start ? SecondsSince(start) : "",
            ["level_index"] = level is { } played ? Text(played.index) : "",
            ["level_difficulty"] = level?.levelId ?? "",
            ["merge_count"] = TextOrEmpty(camp?.mergeCount),
            ["moves_count"] = TextOrEmpty(camp?.movesCount),
            ["coin_earned"] = TextOrEmpty(camp?.coinEarned),
            ["gem_earned"] = TextOrEmpty(camp?.gemEarned),
            ["enemies_killed"] = TextOrEmpty(level?.enemyKilled),
            ["enemies_left"] = level is null ? "" : Text(contexts.game.GetGroup(GameMatcher.Enemy).Count(enemy => !enemy.hasDeadEnemy)),
            ["powerups"] = level is { } session
                ? $"taken:{QVJson.Serialize(session.takenPowerups)} missed:{QVJson.Serialize(session.missedPowerups)}"
                : "",
            ["lh_merge"] = TextOrEmpty(camp?.healWithMerge),
            ["lh_orbs"] = TextOrEmpty(camp?.healWithOrb),
            ["stamina_total"] = stamina["stamina_total"],
            ["total_unhealed_amount"] = tiles.Unhealed,
            ["total_dead_tiles"] = tiles.Dead,
        });
    }

    public static void SendLoadFailedEvent(string level, int levelIndex) =>
        Send(Constants.Analytics.LOAD_FAILED, new() { ["level"] = level, ["level_index"] = Text(levelIndex) });

    public static void SendDroneUpdateEvent(string type, int level) =>
        Send(Constants.Analytics.DRONE_UPDATE, new() { ["type"] = type, ["level"] = Text(level) });

    private static int CompletedLevels => contexts.player.PlayerData().metrics.data.completedLevelCount;

    /// <summary>
    /// Attempts are kept by levelId, not by index. No session or no entry gives an empty text
    /// rather than 0.
    /// </summary>
    private static string Attempts(LevelSessionComponent.Data? session) =>
        session is { } level && contexts.player.PlayerData().metrics.data.levelAttempts.TryGetValue(level.levelId, out var attempts)
            ? Text(attempts)
            : "";

    /// <summary>
    /// Without a session, camp?.mergeCount is null and gives an empty text; a real count of 0 still
    /// gives "0".
    /// </summary>
    private static string TextOrEmpty(IFormattable? value) => value is null ? "" : Text(value);
}
