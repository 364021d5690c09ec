using System.Collections;

namespace Quorvel.Engine.Grid;

/// <summary>The cells of a footprint, row by row from its lowest cell. Walking it with foreach allocates nothing.</summary>
public readonly record struct CellRectangle(Vector2Int Position, Vector2Int Size) : IEnumerable<Vector2Int>
{
    public Enumerator GetEnumerator() => new(this);
    IEnumerator<Vector2Int> IEnumerable<Vector2Int>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(CellRectangle cells) : IEnumerator<Vector2Int>
    {
        private int index = -1;

        public readonly Vector2Int Current => cells.Position + new Vector2Int(index % cells.Size.X, index / cells.Size.X);
        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => cells.Size.X > 0 && ++index < cells.Size.X * cells.Size.Y;
        public void Reset() => index = -1;
        public readonly void Dispose() { }
    }
}
