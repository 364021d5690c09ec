/*
 * Keeps one native path at a time, which Set replaces, Draw paints and Dispose deletes.
 */
using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>A closed outline through points that may change in every frame.</summary>
internal sealed class PointPath : IDisposable
{
    private nint path;

    public int Count { get; private set; }

    public Box Box { get; private set; }

    public void Set(ReadOnlySpan<Vector2> points)
    {
        Count = points.Length;
        // Grows from the first point, so that nothing but the points counts.
        var box = points.Length == 0 ? default : new Box(points[0], points[0]);
        foreach (var point in points)
        {
            box = box.Union(new Box(point, point));
        }

        Box = box;
        Free();
        path = NativeSkia.CreatePath(points);
    }

    public void Draw(SKCanvas canvas, SKPaint paint)
    {
        NativeSkia.DrawPath(canvas.Handle, path, paint.Handle);
        // The call gets only the bare handle; without this the paint could be finalized during it.
        GC.KeepAlive(paint);
    }

    public void Dispose()
    {
        Free();
        Count = 0;
    }

    private void Free()
    {
        NativeSkia.DeletePath(path);
        // Keeps a later call from deleting the same path twice.
        path = 0;
    }
}
