
namespace Quorvel.Shadeforge;

/// <summary>What the drone's abilities are worth at each level, and what the next level costs.</summary>
public static class DroneStatHelper
{
    public static ConfigEntity? GetDroneUpgradeConfig(string type) =>
        ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig).FirstOrDefault(config => config.droneUpgradeConfig.type == type);

    /// <summary>0 for an ability that the game data does not have.</summary>
    public static float GetStatValueWithLevel(string type, int level) =>
        (GetDroneUpgradeConfig(type)?.droneUpgradeConfig.baseValue ?? 0) + (level > 1 ? (level - 1) * GetUpgradeValueWithLevel(type, level) : 0);

    /// <summary>What one level adds; the same for each.</summary>
    public static float GetUpgradeValueWithLevel(string type, int level) =>
        GetDroneUpgradeConfig(type)?.droneUpgradeConfig is { } upgrade
            ? (upgrade.maxValue - upgrade.baseValue) / (upgrade.maxLevel - 1)
            : 0;

    /// <summary>The value at the player's level.</summary>
    public static float GetStatValue(string type) =>
        GetStatValueWithLevel(type, Contexts.sharedInstance.player.PlayerData().droneStats.Stats[type].Level);

    /// <summary>Upgrade points for reaching the level from the one below.</summary>
    public static int GetUpgradeCost(string type, int level) =>
        (GetDroneUpgradeConfig(type)?.droneUpgradeConfig.upgradeBaseCost ?? 0) * (level - 1);

    /// <summary>Whether the player has the points for one level more of anything.</summary>
    public static bool CanUpgrade(PlayerEntity player)
    {
        var points = GameServices.Wallet.GetCurrency(Constants.Currencies.UPGRADE_POINT);
        foreach (var config in ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig))
        {
            var upgrade = config.droneUpgradeConfig;
            var level = player.droneStats.Stats.TryGetValue(upgrade.type, out var stat) ? stat.Level : 1;
            if (level < upgrade.maxLevel && GetUpgradeCost(upgrade.type, level + 1) <= points)
            {
                return true;
            }
        }

        return false;
    }
}
