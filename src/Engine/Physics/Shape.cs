/*
 * Measures how far a point lies from a rounded box, and how far a circle travels before
 * overlapping it. Both turn their input into the box's own axes and work against the core, the box
 * without its rounding. Cast adds the circle's radius to the rounding, so that only a point has to
 * move. Right and the direction must have length 1 for the results to be world distances.
 */
using System.Numerics;

namespace Quorvel.Engine.Physics;

/// <summary>A box with round corners in the world: a plain box has no rounding, a circle nothing else.</summary>
internal readonly struct Shape(Vector2 centre, Vector2 right, Vector2 half, float rounding)
{
    public Vector2 Centre { get; } = centre;

    /// <summary>Half the size of the upright box around it.</summary>
    public Vector2 Extent { get; } = new Vector2(
        (MathF.Abs(right.X) * half.X) + (MathF.Abs(right.Y) * half.Y),
        (MathF.Abs(right.Y) * half.X) + (MathF.Abs(right.X) * half.Y)) + new Vector2(rounding);

    /// <summary>From the outline to the point; below zero inside.</summary>
    public float Distance(Vector2 point) => DistanceToCore(ToLocal(point - Centre)) - rounding;

    /// <summary>How far a circle can travel until it overlaps the shape: 0 when it does from the start, infinite when it never does.</summary>
    public float Cast(Vector2 origin, Vector2 direction, float radius)
    {
        var start = ToLocal(origin - Centre);
        var reach = rounding + radius;
        if (DistanceToCore(start) < reach)
        {
            return 0;
        }

        var step = ToLocal(direction);
        if (half == Vector2.Zero)
        {
            return ToCircle(start, step, reach);
        }

        // The core grown by reach is a wide box, a tall box and a circle at each corner; the
        // nearest entry wins. With half (1, 1), reach 0.5 and a start 5 to the left of the middle,
        // the wide box gives 3.5.
        var distance = ToBox(start, step, half + new Vector2(reach, 0));
        if (reach > 0)
        {
            distance = MathF.Min(distance, ToBox(start, step, half + new Vector2(0, reach)));
            distance = MathF.Min(distance, ToCircle(start - half, step, reach));
            distance = MathF.Min(distance, ToCircle(start + half, step, reach));
            var otherCorner = new Vector2(half.X, -half.Y);
            distance = MathF.Min(distance, ToCircle(start - otherCorner, step, reach));
            distance = MathF.Min(distance, ToCircle(start + otherCorner, step, reach));
        }

        return distance;
    }

    private Vector2 ToLocal(Vector2 offset) => new(Vector2.Dot(offset, right), (offset.Y * right.X) - (offset.X * right.Y));

    private float DistanceToCore(Vector2 local)
    {
        // With half (2, 1) the point (5, 5) gives (3, 4) and so 5; the middle gives -1, from the
        // nearest side.
        var beyond = Vector2.Abs(local) - half;
        return beyond.X > 0 && beyond.Y > 0 ? beyond.Length() : MathF.Max(beyond.X, beyond.Y);
    }

    private static float ToCircle(Vector2 start, Vector2 step, float radius)
    {
        var along = Vector2.Dot(start, step);
        // From (-5, 0) along (1, 0) with radius 2 the root is 4, so the hit is at 5 - 2 = 3. At
        // zero the path only grazes the circle, which is a miss.
        var root = (along * along) - start.LengthSquared() + (radius * radius);
        return along < 0 && root > 0 ? MathF.Max(-along - MathF.Sqrt(root), 0) : float.PositiveInfinity;
    }

    private static float ToBox(Vector2 start, Vector2 step, Vector2 half)
    {
        var (enter, leave) = (0f, float.PositiveInfinity);
        return Clip(start.X, step.X, half.X, ref enter, ref leave) && Clip(start.Y, step.Y, half.Y, ref enter, ref leave) && enter < leave
            ? enter
            : float.PositiveInfinity;
    }

    private static bool Clip(float start, float step, float half, ref float enter, ref float leave)
    {
        // Dividing by 0 could give NaN; a path parallel to these sides is between them throughout
        // or never.
        if (step == 0)
        {
            return MathF.Abs(start) < half;
        }

        var (first, second) = ((-half - start) / step, (half - start) / step);
        enter = MathF.Max(enter, MathF.Min(first, second));
        leave = MathF.Min(leave, MathF.Max(first, second));
        return true;
    }
}
