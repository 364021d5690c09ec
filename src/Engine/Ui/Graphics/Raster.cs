using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>What a stored picture shows: equal keys look alike.</summary>
internal readonly record struct RasterKey(object Content, float Width, float Height, float Scale);

/// <summary>A painted piece of the interface, stored in pixels.</summary>
internal sealed class Raster(SKImage image, float scale, int margin)
{
    public SKImage Image { get; } = image;

    /// <summary>Pixels for each unit of the painted thing.</summary>
    public float Scale { get; } = scale;

    /// <summary>Pixels between the picture's edge and the rectangle's.</summary>
    public int Margin { get; } = margin;

    public long LastUsed { get; set; }

    public bool IsDropped { get; set; }

    public long Bytes => 4L * Image.Width * Image.Height;
}
