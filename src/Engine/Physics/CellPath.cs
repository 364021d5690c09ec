using System.Numerics;

namespace Quorvel.Engine.Physics;

/// <summary>Walks through the cells that a moving circle touches, column by column away from its start.</summary>
internal ref struct CellPath
{
    private readonly Vector2 origin;
    private readonly Vector2 direction;
    private readonly float radius;
    private readonly int step;
    private int lastY = -1;

    public CellPath(Vector2 origin, Vector2 direction, float radius)
    {
        this.origin = origin;
        // Rounding must not hide what lies right at the edge of a cell.
        this.radius = radius + 0.001f;
        // Upright paths take the same way as steep ones.
        this.direction = direction.X == 0 ? direction with { X = float.Epsilon } : direction;
        step = direction.X < 0 ? -1 : 1;
        X = ColliderCells.Index(origin.X - (step * this.radius)) - step;
    }

    public int X { get; private set; }

    public int Y { get; private set; }

    /// <summary>Goes to the next cell within the distance, which may shrink on the way.</summary>
    public bool Next(float distance)
    {
        if (Y < lastY)
        {
            Y++;
            return true;
        }

        X += step;
        var (near, far) = step > 0 ? (X, X + 1) : (X + 1, X);
        var enter = MathF.Max((ColliderCells.Start(near) - (step * radius) - origin.X) / direction.X, 0);
        if (X is < 0 or >= ColliderCells.Count || enter > distance)
        {
            return false;
        }

        var leave = MathF.Min((ColliderCells.Start(far) + (step * radius) - origin.X) / direction.X, distance);
        var (first, last) = (origin.Y + (direction.Y * enter), origin.Y + (direction.Y * leave));
        Y = ColliderCells.Index(MathF.Min(first, last) - radius);
        lastY = ColliderCells.Index(MathF.Max(first, last) + radius);
        return true;
    }
}
