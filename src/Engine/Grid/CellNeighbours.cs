using System.Collections;

namespace Quorvel.Engine.Grid;

/// <summary>
/// The cells around a cell in a given order, leaving out those off the board when a board size is given.
/// Walking it with foreach allocates nothing.
/// </summary>
public readonly struct CellNeighbours(Vector2Int centre, Vector2Int[] steps, Vector2Int? bounds = null) : IEnumerable<Vector2Int>
{
    private readonly Vector2Int centre = centre;
    private readonly Vector2Int[] steps = steps;
    private readonly Vector2Int? bounds = bounds;

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<Vector2Int> IEnumerable<Vector2Int>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(CellNeighbours cells) : IEnumerator<Vector2Int>
    {
        private int next;

        public Vector2Int Current { get; private set; }
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (next < cells.steps.Length)
            {
                Current = cells.centre + cells.steps[next++];
                if (cells.bounds is not { } size || GridHelper.IsInBounds(size, Current))
                {
                    return true;
                }
            }

            return false;
        }

        public void Reset() => next = 0;
        public readonly void Dispose() { }
    }
}
