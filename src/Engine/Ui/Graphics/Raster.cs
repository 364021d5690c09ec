using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>What a stored picture shows: equal keys look alike.</summary>
internal readonly record struct RasterKey(object Content, float Width, float Height, float Scale);

/// <summary>A painted piece of the interface, stored in pixels of the screen.</summary>
internal sealed class Raster(in RasterKey key, float bleed)
{
    private readonly float width = key.Width;
    private readonly float height = key.Height;

    /// <summary>Pixels for each unit of the painted thing.</summary>
    public float Scale { get; } = key.Scale;

    /// <summary>Pixels between the picture's edge and the rectangle's.</summary>
    public int Margin { get; } = (int)MathF.Ceiling(bleed * key.Scale);

    public SKImage? Image { get; private set; }

    public long LastUsed { get; set; }

    public bool IsDropped { get; private set; }

    /// <summary>Painted from pictures that were still too small for the window.</summary>
    public bool IsCoarse { get; } = AtlasKeeper.IsWaiting;

    public long Bytes => 4L * PixelWidth * PixelHeight;

    private int PixelWidth => Math.Max(1, (int)MathF.Ceiling(width * Scale) + (2 * Margin));

    private int PixelHeight => Math.Max(1, (int)MathF.Ceiling(height * Scale) + (2 * Margin));

    /// <summary>On any thread.</summary>
    public void Paint(Graphic graphic)
    {
        using var surface = CreateSurface(PixelWidth, PixelHeight);
        var part = (graphic as Shape)?.Part;
        var end = part is null ? -1f : part.EndWidth(height);
        var narrow = (2f * end) + 2f;
        if (part is { Detail: < 1f })
        {
            PaintEnlarged(surface.Canvas, part);
        }
        else if (end >= 0f && narrow < .7f * width)
        {
            PaintStretched(surface.Canvas, part!, narrow);
        }
        else
        {
            PaintAt(surface.Canvas, Scale, Margin, Margin);
            graphic.PaintContent(surface.Canvas, width, height);
        }

        Image = surface.Snapshot();
    }

    public void Drop()
    {
        IsDropped = true;
        Image?.Dispose();
    }

    private static SKSurface CreateSurface(int width, int height) =>
        SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul))
            ?? throw new OutOfMemoryException($"No room for a picture of {width} x {height}");

    private static void PaintAt(SKCanvas canvas, float scale, float x, float y)
    {
        canvas.Translate(x, y);
        canvas.Scale(scale);
    }

    private void PaintEnlarged(SKCanvas canvas, Part part)
    {
        var (smallWidth, smallHeight) = ((int)MathF.Ceiling(PixelWidth * part.Detail), (int)MathF.Ceiling(PixelHeight * part.Detail));
        using var small = CreateSurface(smallWidth, smallHeight);

        // Whole pixels up to the edge: half a one would show as a bright seam when it is enlarged.
        small.Canvas.Scale((float)smallWidth / PixelWidth, (float)smallHeight / PixelHeight);
        PaintAt(small.Canvas, Scale, Margin, Margin);
        part.Paint(small.Canvas, width, height);
        using var image = small.Snapshot();
        canvas.DrawImage(image, SKRect.Create(PixelWidth, PixelHeight), DrawPass.Smooth);
    }

    /// <summary>Paints only the ends and one column between them, which fills the middle.</summary>
    private void PaintStretched(SKCanvas canvas, Part part, float narrow)
    {
        var narrowPixels = (int)MathF.Ceiling(narrow * Scale);
        using var ends = CreateSurface(narrowPixels + (2 * Margin), PixelHeight);
        PaintAt(ends.Canvas, Scale, Margin, Margin);
        part.Paint(ends.Canvas, narrowPixels / Scale, height);
        using var image = ends.Snapshot();
        var half = image.Width / 2;
        var right = image.Width - half;
        canvas.DrawImage(image, SKRect.Create(0, 0, half, PixelHeight), SKRect.Create(0, 0, half, PixelHeight), SKSamplingOptions.Default);
        canvas.DrawImage(
            image, SKRect.Create(half, 0, 1, PixelHeight), new SKRect(half, 0, PixelWidth - right, PixelHeight), SKSamplingOptions.Default);

        // The true right edge may lie between two pixels. Where the end then reaches into the middle, soft shadows would be dark twice.
        var shift = (width * Scale) - MathF.Ceiling(width * Scale);
        canvas.ClipRect(new SKRect(PixelWidth - right, 0, PixelWidth, PixelHeight));
        canvas.DrawImage(
            image, SKRect.Create(half, 0, right, PixelHeight), SKRect.Create(PixelWidth - right + shift, 0, right, PixelHeight), DrawPass.Smooth);
    }
}
