/*
 * Looks below a held or dropped minion for an object to harvest, with FindBelow serving both
 * cases. While the minion is held, the object found is only highlighted. Once it is dropped,
 * Assign compares stamina and either writes AssignedHarvester for AssignHarvesterSystem to act on,
 * or shows a text.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Marks what the minion in the player's hand would harvest, and lets it harvest that when it is dropped there.</summary>
public sealed class DragAndDropToHarvestSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private const float Reach = .1f;
    private const int MostColliders = 10;

    private readonly Group<GameEntity> marked = contexts.game.GetGroup(GameMatcher.HarvestHighlight);
    private readonly Group<GameEntity> shownMerges = contexts.game.GetGroup(GameMatcher.PossibleMerge);

    private readonly Collector<GameEntity> dragged =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Dragging).Added());

    private readonly Collector<GameEntity> dropped =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.PutDown).Added());

    private readonly List<Collider> colliders = new(MostColliders);

    public void Execute()
    {
        // Marks last one frame: they are all taken away here and set anew below where they still
        // apply.
        foreach (var entity in marked)
        {
            entity.isHarvestHighlight = false;
        }

        // A possible merge takes precedence over the mark. The collected minions are not taken out
        // meanwhile, so they are looked at once no merge is shown.
        if (shownMerges.Count == 0)
        {
            foreach (var minion in dragged.TakeAll())
            {
                // Any stamina above zero is enough for the mark; whether it covers the price is
                // checked in Assign after the drop.
                if (minion is { isEnabled: true, hasDragging: true, harvester.currentStamina: > 0 } && FindBelow(minion) is { } entity)
                {
                    entity.isHarvestHighlight = true;
                }
            }
        }

        foreach (var minion in dropped.TakeAll())
        {
            // The minion may have been picked up again or found other work since it was collected,
            // so its state is tested now.
            if (minion is { isPutDown: true, harvester.currentStamina: > 0 } && MergeRules.IsFree(minion) && FindBelow(minion) is { } entity)
            {
                Assign(minion, entity);
            }
        }
    }

    public void TearDown()
    {
        dragged.Stop();
        dropped.Stop();
    }

    private static void Assign(GameEntity minion, GameEntity entity)
    {
        // Stamina equal to the price is enough: 3 pays for 3, while 2 brings up the text.
        if (minion.harvester.currentStamina < ConfigManager.Of(entity).harvestableConfig.requiredStamina)
        {
            FloatingTextManager.Instance.Create(new FloatingTextManager.FloatingTextData
            {
                text = "Not enough stamina!",
                worldPosition = minion.position.value.Flat(),
                color = Constants.UI.FLOATING_TEXT_COLOR,
            });
            return;
        }

        // False marks the harvest as ordered by the player and not chosen by the minion.
        entity.AddAssignedHarvester(minion, false);
        Minions.Confirm();
    }

    /// <summary>The front-most object below the minion that waits to be harvested.</summary>
    private GameEntity? FindBelow(GameEntity minion)
    {
        Stage.Current.Physics.CircleOverlap(minion.position.value.Flat(), Reach, CollisionLayers.All, colliders);
        // The capacity of the list is no limit, so the loop sets one: of 14 hits the last 4 would
        // not be looked at.
        for (var i = 0; i < Math.Min(colliders.Count, MostColliders); i++)
        {
            // The collider can sit deeper in the scene than the node with the link, hence the
            // search through the parents. Objects that already have a minion are passed over in
            // favour of the next hit.
            if (colliders[i].Node.GetInParents<EntityLink>()?.Entity is GameEntity { isHarvestable: true, hasAssignedHarvester: false, isDestroyed: false } entity)
            {
                return entity;
            }
        }

        return null;
    }
}
