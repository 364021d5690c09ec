/*
 * Handles a claim command: it checks the camp session and the tier's config, pays the free or the
 * VIP rewards and marks the tier in the matching dictionary, which DailyLevelGoalHelper.IsClaimed
 * reads. The command is used up whether or not anything is paid.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Pays a tier of the reward track where the player pressed the button.</summary>
public sealed class ClaimDailyLevelGoalSystem(Contexts contexts) : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.ClaimDailyLevelGoalCmd)
{
    protected override void Execute(PlayerEntity command)
    {
        var (tierId, isVIP) = (command.claimDailyLevelGoalCmd.tierId, command.claimDailyLevelGoalCmd.isVIPClaim);
        command.Destroy();

        // While the player is leaving there is no ground for the reward: it can be claimed later.
        if (!contexts.game.hasCampSession || ConfigManager.GetConfigEntity(tierId) is not { hasDailyLevelGoalConfig: true } tier)
        {
            return;
        }

        var player = contexts.player.PlayerData();
        var goals = player.dailyLevelGoals;
        // A second command for the same tier and kind finds the mark set and pays nothing.
        if ((!isVIP || GameServices.Shop.hasVIPPass) && !DailyLevelGoalHelper.IsClaimed(tierId, isVIP))
        {
            Pay(isVIP ? tier.dailyLevelGoalConfig.vipRewardActions : tier.dailyLevelGoalConfig.freeRewardActions);
            (isVIP ? goals.isVIPRewardClaimed : goals.isFreeRewardClaimed)[tierId] = true;
            AnalyticsUtils.SendDailyLevelGoalsEvent(tierId, "claim", isVIP);
        }

        // The dictionary was changed in place, so the component is replaced to let reactive code
        // notice.
        player.ReplaceDailyLevelGoals(goals.wins, goals.isVIPRewardClaimed, goals.isFreeRewardClaimed);
    }

    private void Pay(Dictionary<string, int>? actions)
    {
        var info = new ActionInfoComponent.Info
        {
            activatePosition = contexts.game.camera.comp.ScreenToWorld(Stage.Current.Pointers.Position),
            isFocus = true,
            drop = true,
            source = "claim_daily_level",
            seed = DailyLevelGoalHelper.GetSeed(),
        };
        foreach (var (action, count) in actions ?? [])
        {
            // The value is a repeat count: 3 runs the action three times, 0 not at all.
            for (var i = 0; i < count; i++)
            {
                contexts.action.ExecuteAction(action, info);
            }
        }
    }
}
