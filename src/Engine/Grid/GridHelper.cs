namespace Quorvel.Engine.Grid;

/// <summary>Neighbourhoods and breadth-first searches over two-dimensional arrays indexed [x, y].</summary>
public static class GridHelper
{
    private static readonly Vector2Int[] clockwise = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];
    private static readonly Vector2Int[] sides = [new(-1, 0), new(0, -1), new(0, 1), new(1, 0)];
    private static readonly Vector2Int[] around =
        [new(-1, -1), new(-1, 0), new(-1, 1), new(0, -1), new(0, 1), new(1, -1), new(1, 0), new(1, 1)];

    [ThreadStatic] private static CellQueue? spareQueue;

    public static bool IsInBounds(Vector2Int bounds, Vector2Int cell) =>
        (uint)cell.X < (uint)bounds.X && (uint)cell.Y < (uint)bounds.Y;

    /// <summary>The four cells beside a cell, clockwise from the top, whether on the board or not.</summary>
    public static CellNeighbours GetAdjacentPositions(Vector2Int cell) => new(cell, clockwise);

    /// <summary>The neighbours that lie in the array, column by column.</summary>
    public static CellNeighbours GetAdjacentCells<T>(T[,] array, Vector2Int cell, bool diagonal) =>
        new(cell, diagonal ? around : sides, Bounds(array));

    /// <summary>
    /// Floods from the start to every cell that can be reached through neighbours whose occupants match.
    /// The condition gets the occupant of the cell reached so far and that of its neighbour.
    /// </summary>
    public static List<Vector2Int> SearchMatch<T>(T[,] array, Vector2Int start, Func<T, T, bool> condition, bool diagonal)
    {
        var result = new List<Vector2Int>();
        SearchMatch(array, start, condition, diagonal, result);
        return result;
    }

    /// <summary>The same into a list of the caller's, which is emptied first.</summary>
    public static void SearchMatch<T>(T[,] array, Vector2Int start, Func<T, T, bool> condition, bool diagonal, List<Vector2Int> result)
    {
        result.Clear();
        var queue = StartQueue(array, start);
        while (queue.TryTake(out var cell))
        {
            result.Add(cell);
            foreach (var neighbour in GetAdjacentCells(array, cell, diagonal))
            {
                if (!queue.Contains(neighbour) && condition(array[cell.X, cell.Y], array[neighbour.X, neighbour.Y]))
                {
                    queue.TryAdd(neighbour);
                }
            }
        }

        spareQueue = queue;
    }

    /// <summary>The first cell without an occupant, searched outwards from the start.</summary>
    public static Vector2Int? GetEmptyCell<T>(T?[,] array, Vector2Int start, bool diagonal) where T : class
    {
        var queue = StartQueue(array, start);
        Vector2Int? found = null;
        while (queue.TryTake(out var cell))
        {
            if (array[cell.X, cell.Y] == null)
            {
                found = cell;
                break;
            }

            foreach (var neighbour in GetAdjacentCells(array, cell, diagonal))
            {
                queue.TryAdd(neighbour);
            }
        }

        spareQueue = queue;
        return found;
    }

    /// <summary>The queue is away while in use, so a condition may start a search of its own.</summary>
    private static CellQueue StartQueue<T>(T[,] array, Vector2Int start)
    {
        var queue = spareQueue ?? new CellQueue();
        spareQueue = null;
        queue.Start(Bounds(array));
        if (!queue.TryAdd(start))
        {
            throw new ArgumentOutOfRangeException(nameof(start), start, "The search starts off the board.");
        }

        return queue;
    }

    private static Vector2Int Bounds<T>(T[,] array) => new(array.GetLength(0), array.GetLength(1));
}
