/*
 * Measures frames of a level while a LevelPlayer plays it on the stage of a MeasuredGame. The
 * constructor lets the game run for 300 steps, then goes from the camp into a level through Leave
 * and Enter. Play runs before each measured frame and exchanges a completed level for a new one.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Benchmarks;

/// <summary>The level with the most guards that some tries bring, and somebody who plays it.</summary>
internal sealed class LevelFrames
{
    private const int Tries = 30;
    private const int Zone = 5;
    private const float Step = 1f / 60f;

    private readonly MeasuredGame game;
    /// <summary>
    /// Taken once, when the object is made: contexts put into Contexts.sharedInstance later would
    /// not be seen here.
    /// </summary>
    private readonly GameContext context = Contexts.sharedInstance.game;
    private readonly LevelBuilder builder = new(Contexts.sharedInstance);
    private readonly LevelPlayer player;
    private int seed;

    public LevelFrames(MeasuredGame game)
    {
        this.game = game;
        Wait(300);
        AppServices.Tutorial.IsTutorialDisabled = true;
        GameServices.Data.DisablePersistency = true;
        player = new LevelPlayer(game.Stage, LevelHabits.All[0]);
        Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount = 1;
        Leave();
        Enter();
    }

    public int Guards { get; private set; }

    public void Measure(FrameSeries series, int frames)
    {
        game.Resize(series.Size);
        game.Measure(series, frames, Play);
    }

    private void Play()
    {
        if (context.levelSessionEntity!.hasLevelCompleted)
        {
            // MeasuredGame calls Play before it starts its clock, so neither these 60 steps nor
            // the 30 in Leave enter the figures.
            Wait(60);
            Leave();
            builder.Leave();
            Enter();
        }

        player.Play(Step);
    }

    private void Enter()
    {
        // Seeds run 1, 2, 3 and so on, the same in each run of the program.
        RandomSource.Shared.Seed(++seed);
        // Gets the maps of 30 candidates and keeps the one with the most enemies; the first wins a
        // tie.
        var (level, map) = Enumerable.Range(0, Tries)
            .Select(static index => GameServices.Level.GetLevel(Zone, index))
            .Select(static level => (level, map: GameServices.Level.GetLevelMap(level)))
            .MaxBy(static found => found.map.enemies.Count);
        Guards = map.enemies.Count;
        builder.Build(level, map);
        context.ReplaceGameState(GameState.Level);
        player.Begin(seed);
    }

    private void Leave()
    {
        context.SetChangeGameState(GameState.None);
        UIManager.Instance!.HideAllPopups();
        Wait(30);
    }

    private void Wait(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            game.Stage.Step(Step);
            game.Stage.EndFrame();
        }
    }
}
