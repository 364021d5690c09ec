using Quorvel.Engine.Drawing;
using Quorvel.Engine;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Darkens its rectangle but for a hole with a soft border. Presses go through it.</summary>
public sealed class ShadeMaskController : Graphic
{
    /// <summary>All around the hole, for each look; the middle line and column stretch.</summary>
    private static readonly Dictionary<(SKColor Color, int Radius, int Feather), SKImage> frames = [];

    private readonly SKPaint ground = new();

    /// <summary>Of the shade.</summary>
    public SKColor color { get; init; } = new(0x0b, 0x08, 0x26, 115);

    /// <summary>Of the hole's corners, in units.</summary>
    public int radius { get; init; } = 44;

    /// <summary>How wide its soft border is, in units.</summary>
    public int feather { get; init; } = 40;

    /// <summary>What stays light, in units of the rectangle and y down from its upper left corner.</summary>
    public Box Hole { get; set; }

    protected override object? Content => this;

    protected override bool IsStored => false;

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        var (corner, frame) = (radius + feather, GetFrame());
        ground.Color = color;

        // Whole units, or a fine line would show where the two meet.
        var around = SKRect.Create(
            MathF.Round(Hole.Min.X) - feather,
            MathF.Round(Hole.Min.Y) - feather,
            MathF.Max(frame.Width, MathF.Round(Hole.Max.X - Hole.Min.X) + (2 * feather)),
            MathF.Max(frame.Width, MathF.Round(Hole.Max.Y - Hole.Min.Y) + (2 * feather)));
        var save = canvas.Save();
        canvas.ClipRect(around, SKClipOperation.Difference);
        canvas.DrawRect(0f, 0f, width, height, ground);
        canvas.RestoreToCount(save);
        canvas.DrawImageNinePatch(frame, SKRectI.Create(corner, corner, 1, 1), around, SKFilterMode.Linear);
    }

    private SKImage GetFrame()
    {
        if (!frames.TryGetValue((color, radius, feather), out var frame))
        {
            frames.Add((color, radius, feather), frame = CreateFrame());
        }

        return frame;
    }

    private SKImage CreateFrame()
    {
        var corner = radius + feather;
        var side = (2 * corner) + 1;
        using var bitmap = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < side; y++)
        {
            for (var x = 0; x < side; x++)
            {
                var (dx, dy) = (Math.Abs(x - corner), Math.Abs(y - corner));
                var way = Math.Clamp((MathF.Sqrt((dx * dx) + (dy * dy)) - radius) / feather, 0f, 1f);
                bitmap.SetPixel(x, y, color.WithAlpha((byte)(color.Alpha * way * way * (3f - (2f * way)))));
            }
        }

        return SKImage.FromBitmap(bitmap);
    }
}
