/*
 * Builds entities in the shared game context by adding components to them, and returns them to the
 * caller. Tiles and obstacles go through CreateOnGrid, which takes layout and occupancy from a
 * grid entity, so the camp or level grid must exist before anything is put on it. Things that
 * stand free of the cells go through CreateView and need just a world position. What sets one kind
 * apart, such as a flag, a drop time or projectile data, is added after the helper returns.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Puts together every game entity of the camp and the levels. An entity shows as soon as it has a prefab.</summary>
public sealed partial class EntityService
{
    /// <summary>How the cells of the camp lie in the world.</summary>
    public static readonly IsometricGridWorldPresenter CampPlane = new(256f / 100f * .5f, 45, 22.5f);

    /// <summary>Names a new object for all time. Whoever plays to compare sets names that come again.</summary>
    public Func<string> CreateUniqueId { get; set; } = static () => Guid.NewGuid().ToString();

    private static GameContext gameContext => Contexts.sharedInstance.game;

    private static float now => (float)Stage.Current.Clock.Time;

    public GameEntity CreateCampGrid(Vector2Int size)
    {
        var entity = gameContext.CreateEntity();
        entity.AddGrid(new EntityGrid(2, size, CampPlane));
        // CreateCampTile finds the grid through campGridEntity, which depends on this flag.
        entity.isCampGrid = true;
        return entity;
    }

    /// <summary>
    /// The name passed in becomes part of the id, not of the prefab: "a" gives the id
    /// "Prefabs/Tiles/a", while the prefab is the common "Prefabs/Tiles/CampTile".
    /// </summary>
    public GameEntity CreateCampTile(string prefab, Vector2Int position)
    {
        var entity = CreateOnGrid(gameContext.campGridEntity!, CampBoard.Tiles, position, "Prefabs/Tiles/" + prefab, "Prefabs/Tiles/CampTile");
        entity.isTappable = true;
        entity.isEmpty = true;
        entity.AddTile(null);
        return entity;
    }

    public GameEntity CreateLevelGrid(Vector2Int size)
    {
        var entity = gameContext.CreateEntity();
        // The presenter is made for each level because it depends on the size; the camp shares
        // CampPlane instead. Floors go on layer 0 of this grid and obstacles on layer 1.
        entity.AddGrid(new EntityGrid(2, size, new GridWorldPresenter(Vector2.Zero, size, Vector2.One, Vector2.Zero)));
        entity.isLevelGrid = true;
        return entity;
    }

    /// <param name="id">The floor's name in the tileset.</param>
    /// <param name="position">Its cell.</param>
    /// <param name="tileset">Empty for the default one.</param>
    public GameEntity CreateLevelTile(string id, Vector2Int position, string? tileset) =>
        CreateOnGrid(
            gameContext.levelGridEntity!, 0, position, LevelSkin(tileset) + "/Tiles/" + id, Constants.Level.LEVEL_PREFAB_FOLDER + "FloorBase");

    /// <summary>An obstacle that is not placed is shown but does not take up its cell.</summary>
    public GameEntity CreateLevelObstacle(string id, Vector2Int position, string? tileset, bool placeToGrid) =>
        CreateOnGrid(
            gameContext.levelGridEntity!,
            1,
            position,
            LevelSkin(tileset) + "/Obstacles/" + id,
            Constants.Level.LEVEL_PREFAB_FOLDER + "ObstacleBase",
            placeToGrid);

    public GameEntity CreateBackground(Vector2 position, Vector2 scale)
    {
        var entity = CreateView("Prefabs/Background", position);
        entity.AddBackground(scale);
        return entity;
    }

    public GameEntity CreateProjectile(string id, Vector2 position, Vector2 direction, float damage, float speed)
    {
        var entity = CreateView("Prefabs/Projectiles/" + id, position);
        entity.AddProjectile(direction, damage, speed, 0);
        return entity;
    }

    /// <summary>Points to a guard out of sight.</summary>
    public GameEntity CreateIndicator(Vector2 position, GameEntity enemy)
    {
        var entity = CreateView("Prefabs/Indicator", position);
        entity.AddIndicator(enemy);
        return entity;
    }

    public GameEntity CreateKey(Vector2 position)
    {
        var entity = CreateView("Prefabs/Key", position);
        entity.isKey = true;
        // A key gets a drop time but no id, so it cannot be looked up in ConfigManager by its
        // entity.
        entity.AddDrop(now);
        return entity;
    }

    public GameEntity CreateDropItem(Vector2 position, string id)
    {
        // Of throws for an unknown id before any entity is created, so a failed call leaves
        // nothing half made in the context.
        var entity = CreateView(ConfigManager.Of(id).prefab.name, position);
        entity.AddId(id);
        entity.AddDrop(now);
        return entity;
    }

    public GameEntity CreateAnimationFX(string id, Vector2 position) =>
        CreateView(Constants.Level.LEVEL_PREFAB_FOLDER + "AnimationFX/" + id, position);

    private static GameEntity CreateView(string prefab, Vector2 position, float rotation = 0)
    {
        var entity = gameContext.CreateEntity();
        entity.AddPrefab(prefab);
        entity.AddPosition(new Vector3(position, 0));
        entity.AddRotation(rotation);
        return entity;
    }

    private static GameEntity CreateOnGrid(GameEntity gridEntity, int layer, Vector2Int cell, string id, string prefab, bool isPlaced = true)
    {
        var grid = gridEntity.grid.grid;
        var entity = gameContext.CreateEntity();
        entity.AddId(id);
        // The grid's own presenter turns the cell into a place, so the same cell lies elsewhere in
        // the camp than in a level.
        entity.AddPosition(new Vector3(grid.Presenter.GetWorldPosition(cell), 0));
        entity.AddPrefab(prefab);
        entity.AddGridElement(gridEntity, layer, cell, Vector2Int.One);
        // The grid element is added in either case: an entity that is not placed still knows its
        // cell, but the grid does not hold it there.
        if (isPlaced)
        {
            grid.TrySet(layer, cell, Vector2Int.One, entity);
        }

        return entity;
    }

    /// <summary>
    /// Ends without a slash, so callers add "/Tiles/" or "/Obstacles/" themselves.
    /// </summary>
    private static string LevelSkin(string? tileset) => Constants.Level.LEVEL_SKIN_FOLDER + SkinOr(tileset, Constants.Level.DEFAULT_LEVEL_SKIN);

    /// <summary>
    /// Null and empty both give the usual skin; a string of blanks counts as a name.
    /// </summary>
    private static string SkinOr(string? skin, string usual) => string.IsNullOrEmpty(skin) ? usual : skin;
}
