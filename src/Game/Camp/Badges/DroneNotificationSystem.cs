using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Shows when the player can pay for an improvement of the drone.</summary>
public sealed class DroneNotificationSystem(Contexts contexts)
    : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.Currency)
{
    protected override bool Filter(PlayerEntity entity) => entity.isEnabled && entity.hasDroneStats;

    protected override void Execute(List<PlayerEntity> entities)
    {
        var points = GameServices.Wallet.GetCurrency(Constants.Currencies.UPGRADE_POINT);
        var canUpgrade = false;
        foreach (var config in ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig))
        {
            var upgrade = config.droneUpgradeConfig;
            var level = entities[0].droneStats.Stats.TryGetValue(upgrade.type, out var stat) ? stat.Level : 1;
            canUpgrade |= level < upgrade.maxLevel && DroneStatHelper.GetUpgradeCost(upgrade.type, level + 1) <= points;
        }

        contexts.game.GetBadges()[Constants.UI.DRONE_BADGE_ID] = canUpgrade ? 1 : 0;
        contexts.game.AnnounceBadges();
    }
}
