using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>A picture in pixels, without its empty border.</summary>
/// <param name="Image">May hold other pictures too.</param>
/// <param name="Source">The picture's place in the image.</param>
/// <param name="Area">What it shows of the drawing, in the drawing's units.</param>
/// <param name="Density">Pixels for each unit.</param>
internal sealed record Raster(SKImage Image, SKRect Source, SKRect Area, float Density)
{
    /// <summary>Sprites may be drawn this much larger than their pixels before anybody sees it.</summary>
    public const float Stretch = 1.1f;

    /// <summary>Nearest level: mixing levels blurs pictures that are only a little smaller than their pixels.</summary>
    private static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    /// <summary>Draws so that the whole drawing would fill the target.</summary>
    public void Draw(SKCanvas canvas, in SKRect whole, in SKRect target, SKPaint? paint)
    {
        var (x, y) = (target.Width / whole.Width, target.Height / whole.Height);
        var place = SKRect.Create(
            target.Left + ((Area.Left - whole.Left) * x), target.Top + ((Area.Top - whole.Top) * y), Area.Width * x, Area.Height * y);
        canvas.DrawImage(Image, Source, place, Sampling, paint);
    }
}
