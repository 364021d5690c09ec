/*
 * Spends the tier's skipCost and adds its whole goal to the wins, so progress already made carries
 * over into the next tier. A command is dropped without cost unless its tier is still the current
 * one, has a config and can be afforded.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Counts a tier as won, for gems.</summary>
public sealed class SkipDailyLevelGoalSystem(Contexts contexts) : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.SkipDailyLevelGoalCmd)
{
    private const string Gems = Constants.Currencies.GEM;

    protected override void Execute(PlayerEntity command)
    {
        var tierId = command.skipDailyLevelGoalCmd.tierId;
        command.Destroy();

        // The day may have ended since the button showed the price, and the tier may lie farther away now.
        ResetDailyLevelGoalSystem.CatchUp();
        if (tierId != DailyLevelGoalHelper.GetCurrentTier()
            || ConfigManager.GetConfigEntity(tierId) is not { hasDailyLevelGoalConfig: true, dailyLevelGoalConfig: var tier }
            || !GameServices.Wallet.CanAfford(Gems, tier.skipCost))
        {
            return;
        }

        GameServices.Wallet.SpendCurrency(Gems, tier.skipCost);
        AnalyticsUtils.SendEconSpendEvent(Gems, "skip_daily_level_goal", tier.skipCost, tierId);
        AnalyticsUtils.SendUseEvent(Gems);

        var player = contexts.player.PlayerData();
        var goals = player.dailyLevelGoals;
        // With goals of 3 and 5 and 2 wins, skipping the first tier gives 5 wins: 3 fill it and 2
        // count for the second.
        player.ReplaceDailyLevelGoals(goals.wins + tier.goal, goals.isVIPRewardClaimed, goals.isFreeRewardClaimed);
        Report(tierId, "achieve");
        // Asked after the replacement, so this is the tier that follows, or null after the last.
        if (DailyLevelGoalHelper.GetCurrentTier() is { } next)
        {
            Report(next, "get");
        }
    }

    private static void Report(string tierId, string step)
    {
        AnalyticsUtils.SendDailyLevelGoalsEvent(tierId, step, false);
        if (GameServices.Shop.hasVIPPass)
        {
            AnalyticsUtils.SendDailyLevelGoalsEvent(tierId, step, true);
        }
    }
}
