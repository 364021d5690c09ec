using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Finds room for objects on the board of the camp.</summary>
public static class CampGridHelper
{
    private const int SearchedCells = 101;
    private const int SearchedTiles = 100;

    /// <summary>So many cells more are looked at when the first with room lies behind something tall.</summary>
    private const int SearchedForSight = 8;

    /// <summary>From this level on, plants hide what lies behind them.</summary>
    private const int LevelOfTrees = 3;

    private static readonly CellQueue queue = new();

    /// <summary>Whether every cell has living, open ground and no object, and is none of the ignored ones.</summary>
    public static bool IsAllEmpty(GameEntity?[][,] layers, CellRectangle cells, IReadOnlyCollection<Vector2Int>? ignoredCells)
    {
        var bounds = new Vector2Int(layers[CampBoard.Tiles].GetLength(0), layers[CampBoard.Tiles].GetLength(1));
        foreach (var cell in cells)
        {
            if (!GridHelper.IsInBounds(bounds, cell)
                || layers[CampBoard.Tiles][cell.X, cell.Y] is not { hasDeadTile: false, hasLockedTile: false }
                || layers[CampBoard.Objects][cell.X, cell.Y] != null
                || ignoredCells?.Contains(cell) == true)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// The nearest cell where an object of the size can be put down, if possible one where it is seen; null when there is none.
    /// </summary>
    public static Vector2Int? GetPlaceableEmptyCell(Vector2Int position, Vector2Int size, IReadOnlyCollection<Vector2Int>? ignoredCells = null)
    {
        var context = Contexts.sharedInstance.game;
        var emptyTiles = context.GetGroup(GameMatcher.AllOf(GameMatcher.Empty, GameMatcher.Tile));
        if (emptyTiles.Count == 0)
        {
            return null;
        }

        if (context.campGridEntity is not { } gridEntity)
        {
            ErrorReporting.RecordException("Missing entity", "Camp grid entity is missing!");
            return null;
        }

        var grid = gridEntity.grid.grid;
        var start = grid.ClampGridPosition(position, size);
        queue.Start(grid.Size);
        queue.TryAdd(start);
        Vector2Int? hidden = null;
        for (var (searched, end) = (0, SearchedCells); searched < end; searched++)
        {
            if (!queue.TryTake(out var cell))
            {
                return hidden;
            }

            if (IsAllEmpty(grid.grid, new CellRectangle(cell, size), ignoredCells))
            {
                if (cell == start || !IsHidden(grid.grid[CampBoard.Objects], cell, size))
                {
                    return cell;
                }

                if (hidden == null)
                {
                    (hidden, end) = (cell, Math.Min(end, searched + SearchedForSight));
                }
            }

            foreach (var neighbour in GridHelper.GetAdjacentCells(grid.grid[CampBoard.Objects], cell, true))
            {
                queue.TryAdd(neighbour);
            }
        }

        return hidden ?? GetNearestTile(grid, emptyTiles, start, size, ignoredCells);
    }

    /// <summary>Whether something tall stands in the row in front.</summary>
    private static bool IsHidden(GameEntity?[,] objects, Vector2Int cell, Vector2Int size)
    {
        for (var x = cell.X; x < cell.X + size.X && cell.Y > 0; x++)
        {
            if (objects[x, cell.Y - 1] is { } front && IsTall(front))
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsTall(GameEntity entity) =>
        (entity.hasGridElement && entity.gridElement.size != Vector2Int.One) || (entity.isHarvestable && Minions.LevelOf(entity) >= LevelOfTrees);

    /// <summary>For a crowded board: looks at the free tiles that are known instead of searching outwards.</summary>
    private static Vector2Int? GetNearestTile(
        EntityGrid grid, IEnumerable<GameEntity> emptyTiles, Vector2Int start, Vector2Int size, IReadOnlyCollection<Vector2Int>? ignoredCells)
    {
        Vector2Int? nearest = null;
        var shortest = int.MaxValue;
        foreach (var tile in emptyTiles.Take(SearchedTiles))
        {
            var cell = tile.gridElement.position;
            var (x, y) = (cell.X - start.X, cell.Y - start.Y);
            var distance = (x * x) + (y * y);
            if (distance < shortest && IsAllEmpty(grid.grid, new CellRectangle(cell, size), ignoredCells))
            {
                (nearest, shortest) = (cell, distance);
            }
        }

        return nearest;
    }
}
