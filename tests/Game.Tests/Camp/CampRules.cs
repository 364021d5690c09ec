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

        if (entity.hasBubble)
            Assert.All(entity.bubble.objectUids, uid => Assert.Equal(entity.uniqueId.id, game.Context.GetEntityWithUniqueId(uid)!.bubbled.bubbleUid));
    }
}
