using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Where today's wins stand on the reward track. Each tier counts the wins after the tiers before it.</summary>
public static class DailyLevelGoalHelper
{
    private static readonly TimeSpan oneDay = TimeSpan.FromDays(1);

    private static ConfigEntity[] Tiers => ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig);

    public static bool IsGoalReached(string tierId)
    {
        var rest = Wins();
        foreach (var tier in Tiers)
        {
            rest -= tier.dailyLevelGoalConfig.goal;
            if (tier.id.value == tierId)
            {
                return rest >= 0;
            }
        }

        return false;
    }

    /// <summary>Whether the tier's reward waits for the player.</summary>
    public static bool CanClaim(string tierId, bool isVIP) =>
        IsGoalReached(tierId) && (!isVIP || GameServices.Shop.hasVIPPass) && !IsClaimed(tierId, isVIP);

    /// <summary>How many rewards wait.</summary>
    public static int CountClaims()
    {
        var count = 0;
        foreach (var tier in Tiers)
        {
            count += (CanClaim(tier.id.value, false) ? 1 : 0) + (CanClaim(tier.id.value, true) ? 1 : 0);
        }

        return count;
    }

    public static bool IsClaimed(string tierId, bool isVIP)
    {
        var goals = contexts.player.PlayerData().dailyLevelGoals;
        return (isVIP ? goals.isVIPRewardClaimed : goals.isFreeRewardClaimed).GetValueOrDefault(tierId);
    }

    /// <summary>The first tier that is not reached; null when all are.</summary>
    public static string? GetCurrentTier() => FindCurrent().Id;

    /// <summary>Wins that count for the current tier; 0 when there is none.</summary>
    public static int GetCurrentTierProgress() => FindCurrent().Progress;

    /// <summary>Seconds until midnight in UTC.</summary>
    public static double GetTimeLeft() => (oneDay - TimeUtils.GetCurrentDate().TimeOfDay).TotalSeconds;

    /// <summary>The same as text.</summary>
    public static string GetRemainingTime() => UIUtils.FormatTime((float)Math.Floor(GetTimeLeft()));

    /// <summary>Counts from 1; 0 when no tier has this id.</summary>
    public static int GetGoalOrder(string tierId) => Array.FindIndex(Tiers, tier => tier.id.value == tierId) + 1;

    /// <summary>Makes all rewards of one day alike.</summary>
    public static int GetSeed() => (int)TimeUtils.ToEpochSeconds(TimeUtils.GetCurrentDate().Date);

    private static int Wins() => contexts.player.playerDataEntity is { hasDailyLevelGoals: true } player ? player.dailyLevelGoals.wins : 0;

    private static Contexts contexts => Contexts.sharedInstance;

    private static (string? Id, int Progress) FindCurrent()
    {
        var rest = Wins();
        foreach (var tier in Tiers)
        {
            if (rest < tier.dailyLevelGoalConfig.goal)
            {
                return (tier.id.value, rest);
            }

            rest -= tier.dailyLevelGoalConfig.goal;
        }

        return (null, 0);
    }
}
