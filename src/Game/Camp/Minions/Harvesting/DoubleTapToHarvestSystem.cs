/*
 * Looks for a minion for each double-tapped object that has none yet. The first one that is free,
 * not promised elsewhere and strong enough is written into AssignedHarvester, which
 * AssignHarvesterSystem picks up later in the frame. If no minion is free at all, a text over the
 * object gives the reason.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Calls a free minion to an object that was tapped twice.</summary>
public sealed class DoubleTapToHarvestSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(
        contexts.game,
        GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.Harvestable, GameMatcher.DoubleTapped).NoneOf(GameMatcher.AssignedHarvester))
{
    private readonly Group<GameEntity> free = contexts.game.GetGroup(Minions.Free);

    private readonly Group<GameEntity> crew = contexts.game.GetGroup(
        GameMatcher.Harvester.NoneOf(GameMatcher.Destroyed, GameMatcher.Bubbled, GameMatcher.DeadObject));

    private readonly Group<GameEntity> asleep = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Sleeping));

    private readonly Group<GameEntity> assigned = contexts.game.GetGroup(GameMatcher.AssignedHarvester);

    /// <summary>
    /// Checks again what the matcher asked for, as the entity can have changed between being
    /// collected and being handled.
    /// </summary>
    protected override bool Filter(GameEntity entity) =>
        entity is { isHarvestable: true, isDoubleTapped: true, hasAssignedHarvester: false, isDestroyed: false };

    protected override void Execute(GameEntity entity)
    {
        var isAnyFree = false;
        var price = ConfigManager.Of(entity).harvestableConfig.requiredStamina;
        foreach (var minion in free)
        {
            if (!MergeRules.IsFree(minion) || IsPromised(minion))
            {
                continue;
            }

            // Set before the stamina test, so the texts below are kept for the case that nobody is
            // free. A free but tired minion shows none.
            isAnyFree = true;
            if (minion.harvester.currentStamina < price)
            {
                continue;
            }

            // False marks this as the player's own order; AutoMinionSystem passes true. The flag
            // travels on to the harvest's actions.
            entity.AddAssignedHarvester(minion, false);
            Minions.Confirm();
            break;
        }

        if (!isAnyFree)
        {
            // The empty crew is tested first, because zero asleep out of zero would otherwise read
            // as all asleep.
            HarvestTexts.Show(entity, crew.Count == 0 ? "There is no minion yet!"
                : asleep.Count == crew.Count ? "All minions are asleep!" : "All minions are busy!");
        }
    }

    /// <summary>A minion that has chosen its work by itself sets out in the next frame only.</summary>
    private bool IsPromised(GameEntity minion)
    {
        // The promise stands only on the object until AssignHarvesterSystem gives the minion its
        // HarvestTarget, so the objects have to be searched.
        foreach (var entity in assigned)
        {
            if (entity.assignedHarvester.harvester == minion)
            {
                return true;
            }
        }

        return false;
    }
}
