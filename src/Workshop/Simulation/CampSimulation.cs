/*
 * Runs the game headless on a simulated clock for a given number of minutes and counts what goes
 * wrong. Run sets up the log, clock and listeners before Start, then calls Step for each frame,
 * which lets the player act, times the stage and hands over to Look for the audits and the
 * progress. Pauses and restarts come at fixed frames, and Restart replaces the stage, the player
 * and the crew audit, while the counters, the ledger and the known faults live on. At the end one
 * line of JSON goes to output; the running commentary goes to notes.
 */
using System.Diagnostics;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>
/// Lets a bot play the whole game without a window, faster than any clock, with breaks and restarts, and looks after
/// every frame whether the camp is still sound.
/// </summary>
public sealed class CampSimulation(IGame game, int seed, TextWriter notes)
{
    private const float Frame = 1f / 60f;
    /// <summary>
    /// At 60 frames a second this is five minutes of game time; the intervals below are built the
    /// same way.
    /// </summary>
    private const int FramesBetweenReports = 60 * 60 * 5;
    private const int FramesBetweenPauses = 60 * 60 * 10;
    private const int FramesBetweenRestarts = 60 * 60 * 25;
    private const int FramesBetweenChecks = 60 * 5;

    /// <summary>No divisor of anything that the game repeats, so that each of its frames gets its turn.</summary>
    private const int FramesBetweenAudits = 7;
    private const int FramesOfFirstLook = 90;
    private const float LongestIdle = 600f;
    private const int FramesOfFirstHour = 60 * 60 * 60;
    private const double LongestAbsence = 10 * 3600;

    private readonly FaultCounter faults = new();
    private readonly Ledger ledger = new();
    private readonly HashSet<string> known = [];
    private readonly List<float> frameTimes = [];
    private readonly List<long> restBytes = [];
    private readonly RandomSource random = new(seed);
    private readonly SimulatedClock clock = new(DateTimeOffset.UtcNow);
    private Stage stage = Stage.Current;
    private LessonLog lessons = new();
    private LostButtons? buttons;
    private Journey? journey;
    private CampPlayer? player;
    private int restart;
    private int merges;
    private int mergesOfSession;
    private CrewAudit? crew;
    private int frame;
    private int created;
    private bool isReportDue;

    /// <summary>Keeps the objects of one simulation apart from those that another has saved.</summary>
    public string IdPrefix { get; init; } = "";

    /// <summary>Nobody plays, and the camp is as full as it can be: for measuring frames.</summary>
    public bool IsCrowded { get; init; }

    public Temper Temper { get; init; }

    public CampHabits Habits { get; init; } = CampHabits.Middling;

    /// <summary>Closes and opens the game whenever a new hint has been seen for a moment.</summary>
    public bool IsRestless { get; init; }

    /// <summary>Notes each decision of the player.</summary>
    public bool IsTracing { get; init; }

    /// <summary>The groups of lessons that were done at the end.</summary>
    public IReadOnlyList<string> Taught { get; private set; } = [];

    /// <summary>The number of faults.</summary>
    public int Run(float minutes, TextWriter output)
    {
        QVLogger.GetInstance().GetPluginContainer().AddPlugin(faults);
        // The clock is static and outlives this object, so it is put back at the end of Run, as
        // the log plugin is taken out.
        TimeUtils.Clock = clock;
        buttons = new LostButtons(Check);
        // Frames count from 1, so a restart of 0 matches none. A restless run that begins a lesson
        // at frame 600 restarts at frame 690, unless another lesson begins before that and moves
        // it.
        lessons = new LessonLog
        {
            Noted = IsTracing ? Note : null,
            Failed = Check,
            Began = () => restart = IsRestless ? frame + FramesOfFirstLook : 0,
        };
        Start();
        if (IsCrowded)
        {
            CrowdedCamp.Fill(stage);
        }

        var frames = (int)(minutes * 60f / Frame);
        for (frame = 1; frame <= frames; frame++)
        {
            Step();
            // Stays due until there is a camp session, so a report that falls into a level is
            // written late instead of being lost.
            isReportDue |= frame % FramesBetweenReports == 0;
            if (isReportDue && Contexts.sharedInstance.game.hasCampSession)
            {
                isReportDue = false;
                notes.WriteLine($"{Minute(frame)}  {CampReport.Progress()}");
            }

            // After 50 minutes both a restart and a pause are due, and the restart takes the place
            // of the pause.
            if (frame % FramesBetweenRestarts == 0 || frame == restart)
            {
                Restart();
            }
            else if (frame % FramesBetweenPauses == 0)
            {
                Pause();
            }
        }

        // Read before the stage quits, while the services and the camp still hold the state of the
        // last frame.
        Taught = [.. AppServices.Tutorial.TutorialData.completedGroup];
        notes.WriteLine("in the camp: " + CampReport.Objects());
        stage.Quit();
        TimeUtils.Clock = TimeProvider.System;
        QVLogger.GetInstance().GetPluginContainer().RemovePlugin(faults);
        ledger.Write(notes);
        ledger.Dispose();
        frameTimes.Sort();
        restBytes.Sort();
        output.WriteLine(JsonSerializer.Serialize(new Dictionary<string, double>
        {
            ["frames"] = frames,
            ["merges"] = merges,
            ["lands"] = journey?.Lands ?? 0,
            ["quests"] = ledger.Quests,
            ["idle_minutes"] = Math.Round(ledger.Idle / 60f, 1),
            ["faults"] = faults.Count,
            ["frame_ms_p50"] = Math.Round(At(frameTimes, .5), 3),
            ["frame_ms_p99"] = Math.Round(At(frameTimes, .99), 3),
            ["bytes_per_steady_frame"] = At(restBytes, .5),
        }));
        return faults.Count;
    }

    /// <summary>
    /// The list must be sorted already. The index is cut down to a whole number: for 10 entries a
    /// share of .5 gives 4, the lower of the two middle ones. An empty list gives 0 for numbers.
    /// </summary>
    private static T? At<T>(List<T> sorted, double share) => sorted.Count == 0 ? default : sorted[(int)((sorted.Count - 1) * share)];

    /// <summary>
    /// Serves the first start and each restart. It needs buttons to be set and stage to be the
    /// current one.
    /// </summary>
    private void Start()
    {
        RandomSource.Shared.Seed(seed);
        game.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        lessons.Listen();
        // The counter is not set back on a restart, so new objects do not get the ids of saved
        // ones.
        GameServices.Entity.CreateUniqueId = () => $"{IdPrefix}{seed}-{++created}";
        crew = new CrewAudit(Contexts.sharedInstance.game);
        player = new CampPlayer(stage, seed, Temper, Habits) { Decided = IsTracing ? Note : null, Looked = buttons!.Note };
    }

    private void Step()
    {
        clock.Advance(Frame);
        if (!IsCrowded)
        {
            player!.Play(Frame);
            ledger.Idle += player.IsAtALoss ? Frame : 0f;
        }

        // Measured after the player has acted, so that its own work does not count towards the
        // frame.
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        stage.Step(Frame);
        stage.EndFrame();
        frameTimes.Add((float)Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        // Allocations are kept for frames without touch, as a gesture would hide what the game
        // allocates at rest. In a crowded camp each frame counts.
        if (IsCrowded || player!.IsResting)
        {
            restBytes.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        }

        Look();
    }

    private void Look()
    {
        var context = Contexts.sharedInstance.game;
        if (frame % FramesBetweenAudits == 0)
        {
            Check(CampAudit.FindFault(context));
        }

        if (frame % FramesBetweenChecks == 0)
        {
            Check(crew!.FindFault(frame * Frame));
            if (!IsCrowded && player!.Idle > LongestIdle)
            {
                Check("There is nothing to do in the camp");
            }
        }

        // Without a session the baseline returns to 0, so that the merges of the next one count
        // from its beginning.
        if (!context.hasCampSession)
        {
            mergesOfSession = 0;
            return;
        }

        // Adds what is new since the last frame: from 12 to 15 adds 3. If the count falls to 0
        // with a new session, Max keeps the total from shrinking.
        merges += Math.Max(0, context.campSession.data.mergeCount - mergesOfSession);
        mergesOfSession = context.campSession.data.mergeCount;
        journey ??= new Journey(moment => notes.WriteLine($"{Minute(frame)}  {moment}, {merges} merges"));
        if (journey.Look(context))
        {
            ledger.Lands.Add(frame * Frame / 60f);
            notes.WriteLine($"{Minute(frame)}  {journey.Lands} lands open, {merges} merges");
        }
    }

    private void Note(string what) => notes.WriteLine($"{Minute(frame)}    {what}");

    private void Check(string? fault)
    {
        // The same sentence counts once in a run, however many frames it holds for, and known
        // survives restarts.
        if (fault is null || !known.Add(fault))
        {
            return;
        }

        faults.Add(fault);
        notes.WriteLine($"{Minute(frame)}  FAULT {fault}");
    }

    private void Pause()
    {
        stage.SetPaused(true);
        stage.SetPaused(false);
    }

    private void Restart()
    {
        // Counted before the stage quits. During a level there is no camp to count, so the save is
        // read instead.
        var before = Contexts.sharedInstance.game.hasCampSession ? CountObjects() : CountLeft();
        stage.Quit();
        // In the first hour the game is reopened at once; after that up to ten hours pass.
        var absence = frame > FramesOfFirstHour ? random.Float(0f, 1f) * LongestAbsence : 0d;
        // The clock moves between closing and opening, so the game meets the absence as it starts.
        clock.Advance(absence);
        Stage.Current = stage = new Stage();
        Start();
        // Two seconds of frames without the player let the camp load before it is counted; they
        // enter neither the frame times nor the audits.
        for (var i = 0; i < 120; i++)
        {
            stage.Step(Frame);
            stage.EndFrame();
        }

        var after = CountObjects();
        notes.WriteLine($"{Minute(frame)}  came back after {absence / 3600d:0.0} h to {after} of {before} objects");
        // More objects than before are accepted, fewer are not. This goes past Check, so each
        // restart that loses objects counts as a fault of its own.
        if (after < before)
        {
            faults.Add($"{before - after} objects are gone after a restart");
        }
    }

    /// <summary>
    /// Dead ones come from the map, and orbs on the wing end soon. A merge that is cut short has not happened: what it woke
    /// is dead again.
    /// </summary>
    private static int CountObjects() =>
        Contexts.sharedInstance.game.GetGroup(GameMatcher.CampObject.NoneOf(GameMatcher.DeadObject, GameMatcher.HealingOrb, GameMatcher.Destroyed))
            .Count(static entity => !MergeRules.IsMerging(entity));

    /// <summary>During a level the camp is only in the save, as the player left it; what was won comes on top.</summary>
    private static int CountLeft()
    {
        // Healing orbs are left out, as in CountObjects, so that the two numbers can be compared.
        // A reward that is waiting adds one, whatever its length.
        var saved = GameServices.Data.DB.Get<List<JsonElement>>(DataService.OBJECTS, []).Count(static entity => !entity.TryGetProperty("HealingOrb", out _));
        return Contexts.sharedInstance.game.campRewardsEntity is { campRewards.reward.Length: > 0 } ? saved + 1 : saved;
    }

    private static string Minute(int frame) => $"{frame * Frame / 60f,6:0.0} min";
}
