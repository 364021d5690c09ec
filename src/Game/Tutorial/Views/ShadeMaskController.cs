using Quorvel.Engine.Drawing;
using Quorvel.Engine;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Darkens its rectangle but for a hole with a soft border. Presses go through it.</summary>
public sealed class ShadeMaskController : Graphic
{
    private const int Radius = 44;
    private const int Border = 40;
    private const int Corner = Radius + Border;
    private const int Side = (2 * Corner) + 1;

    private static readonly SKColor shade = new(0x0b, 0x08, 0x26, 115);

    /// <summary>All around the hole; its middle line and column stretch.</summary>
    private static readonly SKImage frame = CreateFrame();

    private static readonly SKPaint ground = new() { Color = shade };

    /// <summary>What stays light, in units of the rectangle and y down from its upper left corner.</summary>
    public Box Hole { get; set; }

    protected override object? Content => this;

    protected override bool IsStored => false;

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        // Whole units, or a fine line would show where the two meet.
        var around = SKRect.Create(
            MathF.Round(Hole.Min.X) - Border,
            MathF.Round(Hole.Min.Y) - Border,
            MathF.Max(Side, MathF.Round(Hole.Max.X - Hole.Min.X) + (2 * Border)),
            MathF.Max(Side, MathF.Round(Hole.Max.Y - Hole.Min.Y) + (2 * Border)));
        var save = canvas.Save();
        canvas.ClipRect(around, SKClipOperation.Difference);
        canvas.DrawRect(0f, 0f, width, height, ground);
        canvas.RestoreToCount(save);
        canvas.DrawImageNinePatch(frame, SKRectI.Create(Corner, Corner, 1, 1), around, SKFilterMode.Linear);
    }

    private static SKImage CreateFrame()
    {
        using var bitmap = new SKBitmap(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < Side; y++)
        {
            for (var x = 0; x < Side; x++)
            {
                var (dx, dy) = (Math.Abs(x - Corner), Math.Abs(y - Corner));
                var way = Math.Clamp((MathF.Sqrt((dx * dx) + (dy * dy)) - Radius) / Border, 0f, 1f);
                bitmap.SetPixel(x, y, shade.WithAlpha((byte)(shade.Alpha * way * way * (3f - (2f * way)))));
            }
        }

        return SKImage.FromBitmap(bitmap);
    }
}
