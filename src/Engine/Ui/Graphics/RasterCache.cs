using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Keeps painted pieces as pictures of the exact size on the screen: drawing a frame then only copies pixels, which
/// costs a fraction of gradients and outlined text. What was not used for longest goes first.
/// </summary>
internal sealed class RasterCache
{
    private const long Budget = 160L << 20;
    private const int UnusedFrames = 1200;

    private readonly Dictionary<RasterKey, Raster> stored = [];
    private readonly List<RasterKey> dropped = [];
    private long bytes;

    public long Frame { get; private set; }

    public Raster Get(in RasterKey key, Graphic graphic)
    {
        if (!stored.TryGetValue(key, out var raster))
        {
            raster = Paint(key, graphic);
            stored.Add(key, raster);
            bytes += raster.Bytes;
        }

        return raster;
    }

    public void StartFrame(long frame)
    {
        Frame = frame;
        if (Frame % 256 == 0)
        {
            Drop(UnusedFrames);
        }
        else if (bytes > Budget && Frame % 16 == 0)
        {
            Drop(unusedFrames: 2);
        }
    }

    public void Clear() => Drop(unusedFrames: -1);

    private static Raster Paint(in RasterKey key, Graphic graphic)
    {
        var margin = (int)MathF.Ceiling(graphic.Bleed * key.Scale);
        var width = (int)MathF.Ceiling(key.Width * key.Scale) + (2 * margin);
        var height = (int)MathF.Ceiling(key.Height * key.Scale) + (2 * margin);
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(width, 1), Math.Max(height, 1), SKImageInfo.PlatformColorType, SKAlphaType.Premul))
            ?? throw new OutOfMemoryException($"No room for a picture of {width} x {height}");
        surface.Canvas.Translate(margin, margin);
        surface.Canvas.Scale(key.Scale);
        graphic.PaintContent(surface.Canvas, key.Width, key.Height);
        return new Raster(surface.Snapshot(), key.Scale, margin);
    }

    private void Drop(int unusedFrames)
    {
        foreach (var (key, raster) in stored)
        {
            if (Frame - raster.LastUsed > unusedFrames)
            {
                dropped.Add(key);
            }
        }

        foreach (var key in dropped)
        {
            var raster = stored[key];
            stored.Remove(key);
            bytes -= raster.Bytes;
            raster.IsDropped = true;
            raster.Image.Dispose();
        }

        dropped.Clear();
    }
}
