namespace Quorvel.Engine.Grid;

/// <summary>
/// The open list of a breadth-first search over a board: takes each cell once and gives them back in the order they came.
/// Keep one and start it anew for each search; it allocates only when the board grows.
/// </summary>
public sealed class CellQueue
{
    private Vector2Int[] cells = [];
    private int[] seen = [];
    private Vector2Int bounds;
    private int search;
    private int taken;

    /// <summary>How many cells came in since the start, taken ones included.</summary>
    public int Count { get; private set; }

    public void Start(Vector2Int boardSize)
    {
        var area = boardSize.X * boardSize.Y;
        if (seen.Length < area)
        {
            cells = new Vector2Int[area];
            seen = new int[area];
            search = 0;
        }

        bounds = boardSize;
        Count = taken = 0;
        if (++search == int.MaxValue)
        {
            Array.Clear(seen);
            search = 1;
        }
    }

    public bool Contains(Vector2Int cell) => GridHelper.IsInBounds(bounds, cell) && seen[Index(cell)] == search;

    /// <summary>False when the cell is off the board or has been in this search before.</summary>
    public bool TryAdd(Vector2Int cell)
    {
        if (!GridHelper.IsInBounds(bounds, cell) || seen[Index(cell)] == search)
        {
            return false;
        }

        seen[Index(cell)] = search;
        cells[Count++] = cell;
        return true;
    }

    public bool TryTake(out Vector2Int cell)
    {
        var any = taken < Count;
        cell = any ? cells[taken++] : default;
        return any;
    }

    private int Index(Vector2Int cell) => (cell.Y * bounds.X) + cell.X;
}
