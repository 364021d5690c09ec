/*
 * Plays the chosen levels with simulated players and writes a table of results, with faults and
 * frame times at the end. Run picks the levels, Try goes through drone upgrades and player habits
 * for each, Play runs one game frame by frame, and Report condenses the games of one combination
 * into a row. The games share one LevelArena, so each must be left before the next is entered.
 * Logger and audit feed the same fault counter, whose count Run returns.
 */
using System.Globalization;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Lets players of different kinds try every level, and says how they fare: for whoever draws and balances levels.</summary>
public sealed class LevelSimulation(IGame game, int seed, int games, TextWriter output)
{
    /// <summary>
    /// Must equal the frame length in LevelArena, or the player and the audit would measure time
    /// differently from the stage.
    /// </summary>
    private const float Frame = 1f / 60f;
    /// <summary>
    /// Counted in active seconds only, so the time before the level becomes active does not use it
    /// up.
    /// </summary>
    private const float LongestGame = 300;

    private readonly FaultCounter faults = new();

    /// <summary>Only this level, or all levels whose id begins with it.</summary>
    public string Only { get; init; } = "";

    /// <summary>Only players whose name begins with it.</summary>
    public string Player { get; init; } = "";

    /// <summary>Notes each decision of the players.</summary>
    public bool IsTracing { get; init; }

    /// <summary>The number of faults.</summary>
    public int Run()
    {
        // Added before the arena is built, so that the start of the game is covered too.
        QVLogger.GetInstance().GetPluginContainer().AddPlugin(faults);
        var arena = new LevelArena(game, Stage.Current);
        output.WriteLine($"{"level",-15} {"goal",-13} {"points",6}  {"player",-9} {"won",5} {"seconds",8} {"longest",8} {"hits",5}  lost by");
        var zones = ConfigManager.GetConfigEntities(ConfigMatcher.LevelsConfig).Select(static config => config.levelsConfig).OrderBy(static zone => zone.zoneIndex).ToList();
        // An exact id wins over a prefix: if both "x1" and "x10" exist, "x1" runs just the first.
        var isOne = zones.Exists(zone => zone.levelIds.Contains(Only));
        foreach (var zone in zones)
        {
            for (var i = 0; i < zone.levelIds.Length; i++)
            {
                if (isOne ? zone.levelIds[i] == Only : zone.levelIds[i].StartsWith(Only, StringComparison.Ordinal))
                {
                    Try(arena, zone, i);
                }
            }
        }

        QVLogger.GetInstance().GetPluginContainer().RemovePlugin(faults);
        arena.FrameTimes.Sort();
        // Taken from the sorted times: of 600 frames, entry 300 is the usual one and entry 594 the
        // slow one.
        var (usual, slow) = (arena.FrameTimes[arena.FrameTimes.Count / 2], arena.FrameTimes[arena.FrameTimes.Count * 99 / 100]);
        output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{faults.Count} faults; a frame takes {usual:0.000} ms, one in a hundred more than {slow:0.000} ms"));
        return faults.Count;
    }

    /// <summary>With a new drone, and in raids also with one that a steady player has by then.</summary>
    private void Try(LevelArena arena, LevelsConfig zone, int index)
    {
        // Zones below 0 get a plain drone only; zones 0 to 2 add a run with 16 points, 3 and 4 one
        // with 30, and later ones one with 48.
        foreach (var points in zone.zoneIndex switch { < 0 => (int[])[0], < 3 => [0, 16], < 5 => [0, 30], _ => [0, 48] })
        {
            foreach (var habits in LevelHabits.All.Where(habits => habits.Name.StartsWith(Player, StringComparison.Ordinal)))
            {
                // One player serves all games of the row, since Begin resets what he remembers.
                var player = new LevelPlayer(Stage.Current, habits) { Decided = IsTracing ? what => Note(habits, what) : null };
                var outcomes = new List<LevelOutcome>();
                for (var i = 0; i < games; i++)
                {
                    // Each row uses the same run of seeds, so differences between rows come from
                    // habits and upgrades rather than from other seeds.
                    outcomes.Add(Play(arena, player, zone.zoneIndex, index, points, seed + i));
                }

                Report($"{zone.levelIds[index],-15} {zone.objectives[index % zone.objectives.Length],-13} {points,6}  {habits.Name,-9}", outcomes);
            }
        }
    }

    private LevelOutcome Play(LevelArena arena, LevelPlayer player, int zone, int index, int points, int seed)
    {
        arena.Enter(zone, index, points, seed);
        player.Begin(seed);
        var (audit, fault) = (new LevelAudit(), (string?)null);
        // Health starts at 0 so that the first reading cannot count as a hit. Boredom stands until
        // something else decides the game, so it remains when time runs out.
        var (seconds, hits, health, lostBy) = (0f, 0f, 0f, (string?)LevelOutcome.Boredom);
        while (seconds < LongestGame)
        {
            // The player acts before the step, because his taps have to be there when the frame is
            // simulated.
            player.Play(Frame);
            arena.Step();
            var session = LevelArena.Context.levelSessionEntity!;
            if (session.hasLevelCompleted)
            {
                // A loss for which no rule was noted before is put down to shots.
                lostBy = session.levelCompleted.isWin ? null : lostBy == LevelOutcome.Boredom ? LevelOutcome.Shots : lostBy;
                break;
            }

            if (session.isLevelActive)
            {
                // Reach is checked once, while seconds is still exactly 0. After the first fault
                // the audit is not asked again, so a game adds at most one fault here.
                fault ??= seconds == 0 ? audit.FindUnreachable() : audit.FindFault(Frame);
                seconds += Frame;
            }

            if (LevelArena.Context.playerEntity is { } drone)
            {
                var now = drone.health.value + drone.droneShield.value;
                // Only drops count: going from 10 to 7 adds 3, and recovering to 9 adds nothing.
                hits += MathF.Max(health - now, 0);
                health = now;
            }

            // A reason once found stays, even if later frames find none.
            lostBy = FindLoss() ?? lostBy;
        }

        if (fault is not null)
        {
            faults.Add(fault);
            output.WriteLine($"FAULT in {zone}/{index} with seed {seed}: {fault}");
        }

        arena.Leave();
        if (IsTracing)
        {
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"  Seed {seed}: {lostBy ?? "won"} after {seconds:0} s"));
        }

        return new LevelOutcome(seconds, hits, lostBy);
    }

    /// <summary>What the rules say against the player by now.</summary>
    private static string? FindLoss()
    {
        // Completed quests that are not for winning are broken rules; the first one found gives
        // its description as the reason.
        foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.LevelObjectiveQuest, QuestMatcher.Quest)))
        {
            if (!quest.levelObjectiveQuest.isWinQuest && quest.quest.data.isComplete)
            {
                return ConfigManager.Of(quest.id.value).info.description;
            }
        }

        return null;
    }

    private void Report(string what, List<LevelOutcome> outcomes)
    {
        // Those who lose early would make a hard level look short.
        var wins = outcomes.Where(static outcome => outcome.LostBy is null).ToList();
        // The list is sorted for the median and the longest game. With an even number the upper
        // middle is taken, the third of four.
        var lengths = (wins.Count > 0 ? wins : outcomes).Select(static outcome => outcome.Seconds).Order().ToList();
        // Wins have a null reason and drop out here.
        var losses = outcomes.Select(static outcome => outcome.LostBy).OfType<string>().CountBy(static reason => reason);
        // Whole-number division rounds down: 2 wins in 3 games show as 66%.
        var (won, hits) = (wins.Count * 100 / outcomes.Count, outcomes.Average(static outcome => outcome.Hits));
        output.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{what} {won,4}% {lengths[lengths.Count / 2],8:0} {lengths[^1],8:0} {hits,5:0.0}  {string.Join(", ", losses.Select(static loss => $"{loss.Key} {loss.Value}"))}"));
    }

    private void Note(LevelHabits habits, string what) =>
        output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"    {Stage.Current.Clock.Time,8:0.0}  {habits.Name} {what}"));
}
