using System.Diagnostics;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Runs one level after another in the whole game, without the way through the camp.</summary>
internal sealed class LevelArena
{
    private const float Frame = 1f / 60f;
    private const int FramesToStart = 600;
    private const int FramesToResult = 60;

    private static readonly string[] upgrades =
    [
        Constants.DroneStat.HEALTH, Constants.DroneStat.SHIELD, Constants.DroneStat.SPEED, Constants.DroneStat.DODGE, Constants.DroneStat.ALERT_RADIUS,
        Constants.DroneStat.RADAR,
    ];

    private readonly Stage stage;
    private readonly LevelBuilder builder;

    public LevelArena(IGame game, Stage stage)
    {
        this.stage = stage;
        game.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        for (var i = 0; i < FramesToStart && !(Context.hasGameState && Context.gameState.currentState == GameState.Camp); i++)
        {
            Step();
        }

        GameServices.Data.DisablePersistency = true;
        Context.SetChangeGameState(GameState.None);
        Step(5);
        UIManager.Instance!.HideAllPopups();
        builder = new LevelBuilder(Contexts.sharedInstance);
    }

    /// <summary>Milliseconds of each frame of play.</summary>
    public List<float> FrameTimes { get; } = [];

    public static GameContext Context => Contexts.sharedInstance.game;

    /// <param name="zone">Where the level is.</param>
    /// <param name="index">Its place there.</param>
    /// <param name="points">Upgrade points that have gone into the drone.</param>
    /// <param name="seed">The same one gives the same level.</param>
    public void Enter(int zone, int index, int points, int seed)
    {
        RandomSource.Shared.Seed(seed);
        Improve(points);
        var level = GameServices.Level.GetLevel(zone, index);
        Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount = level.levelId == Constants.Level.TUTORIAL_LEVEL_ID ? 0 : 1;

        // Its pages would lie over the other levels, and its guards only stand.
        AppServices.Tutorial.IsTutorialDisabled = level.levelId != Constants.Level.TUTORIAL_LEVEL_ID;
        builder.Build(level, GameServices.Level.GetLevelMap(level));
        Context.ReplaceGameState(GameState.Level);
    }

    /// <summary>Buys what is cheapest, the most useful first.</summary>
    private static void Improve(int points)
    {
        var stats = Contexts.sharedInstance.player.PlayerData().droneStats.Stats;
        foreach (var stat in stats.Values)
        {
            stat.Level = 1;
        }

        while (upgrades.Where(HasNext).MinBy(PriceOf) is { } next && PriceOf(next) <= points)
        {
            points -= PriceOf(next);
            stats[next].Level++;
        }

        bool HasNext(string type) => stats[type].Level < DroneStatHelper.GetDroneUpgradeConfig(type)!.droneUpgradeConfig.maxLevel;

        int PriceOf(string type) => DroneStatHelper.GetUpgradeCost(type, stats[type].Level + 1);
    }

    public void Leave()
    {
        // The result opens a moment after the end.
        Step(FramesToResult);
        Context.ReplaceGameState(GameState.None);
        builder.Leave();
        UIManager.Instance!.HideAllPopups();
        UIManager.Instance.HidePanel("level_panel");
        Step(30);
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            stage.Step(Frame);
            stage.EndFrame();
            if (Context.levelSessionEntity is { isLevelActive: true })
            {
                FrameTimes.Add((float)Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
        }
    }
}
