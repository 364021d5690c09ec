/*
 * Undoes the link between a minion and its object from whichever side is disturbed. Collectors
 * gather the drags, the destroyed or moved objects and the filled tiles. Cancel finds the other
 * half of the pair, and Reset clears the object and releases the minion. Stamina is untouched,
 * since HarvestingSystem takes it only on completion.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Ends a harvest early when the minion or its object is picked up, moved or destroyed, and every harvest when the board is
/// full. It costs no stamina.
/// </summary>
public sealed class CancelHarvestingSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private readonly Group<GameEntity> working = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.HarvestTarget));
    private readonly Group<GameEntity> emptyTiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Empty));

    private readonly Collector<GameEntity> dragged =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.Dragging).Added());

    /// <summary>
    /// Destruction counts for minions and objects alike, but a move only for harvestable objects;
    /// otherwise the mere walk of a minion could end its harvest.
    /// </summary>
    private readonly Collector<GameEntity> disturbed = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.Destroyed).Added(),
        GameMatcher.AllOf(GameMatcher.Harvestable, GameMatcher.MoveToPosition).Added());

    private readonly Collector<GameEntity> filledTiles =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Empty).Removed());

    private readonly List<GameEntity> cancelled = [];

    public void Execute()
    {
        foreach (var entity in dragged.TakeAll())
        {
            // A minion that was let go meanwhile may have got its work by that.
            if (entity.hasDragging)
            {
                Cancel(entity);
            }
        }

        foreach (var entity in disturbed.TakeAll())
        {
            Cancel(entity);
        }

        // Filled tiles only prompt the check. What decides is whether any empty tile is left:
        // filling one of three cancels nothing.
        if (filledTiles.Count > 0)
        {
            filledTiles.Clear();
            if (emptyTiles.Count == 0)
            {
                CancelAll();
            }
        }
    }

    public void TearDown()
    {
        dragged.Stop();
        disturbed.Stop();
        filledTiles.Stop();
    }

    private static void Cancel(GameEntity entity)
    {
        // A minion knows its object by HarvestTarget, and an object its minion by
        // AssignedHarvester. An entity with neither is not part of a harvest, and nothing happens.
        if (entity.hasHarvestTarget)
        {
            Reset(entity, entity.harvestTarget.harvestable);
        }
        else if (entity.hasAssignedHarvester)
        {
            Reset(entity.assignedHarvester.harvester, entity);
        }
    }

    private static void Reset(GameEntity minion, GameEntity entity)
    {
        // Harvesting is there only once the work has begun; a minion still on its way leaves just
        // the assignment to remove.
        if (entity.hasHarvesting)
        {
            entity.RemoveHarvesting();
        }

        if (entity.hasAssignedHarvester)
        {
            entity.RemoveAssignedHarvester();
        }

        // When the minion itself is gone, only the object is left to clear.
        if (minion.isEnabled)
        {
            Minions.Release(minion);
        }
    }

    private void CancelAll()
    {
        // Works on a copy, so that what Cancel changes cannot disturb the loop over the group.
        working.CopyTo(cancelled);
        for (var i = cancelled.Count - 1; i >= 0; i--)
        {
            Cancel(cancelled[i]);
            // The text appears over the minion, because the group holds the harvesters and not
            // their objects.
            HarvestTexts.ShowNoSpace(cancelled[i]);
        }

        cancelled.Clear();
    }
}
