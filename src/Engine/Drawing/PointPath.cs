using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>A path through points that may change in every frame.</summary>
internal sealed class PointPath : IDisposable
{
    public SKPath Path { get; } = new();

    public int Count { get; private set; }

    public Box Box { get; private set; }

    public void Set(ReadOnlySpan<Vector2> points, bool isClosed)
    {
        Count = points.Length;
        var box = points.Length == 0 ? default : new Box(points[0], points[0]);
        foreach (var point in points)
        {
            box = box.Union(new Box(point, point));
        }

        Box = box;

        // The path builder that replaces these calls makes a new object for each path, which would be one a frame.
#pragma warning disable CS0618
        Path.Rewind();
        Path.AddPoly(MemoryMarshal.Cast<Vector2, SKPoint>(points), isClosed);
#pragma warning restore CS0618
    }

    public void Dispose() => Path.Dispose();
}
