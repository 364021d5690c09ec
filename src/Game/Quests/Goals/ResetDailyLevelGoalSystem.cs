using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>
/// Starts the reward track anew each day. A day ends in the camp: what is still to be claimed is handed out there first,
/// and a level begun before midnight counts for the day before.
/// </summary>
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
        today = isOver ? default : now.Date;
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
        if (date == today || contexts.game is not { hasCampSession: true, hasChangeGameState: false } || ClaimTheRest())
        {
            return;
        }

        today = date;
        Reset();
    }

    private bool ClaimTheRest()
    {
        var isAny = false;
        foreach (var tier in ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig))
        {
            foreach (var isVIP in (ReadOnlySpan<bool>)[false, true])
            {
                if (DailyLevelGoalHelper.CanClaim(tier.id.value, isVIP))
                {
                    contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd(tier.id.value, isVIP);
                    isAny = true;
                }
            }
        }

        return isAny;
    }

    private void Reset()
    {
        if (DailyLevelGoalHelper.GetCurrentTier() is { } current)
        {
            AnalyticsUtils.SendDailyLevelGoalsEvent(current, "time_out", false);
            AnalyticsUtils.SendDailyLevelGoalsEvent(current, "time_out", true);
        }

        var tiers = ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig);
        contexts.player.playerDataEntity!.ReplaceDailyLevelGoals(
            0,
            tiers.ToDictionary(tier => tier.id.value, _ => false),
            tiers.ToDictionary(tier => tier.id.value, _ => false));
    }
}
