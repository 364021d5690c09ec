using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>
/// The board of the camp, and the only way to take camp objects off it and to put them on it. An object is never on two
/// places and never on none: what finds no cell goes into a bubble.
/// </summary>
public static class CampBoard
{
    /// <summary>The layer of the ground.</summary>
    public const int Tiles = 0;

    /// <summary>The layer of the camp objects.</summary>
    public const int Objects = 1;

    private static GameContext Context => Contexts.sharedInstance.game;

    /// <summary>Null outside the camp.</summary>
    public static EntityGrid? Grid => Context.campGridEntity?.grid.grid;

    /// <summary>For code that makes sense in the camp only: reports when there is no board.</summary>
    /// <param name="grid">The board.</param>
    /// <param name="asker">Who asks, for the report of systems that ask in several places.</param>
    public static bool TryGet([NotNullWhen(true)] out EntityGrid? grid, string? asker = null)
    {
        grid = Grid;
        if (grid == null)
        {
            ErrorReporting.RecordException("Missing entity", "Camp grid entity is missing!" + (asker == null ? "" : $" ({asker})"));
        }

        return grid != null;
    }

    public static Vector2Int CellAt(this EntityGrid grid, Vector3 position) =>
        grid.Presenter.GetGridPosition(position.Flat());

    /// <summary>The cell in which the object is, or where it will be at the end of its glide.</summary>
    public static Vector2Int CellOf(this EntityGrid grid, GameEntity entity) =>
        grid.CellAt(entity.hasMoveToPosition ? entity.moveToPosition.targetWorldPosition : entity.position.value);

    /// <summary>The centre of the cell.</summary>
    public static Vector3 PositionOf(this EntityGrid grid, Vector2Int cell) => new(grid.Presenter.GetWorldPosition(cell), 0);

    /// <summary>Whether the cell has living, open ground, free or not.</summary>
    public static bool IsOpen(this EntityGrid grid, Vector2Int cell) =>
        grid.Get(Tiles, cell, out var tile) && !tile.hasDeadTile && !tile.hasLockedTile;

    /// <summary>Whether the object lies on the board, and not only remembers a place there.</summary>
    public static bool IsOnBoard(this GameEntity entity) =>
        entity.hasGridElement
        && entity.gridElement is { grid.hasGrid: true } element
        && element.grid.grid.grid.Get(element.layer, element.position, out var occupant)
        && occupant == entity;

    /// <summary>Frees the cells that the object holds. It still remembers its place, and goes on being an object of the board.</summary>
    public static void Lift(GameEntity entity)
    {
        if (!entity.hasGridElement || entity.gridElement.grid is not { hasGrid: true } gridEntity)
        {
            return;
        }

        var grid = gridEntity.grid.grid;
        var element = entity.gridElement;
        foreach (var cell in grid.GetGridPositions(element.position, element.size))
        {
            if (grid.Get(element.layer, cell, out var occupant) && occupant == entity)
            {
                grid.Remove(element.layer, cell, Vector2Int.One);
            }
        }
    }

    /// <summary>Frees the object's cells and makes it forget them, for when it is carried or put away.</summary>
    public static void TakeOff(GameEntity entity)
    {
        Lift(entity);
        if (entity.hasGridElement)
        {
            entity.RemoveGridElement();
        }
    }

    /// <summary>Moves the object to this cell, unless another is in the way; the ground does not matter.</summary>
    public static bool TryLay(GameEntity entity, Vector2Int cell)
    {
        if (!TryGet(out var grid))
        {
            return false;
        }

        var size = SizeOf(entity);
        foreach (var covered in grid.GetGridPositions(cell, size))
        {
            if (!GridHelper.IsInBounds(grid.Size, covered) || (grid.Get(Objects, covered, out var occupant) && occupant != entity))
            {
                return false;
            }
        }

        Lift(entity);
        if (!entity.hasGridElement)
        {
            entity.AddGridElement(Context.campGridEntity, Objects, cell, size);
        }

        return grid.TrySet(Objects, cell, size, entity);
    }

    /// <summary>
    /// Moves the object to the free cell nearest to this one, where it glides; into a bubble when there is none.
    /// </summary>
    /// <returns>Whether there was a cell.</returns>
    public static bool SetDown(GameEntity entity, Vector2Int near, IReadOnlyCollection<Vector2Int>? ignoredCells = null)
    {
        Lift(entity);
        if (CampGridHelper.GetPlaceableEmptyCell(near, SizeOf(entity), ignoredCells) is { } cell && TryLay(entity, cell))
        {
            Glide(entity, Grid!.PositionOf(cell));
            return true;
        }

        PutIntoBubble(entity);
        return false;
    }

    /// <summary>Starts a short move from where the object is seen now.</summary>
    public static void Glide(GameEntity entity, Vector3 target, bool checkMerge = false) =>
        entity.ReplaceMoveToPosition(entity.position.value, target, 0, checkMerge);

    /// <summary>Lets an object be seen again that was carried, asleep or in a bubble.</summary>
    public static void ShowView(GameEntity entity)
    {
        entity.isDestroyView = false;
        if (!entity.hasPrefab && !entity.hasView)
        {
            entity.AddPrefab(BaseCampObjectTemplate.Path);
        }
    }

    /// <summary>Of an object that needs a cell; one that needs none counts as one cell.</summary>
    internal static Vector2Int SizeOf(GameEntity entity)
    {
        if (entity.hasGridElement)
        {
            return entity.gridElement.size;
        }

        return ConfigManager.GetConfigEntity(entity) is { hasGridObject: true } config ? config.gridObject.size : Vector2Int.One;
    }

    private static void PutIntoBubble(GameEntity entity)
    {
        TakeOff(entity);
        if (entity.hasMoveToPosition)
        {
            entity.RemoveMoveToPosition();
        }
        // A view takes the prefab with it when it goes.
        if (!entity.hasView && entity.hasPrefab)
        {
            entity.RemovePrefab();
        }

        entity.AddToBubble(null);
    }
}
