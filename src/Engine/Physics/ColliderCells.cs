using System.Numerics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine.Physics;

/// <summary>Files colliders by place, so that a query looks only at those nearby. What lies beyond the last cells is filed in them.</summary>
internal sealed class ColliderCells
{
    public const int Count = 64;
    private const float size = 2;

    private readonly List<Collider>?[,] cells = new List<Collider>?[Count, Count];

    public ReadOnlySpan<Collider> At(int x, int y) => CollectionsMarshal.AsSpan(cells[x, y]);

    public void File(Collider collider)
    {
        var range = Range(collider.Min, collider.Max);
        if (collider.Cells == range)
        {
            return;
        }

        Remove(collider);
        collider.Cells = range;
        for (var x = range.First.X; x <= range.Last.X; x++)
        {
            for (var y = range.First.Y; y <= range.Last.Y; y++)
            {
                (cells[x, y] ??= []).Add(collider);
            }
        }
    }

    public void Remove(Collider collider)
    {
        if (collider.Cells is not var (first, last))
        {
            return;
        }

        collider.Cells = null;
        for (var x = first.X; x <= last.X; x++)
        {
            for (var y = first.Y; y <= last.Y; y++)
            {
                cells[x, y]!.Remove(collider);
            }
        }
    }

    public static (Vector2Int First, Vector2Int Last) Range(Vector2 min, Vector2 max) =>
        (new Vector2Int(Index(min.X), Index(min.Y)), new Vector2Int(Index(max.X), Index(max.Y)));

    public static int Index(float place) => Math.Clamp((int)MathF.Floor(place / size) + (Count / 2), 0, Count - 1);

    /// <summary>Where a column or row begins. The first reaches back without end, and the one after the last never comes.</summary>
    public static float Start(int index) => index switch
    {
        <= 0 => float.NegativeInfinity,
        >= Count => float.PositiveInfinity,
        _ => (index - (Count / 2)) * size,
    };
}
