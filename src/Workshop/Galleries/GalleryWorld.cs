/*
 * Builds the stage for the camp and level galleries: fresh contexts, services and camera, and a
 * component that runs a few systems at each early step. Create must come first, as the other
 * methods work on the shared contexts and services that it replaces. AddCamp or AddBoard then lays
 * the grid and tiles, and only after that can Add, TileAt and Grid be used for camp cells. Callers
 * set states on the entities they get back, and the systems act on them when the stage steps.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A small world for pictures of the gallery: views without rules, input and player.</summary>
internal sealed class GalleryWorld : SceneComponent, IEarlyStepped
{
    private readonly Feature systems = new();

    private GalleryWorld(Contexts contexts)
    {
        // The feature gets the systems in this order, with the destroying of entities last, after
        // that of views.
        foreach (var system in (ISystem[])
        [
            new CameraSystems(contexts), new TapCleanUpSystem(contexts), new MoveToGridSystem(contexts), new AddViewSystem(contexts),
            new GameEventSystems(contexts), new VFXSystem(contexts), new DestroyViewSystem(contexts), new DestroyEntitySystem(contexts),
        ])
        {
            systems.Add(system);
        }

        systems.Initialize();
    }

    public static GameContext Context => Contexts.sharedInstance.game;

    public static EntityGrid Grid => CampBoard.Grid!;

    /// <summary>Makes an empty world and a camera that looks at a point.</summary>
    public static GalleryWorld Create(Stage stage, Vector2 view, float zoom)
    {
        // The contexts go first: Context and the constructor below read the shared instance, so
        // anything made earlier would belong to the previous picture.
        Contexts.sharedInstance = new Contexts();
        GameServices.Instance = new GameServices();
        DataService.LoadGameDataAtOnce();
        MainCamera.Create(stage);
        var world = stage.Add("World").Add(new GalleryWorld(Contexts.sharedInstance));
        Context.cameraEntity!.SetZoom(zoom);
        // Only X and Y come from the caller; the camera keeps its default Z.
        Context.cameraEntity!.ReplaceCameraPosition(new Vector3(view, Constants.Camera.DEFAULT_POSITION.Z), false);
        return world;
    }

    /// <summary>The whole camp as a new player finds it.</summary>
    public static void AddCamp()
    {
        var map = CampTileMapLoader.Load()!;
        GameServices.Entity.CreateCampGrid(map.size);
        var needs = ConfigManager.Of("dead_tile_config").deadTileConfig;
        foreach (var cell in Cells(map.size))
        {
            // A cell without a prefab is a hole in the land and gets no tile.
            if (string.IsNullOrEmpty(map.tiles[cell.X, cell.Y].prefab))
            {
                continue;
            }

            var tile = GameServices.Entity.CreateCampTile(map.tiles[cell.X, cell.Y].prefab!, cell);
            var (dead, fog) = (map.tiles[cell.X, cell.Y].deadIndex, map.tiles[cell.X, cell.Y].fogIndex);
            if (dead > 0)
            {
                // deadIndex counts from 1, so index 1 reads requiredOrbs[0], and 0 means living
                // ground.
                tile.AddDeadTile(needs.requiredOrbs[dead - 1], needs.requiredOrbs[dead - 1]);
            }

            if (fog > 0)
            {
                tile.AddLockedTile(fog);
            }
        }

        // Needs every tile in place, because each asks for its neighbours.
        Join(map.size);
        foreach (var cell in Cells(map.size))
        {
            // Objects come in a second pass, as they take their grey state from the tile. Those
            // under fog are left out.
            if (map.objects[cell.X, cell.Y] is { } id && Grid.Get(CampBoard.Tiles, cell, out var tile) && !tile.hasLockedTile)
            {
                Add(id, cell.X, cell.Y).isDeadObject = tile.hasDeadTile;
            }
        }
    }

    /// <summary>Plain ground.</summary>
    public static void AddBoard(Vector2Int size)
    {
        GameServices.Entity.CreateCampGrid(size);
        foreach (var cell in Cells(size))
        {
            GameServices.Entity.CreateCampTile((cell.X + cell.Y) % 2 == 0 ? "ground_1" : "ground_2", cell);
        }

        Join(size);
    }

    public static GameEntity TileAt(int x, int y) =>
        Grid.Get(CampBoard.Tiles, new Vector2Int(x, y), out var tile) ? tile : throw new ArgumentException("There is no tile");

    /// <summary>
    /// Clears isNewObject so that the thing counts as already there. Call CreateCampObject directly
    /// to keep its arrival.
    /// </summary>
    public static GameEntity Add(string id, int x, int y)
    {
        var entity = GameServices.Entity.CreateCampObject(id, new Vector2Int(x, y));
        entity.isNewObject = false;
        return entity;
    }

    public void EarlyStep()
    {
        systems.Execute();
        systems.Cleanup();
    }

    private static void Join(Vector2Int size)
    {
        foreach (var cell in Cells(size))
        {
            if (Grid.Get(CampBoard.Tiles, cell, out var tile))
            {
                // The order is left, up, right, down in cell steps. The corner (0, 0) of a larger
                // board gives false, true, true, false.
                tile.tile.adjacents = [HasTile(cell, -1, 0), HasTile(cell, 0, 1), HasTile(cell, 1, 0), HasTile(cell, 0, -1)];
            }
        }
    }

    private static bool HasTile(Vector2Int cell, int x, int y) => Grid.Get(CampBoard.Tiles, new Vector2Int(cell.X + x, cell.Y + y), out _);

    private static IEnumerable<Vector2Int> Cells(Vector2Int size) =>
        from x in Enumerable.Range(0, size.X) from y in Enumerable.Range(0, size.Y) select new Vector2Int(x, y);
}
