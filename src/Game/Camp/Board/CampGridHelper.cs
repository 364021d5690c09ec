/*
 * Tries cells outwards from the wanted one and returns the first where the whole object fits. When
 * 101 cells bring nothing, it compares tiles from the group marked Empty, which EmptyTileSystem
 * keeps up to date. It only finds a cell and reserves nothing; CampBoard.SetDown lays the object
 * there.
 */
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Finds room for objects on the board of the camp.</summary>
public static class CampGridHelper
{
    private const int SearchedCells = 101;
    private const int SearchedTiles = 100;

    /// <summary>
    /// Shared by all searches and started anew by each, so one search must end before the next
    /// begins.
    /// </summary>
    private static readonly CellQueue queue = new();

    /// <summary>Whether every cell has living, open ground and no object, and is none of the ignored ones.</summary>
    public static bool IsAllEmpty(GameEntity?[][,] layers, CellRectangle cells, IReadOnlyCollection<Vector2Int>? ignoredCells)
    {
        var bounds = new Vector2Int(layers[CampBoard.Tiles].GetLength(0), layers[CampBoard.Tiles].GetLength(1));
        foreach (var cell in cells)
        {
            // The bounds come first because the array reads behind them would throw outside the
            // board. A cell without a tile fails the pattern too, as null does not match it.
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

    /// <summary>The nearest cell where an object of the size can be put down; null when there is none.</summary>
    public static Vector2Int? GetPlaceableEmptyCell(Vector2Int position, Vector2Int size, IReadOnlyCollection<Vector2Int>? ignoredCells = null)
    {
        var context = Contexts.sharedInstance.game;
        var emptyTiles = context.GetGroup(GameMatcher.AllOf(GameMatcher.Empty, GameMatcher.Tile));
        // Each placeable cell needs a free, open tile, so without a marked one the search is
        // spared.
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
        for (var searched = 0; searched < SearchedCells; searched++)
        {
            // With no cells left to try, the search ends here and does not go on to the tile list.
            if (!queue.TryTake(out var cell))
            {
                return null;
            }

            if (IsAllEmpty(grid.grid, new CellRectangle(cell, size), ignoredCells))
            {
                return cell;
            }

            // Neighbours are queued whatever made this cell fail, so the search also passes across
            // occupied or closed ground.
            foreach (var neighbour in GridHelper.GetAdjacentCells(grid.grid[CampBoard.Objects], cell, true))
            {
                queue.TryAdd(neighbour);
            }
        }

        return GetNearestTile(grid, emptyTiles, start, size, ignoredCells);
    }

    /// <summary>For a crowded board: looks at the free tiles that are known instead of searching outwards.</summary>
    private static Vector2Int? GetNearestTile(
        EntityGrid grid, IEnumerable<GameEntity> emptyTiles, Vector2Int start, Vector2Int size, IReadOnlyCollection<Vector2Int>? ignoredCells)
    {
        Vector2Int? nearest = null;
        var shortest = int.MaxValue;
        // The result is the nearest of at most 100 tiles, in the order in which the group gives
        // them.
        foreach (var tile in emptyTiles.Take(SearchedTiles))
        {
            var cell = tile.gridElement.position;
            var (x, y) = (cell.X - start.X, cell.Y - start.Y);
            // The square is enough for comparing: 3 across and 4 down give 25.
            var distance = (x * x) + (y * y);
            // The cheap comparison spares the check of the cells. Of two equally near tiles the
            // earlier one stays.
            if (distance < shortest && IsAllEmpty(grid.grid, new CellRectangle(cell, size), ignoredCells))
            {
                (nearest, shortest) = (cell, distance);
            }
        }

        return nearest;
    }
}
