/*
 * Carries out upgrade commands: each entity with a DroneStatUpgradeCmd names a config, whose
 * ability is paid for through the wallet, raised by one level and reported, after which the
 * command is destroyed.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Improves the drone for upgrade points. Who asks has made sure that the player can pay and that there is a next level.</summary>
public sealed class StatUpgradeSystem(Contexts contexts)
    : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.DroneStatUpgradeCmd)
{
    private const string Points = Constants.Currencies.UPGRADE_POINT;

    protected override void Execute(List<PlayerEntity> entities)
    {
        var player = contexts.player.PlayerData();
        foreach (var command in entities)
        {
            var id = command.droneStatUpgradeCmd.id;
            var type = ConfigManager.Of(id).droneUpgradeConfig.type;
            var stat = player.droneStats.Stats[type];
            // Priced per command from the current level, before it rises: with a base cost of 5,
            // going from level 3 to 4 costs 5 * 3 = 15, and a second command in the same batch
            // pays 20.
            var price = DroneStatHelper.GetUpgradeCost(type, stat.Level + 1);
            GameServices.Wallet.SpendCurrency(Points, price);
            AnalyticsUtils.SendEconSpendEvent(Points, "stat_upgrade", price, id);
            AnalyticsUtils.SendUseEvent(Points);

            stat.Level++;
            // The level was changed in place, so the same dictionary is set again to let those who
            // watch the component know.
            player.ReplaceDroneStats(player.droneStats.Stats);
            AnalyticsUtils.SendDroneUpdateEvent(type, stat.Level);
            TutorialEvents.OnDroneUpgraded.Dispatch();
            command.Destroy();
        }
    }
}
