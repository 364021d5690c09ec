/*
 * Draws the current stage into a bitmap in memory by way of strips. The stage must be set before a
 * window is made, because the constructor resizes its display to match the bitmap.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Game.Tests;

/// <summary>A small window that is drawn as on a machine without a graphics card.</summary>
internal sealed class DrawnWindow : IDisposable
{
    private readonly FrameRenderer renderer = new();
    private readonly SKBitmap pixels;
    private readonly Strips strips;

    public DrawnWindow(int width, int height)
    {
        Stage.Current.Display.Resize(width, height);
        pixels = new SKBitmap(width, height);
        strips = new Strips(width, height, pixels.GetPixels(), pixels.RowBytes);
    }

    public void Draw()
    {
        renderer.Draw(strips.Begin(), Stage.Current);
        strips.Finish();
    }

    public void Dispose()
    {
        // The strips hold a pointer into the bitmap's pixels, so they go first.
        strips.Dispose();
        pixels.Dispose();
    }
}
