/*
 * Compares what the grid, the objects and the minions say about the same state and words the first
 * contradiction as a sentence. FindFault sends the cells through CheckCell, then the camp objects
 * through CheckObject, which passes those with a harvester on to CheckMinion. Bubbles and their
 * contents are checked from both ends, since either side can go stale alone. The checks themselves
 * change nothing in the game.
 */
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What must hold in the camp after every frame, whatever the player does.</summary>
public static class CampAudit
{
    /// <summary>The first thing that is wrong, or null. Outside the camp there is nothing to look at.</summary>
    public static string? FindFault(GameContext game)
    {
        if (game.campGridEntity?.grid.grid is not { } grid || !game.hasCampSession)
        {
            return null;
        }

        for (var y = 0; y < grid.Size.Y; y++)
        {
            for (var x = 0; x < grid.Size.X; x++)
            {
                if (CheckCell(grid, new Vector2Int(x, y)) is { } fault)
                {
                    return fault;
                }
            }
        }

        foreach (var entity in game.GetGroup(GameMatcher.CampObject))
        {
            if (CheckObject(game, entity) is { } fault)
            {
                return fault;
            }
        }

        return null;
    }

    private static string? CheckCell(EntityGrid grid, Vector2Int cell)
    {
        var isTaken = grid.Get(CampBoard.Objects, cell, out var occupant);
        // The grid names an occupant, and the occupant's own rectangle has to include this cell
        // too.
        if (isTaken && !(occupant!.hasGridElement && Covers(occupant.gridElement, cell)))
        {
            return $"{Name(occupant)} lies at {cell} and does not know it";
        }

        // A tile has to be marked empty exactly when nothing stands on it and it is neither dead
        // nor locked. A bare living tile without the mark is as wrong as an occupied one with it.
        // Cells without a tile are passed over.
        if (grid.Get(CampBoard.Tiles, cell, out var tile) && tile.isEmpty != (!isTaken && !tile.hasDeadTile && !tile.hasLockedTile))
        {
            return $"The ground at {cell} is wrong about being free";
        }

        return null;
    }

    private static string? CheckObject(GameContext game, GameEntity entity)
    {
        if (entity.hasBubbled)
        {
            // What is in a bubble has left the board, so a prefab or a grid element on it would
            // mean two places at once.
            if (entity.hasPrefab || entity.hasGridElement)
            {
                return $"{Name(entity)} is in a bubble and elsewhere";
            }

            if (game.GetEntityWithUniqueId(entity.bubbled.bubbleUid) is not { hasBubble: true } bubble || !bubble.bubble.objectUids.Contains(entity.uniqueId.id))
            {
                return $"{Name(entity)} is in a bubble that does not hold it";
            }
        }
        else if (NeedsCell(entity) && !entity.IsOnBoard())
        {
            return $"{Name(entity)} is nowhere";
        }

        if (entity.hasHarvester && !entity.isDestroyed && CheckMinion(game, entity) is { } fault)
        {
            return fault;
        }

        if (entity.hasCarried && game.GetEntityWithUniqueId(entity.carried.carrierUid) is not { hasCarrying: true })
        {
            return $"{Name(entity)} is carried by nobody";
        }

        // Assignments marked auto are exempt. For the others the pattern fails both when the
        // harvester is null and when it has lost its target.
        if (entity is { hasAssignedHarvester: true, assignedHarvester.isAuto: false } && entity.assignedHarvester.harvester is not { hasHarvestTarget: true })
        {
            return $"{Name(entity)} waits for a minion that does not come";
        }

        if (entity.hasBubble)
        {
            foreach (var uid in entity.bubble.objectUids)
            {
                if (game.GetEntityWithUniqueId(uid) is not { hasBubbled: true } held || held.bubbled.bubbleUid != entity.uniqueId.id)
                {
                    return $"{Name(entity)} holds {uid}, which is not in it";
                }
            }
        }

        return null;
    }

    /// <summary>It does one thing at a time, and if it does none, it is free.</summary>
    private static string? CheckMinion(GameContext game, GameEntity minion)
    {
        // Carrying while still holding a harvest target makes 2, which is a fault. While an action
        // names the minion as its carrier the sum must be 0, and even a single job is then one too
        // many.
        var jobs = Count(minion.isAvailable) + Count(minion.hasHarvestTarget) + Count(minion.hasCarrying) + Count(minion.hasGoToHome) + Count(minion.hasSleeping);
        if (jobs != (IsBeingPaid(minion) ? 0 : 1))
        {
            return $"{Name(minion)} does {jobs} things at once";
        }

        // Comparing with true makes a missing home a fault too, just like a queue without this
        // minion.
        if (minion.hasSleeping && game.GetEntityWithUniqueId(minion.sleeping.homeUid)?.home.queue.Contains(minion.uniqueId.id) != true)
        {
            return $"{Name(minion)} sleeps in a home that does not know it";
        }

        return null;
    }

    private static int Count(bool job) => job ? 1 : 0;

    /// <summary>What it picked is on its way.</summary>
    private static bool IsBeingPaid(GameEntity minion)
    {
        foreach (var action in Contexts.sharedInstance.action.GetGroup(ActionMatcher.ActionInfo))
        {
            if (action.actionInfo.info.carrier == minion)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Destroyed, carried and merging objects may be without a cell for the moment, and kinds whose
    /// config has no grid object are not asked for one.
    /// </summary>
    private static bool NeedsCell(GameEntity entity) =>
        !entity.isDestroyed && !entity.hasCarried && ConfigManager.GetConfigEntity(entity) is { hasGridObject: true } && !MergeRules.IsMerging(entity);

    /// <summary>
    /// The far edges are left out: an element at X 2 with a width of 2 covers 2 and 3, but not 4.
    /// </summary>
    private static bool Covers(GridElementComponent element, Vector2Int cell) =>
        cell.X >= element.position.X && cell.X < element.position.X + element.size.X
        && cell.Y >= element.position.Y && cell.Y < element.position.Y + element.size.Y;

    private static string Name(GameEntity entity) => entity.hasId ? $"{entity.id.value} ({entity.creationIndex})" : entity.ToString() ?? "?";
}
