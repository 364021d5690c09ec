using Quorvel.Engine;
using Quorvel.Shadeforge;
using Quorvel.Shadeforge.Camp;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Game.Tests.Camp;

/// <summary>What must hold in the camp after every frame, whatever the player does.</summary>
internal static class CampRules
{
    public static void Check(CampGame game)
    {
        var grid = game.Grid;
        for (var x = 0; x < grid.Size.X; x++)
        {
            for (var y = 0; y < grid.Size.Y; y++)
                CheckCell(grid, new Vector2Int(x, y));
        }

        foreach (var entity in game.Objects)
            CheckObject(game, entity);
    }

    /// <summary>In objects of the first kind of its chain: merging does not change the sum. Bubbles are worth nothing.</summary>
    public static int Worth(GameEntity entity) => entity.id.value == "bubble" ? 0 : Worth(entity.id.value);

    private static int Worth(string id)
    {
        var previous = ConfigManager.GetConfigEntities(ConfigMatcher.MergeConfig).FirstOrDefault(config => config.mergeConfig.next == id);
        return previous == null ? 1 : 3 * Worth(previous.id.value);
    }

    private static void CheckCell(EntityGrid grid, Vector2Int cell)
    {
        var isTaken = grid.Get(CampBoard.Objects, cell, out var occupant);
        if (isTaken)
        {
            Assert.True(occupant!.hasGridElement, $"{occupant} lies at {cell} and does not know it.");
            Assert.Contains(cell, grid.GetGridPositions(occupant.gridElement.position, occupant.gridElement.size));
        }

        if (grid.Get(CampBoard.Tiles, cell, out var tile))
            Assert.Equal(!isTaken && !tile.hasDeadTile && !tile.hasLockedTile, tile.isEmpty);
    }

    private static void CheckObject(CampGame game, GameEntity entity)
    {
        if (entity.hasBubbled)
        {
            Assert.False(entity.hasPrefab || entity.hasGridElement, $"{entity} is in a bubble and elsewhere.");
            Assert.Contains(entity.uniqueId.id, game.Context.GetEntityWithUniqueId(entity.bubbled.bubbleUid)!.bubble.objectUids);
        }
        else if (ConfigManager.GetConfigEntity(entity)!.hasGridObject && !MergeRules.IsMerging(entity) && !entity.hasCarried)
        {
            Assert.True(entity.IsOnBoard(), $"{entity} is nowhere.");
        }

        if (entity.hasHarvester && !entity.isDestroyed)
            CheckMinion(game, entity);
        if (entity.hasCarried)
            Assert.Equal(entity.uniqueId.id, game.Context.GetEntityWithUniqueId(entity.carried.carrierUid)!.carrying.carriedUid);
        if (entity.hasAssignedHarvester && !entity.assignedHarvester.isAuto)
            Assert.Same(entity, entity.assignedHarvester.harvester.harvestTarget.harvestable);
        if (entity.hasBubble)
            Assert.All(entity.bubble.objectUids, uid => Assert.Equal(entity.uniqueId.id, game.Context.GetEntityWithUniqueId(uid)!.bubbled.bubbleUid));
    }

    /// <summary>It does one thing at a time, and if it does none, it is free.</summary>
    private static void CheckMinion(CampGame game, GameEntity minion)
    {
        bool[] jobs = [minion.isAvailable, minion.hasHarvestTarget, minion.hasCarrying, minion.hasGoToHome, minion.hasSleeping];
        var isPaid = game.Contexts.action.GetGroup(ActionMatcher.ActionInfo).Any(action => action.actionInfo.info.carrier == minion);
        Assert.True(jobs.Count(job => job) == (isPaid ? 0 : 1), $"{minion} is idle and busy, or neither.");
        if (minion.hasSleeping)
            Assert.Contains(minion.uniqueId.id, game.Context.GetEntityWithUniqueId(minion.sleeping.homeUid)!.home.queue);
    }
}
