using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Engine.Grid;

/// <summary>
/// A board of fixed size in layers. Each cell of a layer holds one occupant or none, an occupant may cover
/// several cells, and whoever asked is told of each cell that changes.
/// </summary>
public class QVGrid<T> where T : class
{
    public delegate void CellChangedAction(int layer, Vector2Int cell);

    /// <summary>The occupants: one array per layer, indexed [x, y]. Read it; change it through the grid only.</summary>
    public readonly T?[][,] grid;

    private readonly OrderedDictionary<string, CellChangedAction>?[][,] listenerGrid;
    private readonly OrderedDictionary<string, CellChangedAction> anyListeners = [];

    public Vector2Int Size { get; }
    public IGridWorldPresenter Presenter { get; }

    public QVGrid(int layers, Vector2Int size, IGridWorldPresenter presenter)
    {
        Size = size;
        Presenter = presenter;
        grid = new T?[layers][,];
        listenerGrid = new OrderedDictionary<string, CellChangedAction>?[layers][,];
        for (var layer = 0; layer < layers; layer++)
        {
            grid[layer] = new T?[size.X, size.Y];
            listenerGrid[layer] = new OrderedDictionary<string, CellChangedAction>?[size.X, size.Y];
        }
    }

    /// <summary>False also for a layer that does not exist and a cell off the board.</summary>
    public virtual bool Get(int layer, Vector2Int cell, [NotNullWhen(true)] out T? occupant)
    {
        occupant = LayerValidation(layer) && GridHelper.IsInBounds(Size, cell) ? grid[layer][cell.X, cell.Y] : null;
        return occupant != null;
    }

    /// <summary>True when the whole footprint lies on the board and holds nothing.</summary>
    public virtual bool IsEmpty(int layer, Vector2Int position, Vector2Int size)
    {
        if (!LayerValidation(layer) || !PositionValidation(position, size))
        {
            return false;
        }

        foreach (var cell in GetGridPositions(position, size))
        {
            if (grid[layer][cell.X, cell.Y] != null)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Lays an occupant over the footprint when all of it is free, also of the occupant itself: to move one, remove it first.
    /// Listeners hear of each cell as soon as it is written, before the next one is.
    /// </summary>
    public virtual bool TrySet(int layer, Vector2Int position, Vector2Int size, T occupant)
    {
        if (!IsEmpty(layer, position, size))
        {
            return false;
        }

        foreach (var cell in GetGridPositions(position, size))
        {
            Write(layer, cell, occupant);
        }

        return true;
    }

    /// <summary>Clears the footprint and returns what its last cell held. Every cell is announced, also one that was empty.</summary>
    public virtual T? Remove(int layer, Vector2Int position, Vector2Int size)
    {
        T? removed = null;
        if (LayerValidation(layer) && PositionValidation(position, size))
        {
            foreach (var cell in GetGridPositions(position, size))
            {
                removed = grid[layer][cell.X, cell.Y];
                Write(layer, cell, null);
            }
        }

        return removed;
    }

    /// <summary>The nearest position at which a footprint no larger than the board lies on it.</summary>
    public Vector2Int ClampGridPosition(Vector2Int position, Vector2Int size)
    {
        var over = position + size - Size;
        return new Vector2Int(
            Math.Max(position.X, 0) - Math.Max(over.X, 0),
            Math.Max(position.Y, 0) - Math.Max(over.Y, 0));
    }

    public CellRectangle GetGridPositions(Vector2Int position, Vector2Int size) => new(position, size);

    /// <summary>Returns the id that removes the listener again. Listeners may not be added or removed while one is being called.</summary>
    public string AddListener(int layer, Vector2Int cell, CellChangedAction callback) =>
        Add(listenerGrid[layer][cell.X, cell.Y] ??= [], callback);

    public void RemoveListener(int layer, Vector2Int cell, string id) => listenerGrid[layer][cell.X, cell.Y]?.Remove(id);

    /// <summary>Listens to every cell of every layer.</summary>
    public string AddAnyListener(CellChangedAction callback) => Add(anyListeners, callback);

    public void RemoveAnyListener(string id) => anyListeners.Remove(id);

    private static string Add(OrderedDictionary<string, CellChangedAction> listeners, CellChangedAction callback)
    {
        var id = Guid.NewGuid().ToString();
        listeners.Add(id, callback);
        return id;
    }

    private void Write(int layer, Vector2Int cell, T? occupant)
    {
        grid[layer][cell.X, cell.Y] = occupant;
        if (listenerGrid[layer][cell.X, cell.Y] is { } listeners)
        {
            Notify(listeners, layer, cell);
        }

        Notify(anyListeners, layer, cell);
    }

    private static void Notify(OrderedDictionary<string, CellChangedAction> listeners, int layer, Vector2Int cell)
    {
        for (var i = 0; i < listeners.Count; i++)
        {
            listeners.GetAt(i).Value(layer, cell);
        }
    }

    private bool LayerValidation(int layer) => (uint)layer < (uint)grid.Length;

    private bool PositionValidation(Vector2Int position, Vector2Int size) =>
        position.X >= 0 && position.Y >= 0 && position.X + size.X <= Size.X && position.Y + size.Y <= Size.Y;
}
