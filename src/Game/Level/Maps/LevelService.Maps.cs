/*
 * Turns level data into a map with the drone and all guards on it. The tiles come from a drawn map
 * or are pieced together from random layouts, then one list of free cells is handed through the
 * placing steps. Each step takes the cells it uses out of that list, so the order decides who gets
 * a place: the drone, the drawn guards, then the guards placed by chance.
 */
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public sealed partial class LevelService
{
    /// <summary>In cells: guards placed by chance stand at least so far from the drone.</summary>
    private const float SafeDistance = 6;

    private readonly Dictionary<string, LevelTileMapLoader.MapData> maps = [];

    /// <summary>Puts the map of a level together and places everybody on it.</summary>
    /// <exception cref="Exception">The map is missing or damaged, or somebody stands where nobody can.</exception>
    public MapData GetLevelMap(LevelData data)
    {
        var source = string.IsNullOrEmpty(data.mapId) ? GenerateRandomMap(data.fragments) : GetMap(data.mapId);
        logger.Info("Loaded map " + data.mapId);

        // Pieced maps carry no player, so they fall back to the first free cell even when drawn
        // units are asked for.
        var drawn = data.useTiledUnits ? source.player : null;
        var free = FindFreeCells(source);
        var start = drawn?.gridPosition ?? (free.Count > 0 ? free[0] : throw new InvalidDataException($"The map '{data.mapId}' has no free cell."));
        free.Remove(start);
        var map = new MapData
        {
            size = source.size,
            grid = source.grid,
            enemies = [],
            playerData = new MapPlayerData { position = start, rotation = drawn?.rotation ?? 0 },
        };
        if (data.useTiledUnits)
        {
            PlaceDrawnGuards(map, source.enemies, free, data.mapId);
        }

        // Comes after the drawn guards, who may therefore stand closer. With the drone at (2, 2),
        // cell (6, 6) is about 5.7 away and is dropped, while (8, 2) is exactly 6 away and stays.
        free.RemoveAll(cell => Vector2.Distance(new Vector2(cell.X, cell.Y), new Vector2(start.X, start.Y)) < SafeDistance);
        PlaceGuards(map, data.enemies, free);
        return map;
    }

    private static List<Vector2Int> FindFreeCells(LevelTileMapLoader.MapData map)
    {
        var free = new List<Vector2Int>();
        // Goes column by column from the bottom, so the first entry, the fallback start, is the
        // lowest free cell of the leftmost column that has one.
        for (var x = 0; x < map.size.X; x++)
        {
            for (var y = 0; y < map.size.Y; y++)
            {
                if (string.IsNullOrEmpty(map.grid[LevelBoard.Obstacles][x, y]))
                {
                    free.Add(new Vector2Int(x, y));
                }
            }
        }

        return free;
    }

    private static void PlaceDrawnGuards(MapData map, List<LevelTileMapLoader.EnemyData> guards, List<Vector2Int> free, string mapId)
    {
        foreach (var guard in guards)
        {
            // Fails for an obstacle, a cell off the map, the drone's cell or one that an earlier
            // guard has taken.
            if (!free.Remove(guard.gridPosition))
            {
                throw new InvalidDataException($"Error! : Enemy grid position is not empty.Map id: {mapId} grid position : {guard.gridPosition}");
            }

            map.enemies.Add(new MapEnemyData { id = guard.id, position = guard.gridPosition, rotation = guard.rotation });
        }
    }

    private static void PlaceGuards(MapData map, Dictionary<string, int> guards, List<Vector2Int> free)
    {
        foreach (var (id, count) in guards)
        {
            // Stops quietly when the cells run out: 5 guards asked for with 3 cells left gives 3,
            // and later kinds get none.
            for (var i = 0; i < count && free.Count > 0; i++)
            {
                map.enemies.Add(new MapEnemyData { id = id, position = RandomUtils.RandomFromList(free, remove: true) });
            }
        }
    }

    private LevelTileMapLoader.MapData GetMap(string id)
    {
        // Callers get the same grid arrays as the cache, so writing to them would change the map
        // for the next caller too. A failed load throws before anything is stored.
        if (!maps.TryGetValue(id, out var map))
        {
            map = LevelTileMapLoader.Load(id) ?? throw new InvalidDataException("Map not found");
            maps.Add(id, map);
        }

        return map;
    }

    private LevelTileMapLoader.MapData GetRandomTileMap() =>
        GetMap(Constants.Level.LEVEL_LAYOUTS[RandomSource.Shared.Int(0, Constants.Level.LEVEL_LAYOUTS.Count)]);

    private LevelTileMapLoader.MapData GenerateRandomMap(Vector2Int pieces)
    {
        var piece = new Vector2Int(GeneralVariablesConfig.Instance.levelLayoutGridSizeX, GeneralVariablesConfig.Instance.levelLayoutGridSizeY);
        var size = new Vector2Int(piece.X * pieces.X, piece.Y * pieces.Y);
        // Pieces of 10 by 8 cells, 3 across and 2 up, make 30 by 16. The two layers are ground and
        // obstacles; guards and player of the pieces are left behind.
        var map = new LevelTileMapLoader.MapData { size = size, grid = [new string?[size.X, size.Y], new string?[size.X, size.Y]], enemies = [] };
        for (var x = 0; x < size.X; x += piece.X)
        {
            for (var y = 0; y < size.Y; y += piece.Y)
            {
                Copy(GetRandomTileMap(), piece, map, new Vector2Int(x, y));
            }
        }

        // Layouts are kept only while the map is built, so a piece drawn twice is read once. This
        // empties the cache of drawn maps as well, and GetMap reads them again when needed.
        maps.Clear();
        return map;
    }

    /// <summary>
    /// Each piece must have both layers and at least the configured size: a larger one is cut off
    /// at the top and right, a smaller one runs out of its array and throws.
    /// </summary>
    private static void Copy(LevelTileMapLoader.MapData piece, Vector2Int size, LevelTileMapLoader.MapData map, Vector2Int corner)
    {
        for (var layer = 0; layer < map.grid.Length; layer++)
        {
            for (var x = 0; x < size.X; x++)
            {
                for (var y = 0; y < size.Y; y++)
                {
                    map.grid[layer][corner.X + x, corner.Y + y] = piece.grid[layer][x, y];
                }
            }
        }
    }
}
