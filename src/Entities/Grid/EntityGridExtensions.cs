using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Places entities on boards and finds free cells around them.</summary>
public static class EntityGridExtensions
{
    private static readonly Vector2Int[] sides = [new(0, 1), new(0, -1), new(1, 0), new(-1, 0)];
    private static readonly Vector2Int[] around = [.. sides, new(1, 1), new(-1, -1), new(-1, 1), new(1, -1)];

    /// <summary>False when the cells are taken or lie off the board. The entity must have a grid element.</summary>
    public static bool PlaceToGrid(this GameEntity entity, GameEntity gridEntity, int layer, Vector2Int position, Vector2Int size) =>
        gridEntity.grid.grid.TrySet(layer, position, size, entity);

    /// <summary>On the board and with the size that the entity has already.</summary>
    public static bool PlaceToGrid(this GameEntity entity, int layer, Vector2Int position) =>
        entity.PlaceToGrid(entity.gridElement.grid!, layer, position, entity.gridElement.size);

    /// <summary>On the board, the layer and with the size that the entity has already.</summary>
    public static bool PlaceToGrid(this GameEntity entity, Vector2Int position) => entity.PlaceToGrid(entity.gridElement.layer, position);

    public static EntityGrid entityGrid(this GridElementComponent element) => element.grid!.grid.grid;

    /// <summary>The cells beside a cell, and with diagonals those at its corners, whether on a board or not.</summary>
    public static CellNeighbours GetNeighbours(this Vector2Int cell, bool diagonal) => new(cell, diagonal ? around : sides);

    /// <summary>The cells around a world point that hold nothing. Cells off the board are among them.</summary>
    public static List<Vector2Int> GetEmptyNeighbourGridPositions(this GridComponent grid, int layer, Vector3 worldPosition)
    {
        var cells = new List<Vector2Int>();
        foreach (var cell in grid.grid.Presenter.GetGridPosition(worldPosition.Flat()).GetNeighbours(diagonal: true))
        {
            if (!grid.grid.Get(layer, cell, out _))
            {
                cells.Add(cell);
            }
        }

        return cells;
    }

    /// <summary>
    /// The nearest cell to a world point that holds nothing, looking at so many cells at most; the cell under the point
    /// when none is found. The footprint of the size is kept on the board.
    /// </summary>
    public static Vector2Int GetNearestGridPosition(this GridComponent grid, int layer, Vector3 worldPosition, Vector2Int size, int maxIterations)
    {
        var board = grid.grid;
        var start = board.ClampGridPosition(board.Presenter.GetGridPosition(worldPosition.Flat()), size);
        List<Vector2Int> cells = [start];
        for (var next = 0; next < Math.Min(maxIterations, cells.Count); next++)
        {
            var cell = cells[next];
            if (!board.Get(layer, cell, out _))
            {
                return cell;
            }

            var nearestFirst = cell.GetNeighbours(diagonal: false)
                .OrderBy(neighbour => Vector3.Distance(worldPosition, new Vector3(board.Presenter.GetWorldPosition(neighbour), 0)));
            foreach (var neighbour in nearestFirst)
            {
                var clamped = board.ClampGridPosition(neighbour, size);
                if (!cells.Contains(clamped))
                {
                    cells.Add(clamped);
                }
            }
        }

        return start;
    }
}
