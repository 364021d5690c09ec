using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Shows when the player can pay for an improvement of the drone.</summary>
public sealed class DroneNotificationSystem(Contexts contexts)
    : ReactiveSystem<PlayerEntity>(contexts.player, PlayerMatcher.Currency)
{
    protected override bool Filter(PlayerEntity entity) => entity.isEnabled && entity.hasDroneStats;

    protected override void Execute(List<PlayerEntity> entities)
    {
        contexts.game.GetBadges()[Constants.UI.DRONE_BADGE_ID] = DroneStatHelper.CanUpgrade(entities[0]) ? 1 : 0;
        contexts.game.AnnounceBadges();
    }
}
