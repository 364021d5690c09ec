using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Starts the reward track anew at midnight in UTC, wherever the player is. What was not claimed is lost.</summary>
public sealed class ResetDailyLevelGoalSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(ResetDailyLevelGoalSystem));

    private DateTime today;
    private float timer;

    public void Initialize()
    {
        var saved = GameServices.Data.DB.GetWriteTime(DataService.OBJECTS);
        var now = TimeUtils.GetCurrentDate();
        var isOver = saved <= now.Date || saved > now;
        logger.Info($"Should reset daily level goals: {isOver}");
        today = now.Date;
        if (isOver)
        {
            Reset();
        }
    }

    public void Execute()
    {
        timer += Stage.Current.Clock.DeltaTime;
        if (timer < 1)
        {
            return;
        }

        timer = 0;
        var date = TimeUtils.GetCurrentDate().Date;
        if (date != today)
        {
            today = date;
            Reset();
        }
    }

    private void Reset()
    {
        if (DailyLevelGoalHelper.GetCurrentTier() is { } current)
        {
            AnalyticsUtils.SendDailyLevelGoalsEvent(current, "time_out", false);
            AnalyticsUtils.SendDailyLevelGoalsEvent(current, "time_out", true);
        }

        var tiers = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig);
        contexts.player.PlayerData().ReplaceDailyLevelGoals(
            0,
            tiers.ToDictionary(tier => tier.id.value, _ => false),
            tiers.ToDictionary(tier => tier.id.value, _ => false));
    }
}
