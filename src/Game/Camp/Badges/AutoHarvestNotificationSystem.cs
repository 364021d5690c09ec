/*
 * Counts the whole group anew when a harvester becomes available or stops being so, then stores
 * the number under its badge id and announces it.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Counts the minions that are ready to work.</summary>
public sealed class AutoHarvestNotificationSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).AddedOrRemoved())
{
    private readonly Group<GameEntity> available =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available).NoneOf(GameMatcher.Destroyed));

    protected override void Execute(List<GameEntity> entities)
    {
        var ready = 0;
        foreach (var minion in available)
        {
            // Stamina of exactly 1 is enough; anything below does not count.
            if (minion.harvester.currentStamina >= 1)
            {
                ready++;
            }
        }

        // Written at 0 too, so that an old number does not stay.
        contexts.game.GetBadges()[Constants.UI.AUTO_HARVEST_BADGE_ID] = ready;
        contexts.game.AnnounceBadges();
    }
}
