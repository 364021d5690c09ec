using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Starts the reward track anew at midnight in UTC, wherever the player is. What was not claimed is lost.</summary>
public sealed class ResetDailyLevelGoalSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(ResetDailyLevelGoalSystem));

    private static DateTime today;

    private float timer;

    /// <summary>Call it also before a save when no frame ran for a while: the next start takes what was saved today for today's.</summary>
    public static void CatchUp()
    {
        var date = TimeUtils.GetCurrentDate().Date;
        if (date != today && Contexts.sharedInstance.player.playerDataEntity is { hasDailyLevelGoals: true } player)
        {
            today = date;
            Reset(player);
        }
    }

    public void Initialize()
    {
        var saved = GameServices.Data.DB.GetWriteTime(DataService.PLAYER_DATA);
        var now = TimeUtils.GetCurrentDate();
        var isOver = saved <= now.Date || saved > now;
        logger.Info($"Should reset daily level goals: {isOver}");
        today = now.Date;
        if (isOver)
        {
            Reset(contexts.player.PlayerData());
        }
    }

    public void Execute()
    {
        timer += Stage.Current.Clock.RealDeltaTime;
        if (timer >= 1)
        {
            timer = 0;
            CatchUp();
        }
    }

    private static void Reset(PlayerEntity player)
    {
        if (DailyLevelGoalHelper.GetCurrentTier() is { } current)
        {
            AnalyticsUtils.SendDailyLevelGoalsEvent(current, "time_out", false);
            AnalyticsUtils.SendDailyLevelGoalsEvent(current, "time_out", true);
        }

        var tiers = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig);
        player.ReplaceDailyLevelGoals(
            0,
            tiers.ToDictionary(tier => tier.id.value, _ => false),
            tiers.ToDictionary(tier => tier.id.value, _ => false));
    }
}
