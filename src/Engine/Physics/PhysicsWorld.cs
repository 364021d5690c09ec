using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Engine.Physics;

/// <summary>
/// Answers which colliders lie at a point or in the way. Shapes only: nothing pushes or falls. Queries see every node where it is
/// at that moment, and allocate nothing. Touching without overlapping does not count.
/// </summary>
public sealed class PhysicsWorld
{
    private static readonly Comparison<Collider> nearestFirst = Compare;

    private readonly ColliderCells cells = new();
    private readonly List<Collider> moved = [];
    private readonly List<Collider> single = [];
    private int query;

    /// <summary>
    /// Every collider that overlaps the circle, the nearest to its centre first. Of those that cover the centre the
    /// front-most comes first, so that a click takes what the player sees.
    /// </summary>
    public void CircleOverlap(Vector2 centre, float radius, int layerMask, List<Collider> results)
    {
        Refresh();
        results.Clear();
        query++;
        var (first, last) = ColliderCells.Range(centre - new Vector2(radius), centre + new Vector2(radius));
        for (var y = first.Y; y <= last.Y; y++)
        {
            for (var x = first.X; x <= last.X; x++)
            {
                foreach (var collider in cells.At(x, y))
                {
                    if (collider.Query == query || (collider.LayerMask & layerMask) == 0)
                    {
                        continue;
                    }

                    collider.Query = query;
                    collider.QueryDistance = MathF.Max(collider.Shape.Distance(centre), 0);
                    if (collider.QueryDistance < radius)
                    {
                        results.Add(collider);
                    }
                }
            }
        }

        results.Sort(nearestFirst);
    }

    /// <summary>The first that the other overlap query would give.</summary>
    public Collider? CircleOverlap(Vector2 centre, float radius, int layerMask)
    {
        CircleOverlap(centre, radius, layerMask, single);
        return single.Count > 0 ? single[0] : null;
    }

    public bool Raycast(Vector2 origin, Vector2 direction, float distance, int layerMask, out Hit hit) =>
        CircleCast(origin, 0, direction, distance, layerMask, out hit);

    public bool Linecast(Vector2 start, Vector2 end, int layerMask, out Hit hit) =>
        CircleCast(start, 0, end - start, Vector2.Distance(start, end), layerMask, out hit);

    /// <summary>Moves a circle along a direction of any length. Without a direction nothing is hit.</summary>
    public bool CircleCast(Vector2 origin, float radius, Vector2 direction, float distance, int layerMask, out Hit hit)
    {
        Refresh();
        Collider? nearest = null;
        if (direction != Vector2.Zero)
        {
            direction = Vector2.Normalize(direction);
            distance = MathF.Min(distance, float.MaxValue);
            var path = new CellPath(origin, direction, radius);
            while (path.Next(distance))
            {
                foreach (var collider in cells.At(path.X, path.Y))
                {
                    if ((collider.LayerMask & layerMask) != 0 && collider.Shape.Cast(origin, direction, radius) is var reached
                        && (reached < distance || (reached == distance && nearest == null)))
                    {
                        (nearest, distance) = (collider, reached);
                    }
                }
            }
        }

        hit = nearest == null ? default : new Hit(nearest, origin + (direction * distance), distance);
        return nearest != null;
    }

    internal void MarkMoved(Collider collider) => moved.Add(collider);

    internal void Remove(Collider collider)
    {
        if (collider.HasMoved)
        {
            moved.Remove(collider);
        }

        cells.Remove(collider);
    }

    private void Refresh()
    {
        foreach (var collider in moved)
        {
            cells.File(collider);
            collider.HasMoved = false;
        }

        moved.Clear();
    }

    private static int Compare(Collider a, Collider b)
    {
        var order = a.QueryDistance.CompareTo(b.QueryDistance);
        if (order == 0)
        {
            order = a.Node.WorldDepth.CompareTo(b.Node.WorldDepth);
        }

        return order != 0 ? order : DrawnHeight(a).CompareTo(DrawnHeight(b));
    }

    /// <summary>Objects of several nodes are drawn as one, by the height of their root.</summary>
    private static float DrawnHeight(Collider collider)
    {
        var root = collider.Node;
        for (var node = collider.Node; node != null; node = node.Parent)
        {
            if (node.Get<IViewRoot>() != null)
            {
                root = node;
            }
        }

        return root.WorldMatrix.M32;
    }
}
