using System.Numerics;

namespace Quorvel.Engine;

public static class VectorExtensions
{
    /// <summary>The place without its depth.</summary>
    public static Vector2 Flat(this Vector3 point) => new(point.X, point.Y);

    /// <summary>Each coordinate within its own limits.</summary>
    public static Vector2 Clamp(this Vector2 point, Vector2 min, Vector2 max) => Vector2.Clamp(point, min, max);

    public static Vector3 Clamp(this Vector3 point, Vector3 min, Vector3 max) => Vector3.Clamp(point, min, max);

    /// <summary>Where the direction points, in degrees from 0 up to, but without, 360: 0 is right, 90 up.</summary>
    public static float Bearing(this Vector2 direction)
    {
        var angle = float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
        angle = angle < 0 ? angle + 360 : angle;
        return angle < 360 ? angle : 0;
    }
}
