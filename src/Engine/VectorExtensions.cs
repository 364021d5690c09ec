using System.Numerics;

namespace Quorvel.Engine;

public static class VectorExtensions
{
    /// <summary>The place without its depth.</summary>
    public static Vector2 Flat(this Vector3 point) => new(point.X, point.Y);
}
