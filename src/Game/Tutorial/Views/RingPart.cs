/*
 * Paints a see-through white oval that touches all four edges of its rectangle, so half of the
 * 7-wide stroke, 3.5, falls outside it.
 */
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Marks the spot to touch.</summary>
public sealed record RingPart : Part
{
    public override float Bleed => 8f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha(210), IsStroke = true, StrokeWidth = 7f, IsAntialias = true };
        canvas.DrawOval(width / 2f, height / 2f, width / 2f, height / 2f, paint);
    }
}
