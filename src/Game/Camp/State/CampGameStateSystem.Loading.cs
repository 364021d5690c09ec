/*
 * Builds the camp in a fixed order: the grid, the saved objects, then tile by tile the ground with
 * what the map puts on it, and at last one entity for each locked land. Later steps read what
 * earlier ones left on the grid. Rewards take a separate path: the waiting component is read, a
 * place near the camera is chosen, and the created object is noted in droppedEntities before the
 * component is removed.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

public partial class CampGameStateSystem
{
    /// <summary>Builds the board from the map and the save. Returns the middle of the living ground.</summary>
    private Vector2 LoadCamp()
    {
        var map = CampTileMapLoader.Load()!;
        var grid = GameServices.Entity.CreateCampGrid(map.size).grid.grid;
        var land = new SavedLand(GameServices.Data.DB, playerContext.PlayerData().unlockedLands.indices);
        var savedObjects = new SavedObjects(gameContext, GameServices.Data.DB, grid).Load();
        savedObjects?.ForEach(static entity => GameServices.Entity.CreatePersistedCampObject(entity));

        var (sum, count) = (Vector2.Zero, 0);
        var lockedLands = new OrderedDictionary<int, LockedLandPositionData>();
        for (var x = 0; x < map.size.X; x++)
        {
            for (var y = 0; y < map.size.Y; y++)
            {
                var cell = new Vector2Int(x, y);
                if (!IsTileAllocated(map.tiles, cell))
                {
                    continue;
                }

                var tile = CreateTile(map, cell);
                // Restore runs first, for every tile. A map object follows only if it returns
                // false, the tile is not locked, and either no saved objects were loaded or the
                // tile is dead. So with a loaded save, living ground does not get its map object a
                // second time.
                if (!land.Restore(tile, map.tiles[x, y], IsHeldBySavedObject(grid, cell)) && !tile.hasLockedTile
                    && (savedObjects == null || tile.hasDeadTile) && map.objects[x, y] is { } id)
                {
                    CreateMapObject(grid, cell, id);
                }

                // Read after the map object was placed, since that may have filled the cell.
                tile.isEmpty = grid.IsOpen(cell) && !grid.Get(CampBoard.Objects, cell, out _);
                if (tile.hasLockedTile)
                {
                    // A fog index seen for the first time starts from a zero sum. Tiles at (2, 0)
                    // and (4, 0) add up to (6, 0) with a count of 2, which puts the land's middle
                    // at (3, 0).
                    lockedLands[tile.lockedTile.fogIndex] = lockedLands.GetValueOrDefault(tile.lockedTile.fogIndex).With(tile);
                }
                else if (!tile.hasDeadTile)
                {
                    (sum, count) = (sum + tile.position.value.Flat(), count + 1);
                }
            }
        }

        foreach (var (index, tiles) in lockedLands)
        {
            CreateLockedLand(index, tiles.totalPosition / tiles.tileAmount);
        }

        AddOfflineTime();
        return count == 0 ? Vector2.Zero : sum / count;
    }

    /// <summary>
    /// Bounds come first, so neighbours beyond the edge of the map count as missing instead of
    /// failing.
    /// </summary>
    private static bool IsTileAllocated(Tile[,] tiles, Vector2Int cell) =>
        GridHelper.IsInBounds(new Vector2Int(tiles.GetLength(0), tiles.GetLength(1)), cell) && !string.IsNullOrEmpty(tiles[cell.X, cell.Y].prefab);

    private static bool IsHeldBySavedObject(EntityGrid grid, Vector2Int cell) =>
        grid.Get(CampBoard.Objects, cell, out var occupant) && !occupant.isNewObject;

    private static GameEntity CreateTile(Map map, Vector2Int cell)
    {
        var tile = GameServices.Entity.CreateCampTile(map.tiles[cell.X, cell.Y].prefab!, cell);
        var (x, y) = (cell.X, cell.Y);
        // The order is x - 1, y + 1, x + 1, y - 1. For the cell (0, 0) the first and the last are
        // false.
        tile.tile.adjacents =
        [
            IsTileAllocated(map.tiles, new Vector2Int(x - 1, y)), IsTileAllocated(map.tiles, new Vector2Int(x, y + 1)),
            IsTileAllocated(map.tiles, new Vector2Int(x + 1, y)), IsTileAllocated(map.tiles, new Vector2Int(x, y - 1)),
        ];
        return tile;
    }

    private static void CreateMapObject(EntityGrid grid, Vector2Int cell, string id)
    {
        if (grid.Get(CampBoard.Objects, cell, out var occupant))
        {
            // The old occupant leaves the board before the new object is created on the same cell.
            CampBoard.Lift(occupant);
            occupant.isDestroyed = true;

            // A saved one is the same object, from a merge that was under way. Two of the map are a mistake of the map.
            if (occupant.isNewObject)
            {
                EngineLog.Error($"An object already exists at ({cell.X}, {cell.Y}). Overriding...");
            }
        }

        GameServices.Entity.CreateCampObject(id, cell);
    }

    private void CreateLockedLand(int index, Vector2 centre)
    {
        var entity = gameContext.CreateEntity();
        entity.AddId("LockedLand");
        entity.AddLockedLand(index);
        entity.AddPosition(new Vector3(centre, 0));
        entity.AddPrefab("Prefabs/LockedLand");
    }

    /// <summary>Hands out what a level brought: one object, with the finds of the level inside.</summary>
    private void BringRewards(Vector2 centre)
    {
        droppedEntities.Clear();
        if (!gameContext.hasCampRewards)
        {
            return;
        }

        var (reward, drops) = (gameContext.campRewards.reward, gameContext.campRewards.dropItems);
        if (!string.IsNullOrEmpty(reward) && ConfigManager.GetConfigEntity(reward) != null)
        {
            var created = CreateReward(reward, OpenGround.FindNear(BringIntoView(centre)));
            if (drops is { Count: > 0 })
            {
                created.GetObjectInside().AddCollectedDrops(drops);
            }

            droppedEntities.Add(created);
        }

        // Reached for an empty or unknown reward as well, so what was waiting is handled once and
        // does not come up again.
        gameContext.RemoveCampRewards();
    }

    /// <summary>However far the land has grown, what was won falls where the player looks, on the side where there is most ground.</summary>
    private Vector2 BringIntoView(Vector2 place)
    {
        if (gameContext.cameraEntity is not { hasCamera: true, hasPosition: true } camera)
        {
            return place;
        }

        // The place may lie at most a fifth of the half extent from the camera's middle on each
        // axis: with a half extent of 10 and the camera at 5, it is held between 3 and 7.
        var (middle, reach) = (camera.position.value.Flat(), camera.camera.comp.HalfExtent * .2f);
        return place.Clamp(middle - reach, middle + reach);
    }

    private static GameEntity CreateReward(string id, Vector2 centre)
    {
        // Until the tutorial loot has been opened, the tutorial decides the position and the given
        // centre is ignored.
        if (GameServices.Tutorial.IsTutorialLootOpened())
        {
            return GameServices.Entity.CreateCampObject(id, centre);
        }

        GameServices.Tutorial.ClearTutorialLootPositions();
        return GameServices.Entity.CreateCampObject(id, GameServices.Tutorial.GetTutorialLootPosition());
    }

    /// <summary>Sums up the tiles of a land to find the middle between them.</summary>
    private readonly record struct LockedLandPositionData(Vector2 totalPosition, int tileAmount)
    {
        /// <summary>
        /// Returns a new value, so the caller has to store it back.
        /// </summary>
        public LockedLandPositionData With(GameEntity tile) => new(totalPosition + tile.position.value.Flat(), tileAmount + 1);
    }
}
