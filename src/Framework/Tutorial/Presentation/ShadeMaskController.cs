using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Framework.Tutorial;

/// <summary>Darkens its parent but for its own rectangle, with a soft border around that. Presses go through it.</summary>
public sealed class ShadeMaskController : Graphic
{
    private readonly SKPaint ground = new();

    /// <summary>All around the hole; the middle line and column stretch.</summary>
    private SKImage frame = null!;
    private int radiusInPixels = -1;

    /// <summary>Of the shade.</summary>
    public SKColor color { get; init; } = new(0x0b, 0x08, 0x26, 115);

    /// <summary>How wide the border is, as a part of half the parent's height.</summary>
    public float radius { get; init; }

    /// <summary>How much of the border is soft; the rest stays light.</summary>
    public float feather { get; init; } = .001f;

    /// <summary>What the shade covers.</summary>
    public required RectNode parent { get; init; }

    protected override float Bleed => MathF.Max(parent.Width, parent.Height);

    protected override object? Content => this;

    protected override bool IsStored => false;

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        UpdateMask();
        ground.Color = color;

        // Whole units of the parent, or a fine line would show where the two meet.
        var left = ((parent.Width - width) / 2f) + Rect.Position.X;
        var top = ((parent.Height - height) / 2f) - Rect.Position.Y;
        var border = SKRect.Create(MathF.Round(left), MathF.Round(top), MathF.Max(1f, MathF.Round(width)), MathF.Max(1f, MathF.Round(height)));
        border.Inflate(radiusInPixels, radiusInPixels);
        var save = canvas.Save();
        canvas.Translate(-left, -top);
        canvas.DrawImageNinePatch(frame, SKRectI.Create(radiusInPixels, radiusInPixels, 1, 1), border, SKFilterMode.Linear);
        canvas.ClipRect(border, SKClipOperation.Difference);
        canvas.DrawRect(0f, 0f, parent.Width, parent.Height, ground);
        canvas.RestoreToCount(save);
    }

    /// <summary>Draws the border anew when the parent's height has changed.</summary>
    public void UpdateMask()
    {
        var wanted = (int)(radius * parent.Height / 2f);
        if (wanted == radiusInPixels)
        {
            return;
        }

        radiusInPixels = wanted;
        var side = (2 * wanted) + 1;
        using var bitmap = new SKBitmap(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < side; y++)
        {
            for (var x = 0; x < side; x++)
            {
                var (dx, dy) = (x - wanted, y - wanted);
                var part = MathF.Sqrt((dx * dx) + (dy * dy)) / MathF.Max(wanted, 1f);
                var way = Math.Clamp((part - 1f + feather) / feather, 0f, 1f);
                bitmap.SetPixel(x, y, color.WithAlpha((byte)(color.Alpha * way * way * (3f - (2f * way)))));
            }
        }

        frame = SKImage.FromBitmap(bitmap);
    }
}
