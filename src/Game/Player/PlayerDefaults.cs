using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>What every player has from the start.</summary>
public static class PlayerDefaults
{
    private const int StartXp = 4;

    /// <summary>
    /// Adds all that the player lacks: everything for a new one, and for one from an older save what the game and its
    /// data have gained since.
    /// </summary>
    public static void Complete(PlayerEntity player)
    {
        player.isPlayerData = true;
        player.ReplacePower(0);
        AddCurrencies(player);
        AddDailyLevelGoals(player);
        AddDroneStats(player);
        if (!player.hasUnlockedLands)
        {
            player.AddUnlockedLands([], []);
        }

        if (!player.hasDiscoveryBook)
        {
            player.AddDiscoveryBook([], []);
        }

        if (!player.hasMetrics)
        {
            player.AddMetrics(new MetricsComponent.Data { levelAttempts = [], purchasedIaps = [] });
        }

        ForgetWinsWithoutLevels(player);

        if (!player.hasEnergy)
        {
            player.AddEnergy(0);
        }

        if (!player.hasXp)
        {
            player.AddXp(StartXp);
        }

        if (!player.hasPlayerLevel)
        {
            player.AddPlayerLevel(0);
        }

        if (!player.hasIngamePurchases)
        {
            player.AddIngamePurchases([]);
        }

        if (!player.hasLevelIndex)
        {
            player.AddLevelIndex(0, TimeUtils.GetEpochTimestamp(), 0);
        }

        if (!player.hasUnlockedFeatures)
        {
            player.AddUnlockedFeatures([]);
        }
    }

    /// <summary>What there is room for without any storage, for each currency that has a limit.</summary>
    public static Dictionary<string, double> GetInitialCurrencyLimits()
    {
        var limits = new Dictionary<string, double>();
        foreach (var entity in ConfigManager.GetConfigEntities(ConfigMatcher.CurrencyConfig))
        {
            if (entity.currencyConfig.initialLimit > 0)
            {
                limits.Add(entity.id.value, entity.currencyConfig.initialLimit);
            }
        }

        return limits;
    }

    /// <summary>Before there were levels, outposts were won without playing. Who has such wins begins at the first level.</summary>
    private static void ForgetWinsWithoutLevels(PlayerEntity player)
    {
        if (player.metrics.data.levelAttempts is null or { Count: 0 })
        {
            player.metrics.data.playedLevelCount = player.metrics.data.completedLevelCount = 0;
        }
    }

    private static void AddCurrencies(PlayerEntity player)
    {
        var amounts = player.hasCurrency ? player.currency.dict ?? [] : [];
        var limits = player.hasCurrency ? player.currency.limits ?? [] : [];
        foreach (var entity in ConfigManager.GetConfigEntities(ConfigMatcher.CurrencyConfig))
        {
            amounts.TryAdd(entity.id.value, entity.currencyConfig.initialAmount);
        }

        foreach (var (id, limit) in GetInitialCurrencyLimits())
        {
            limits.TryAdd(id, limit);
        }

        player.ReplaceCurrency(amounts, limits);
    }

    private static void AddDailyLevelGoals(PlayerEntity player)
    {
        var goals = player.hasDailyLevelGoals ? player.dailyLevelGoals : null;
        var vip = goals?.isVIPRewardClaimed ?? [];
        var free = goals?.isFreeRewardClaimed ?? [];
        foreach (var entity in ConfigManager.GetConfigEntities(ConfigMatcher.DailyLevelGoalConfig))
        {
            vip.TryAdd(entity.id.value, false);
            free.TryAdd(entity.id.value, false);
        }

        player.ReplaceDailyLevelGoals(goals?.wins ?? 0, vip, free);
    }

    /// <summary>Some abilities had more levels once. Who was beyond today's last one is at the last, which is no worse.</summary>
    private static void AddDroneStats(PlayerEntity player)
    {
        var stats = player.hasDroneStats ? player.droneStats.Stats ?? [] : [];
        foreach (var entity in ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig))
        {
            var upgrade = entity.droneUpgradeConfig;
            var stat = stats[upgrade.type] = stats.GetValueOrDefault(upgrade.type) ?? new DroneStat();
            stat.Level = Math.Min(stat.Level, upgrade.maxLevel);
        }

        player.ReplaceDroneStats(stats);
    }
}
