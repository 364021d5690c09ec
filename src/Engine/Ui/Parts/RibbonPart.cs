/*
 * Paints a title ribbon from back to front: both ends with tail, fold and optional leaves, then
 * the band, which hides whatever of them runs in under it. PaintEnd knows only the left end, with
 * the band's edge at x = 0; Paint calls it a second time on a mirrored canvas for the right one.
 */
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A cloth band for a title. The rectangle is the band; the tails and leaves reach beyond it.</summary>
public sealed record RibbonPart(RibbonColors Colors) : Part
{
    public const float Height = 112f;

    private const float Lower = 24f;
    private const float Longer = 66f;
    private const float Notch = 26f;
    private const float Inside = 34f;

    public override float Bleed => 130f;

    /// <summary>The band's width for a title of the given width.</summary>
    public static float WidthFor(float textWidth) => MathF.Max(460f, textWidth + 150f);

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        PaintEnd(brush, height);
        canvas.Save();
        // Points are flipped first and moved after, so x becomes width - x: a tail tip at -66
        // lands 66 beyond the right edge.
        canvas.Translate(width, 0f);
        canvas.Scale(-1f, 1f);
        PaintEnd(brush, height);
        canvas.Restore();

        brush.Ink(0f, 0f, width, height, 18f, 7f, 0f);
        brush.Box(0f, 0f, width, height, 18f, Colors.Band);
        brush.InnerLine(0f, 0f, width, height, 18f, 8.5f, 3f, Color.White.WithAlpha(.35f), [16f, 12f]);
    }

    /// <summary>The left end; the band's end is at 0.</summary>
    private void PaintEnd(Brush brush, float height)
    {
        using var tailBuilder = new SKPathBuilder();
        // At a height of 112 the outer corners are (-66, 24) and (-66, 136), with the notch at
        // (-40, 80).
        tailBuilder.AddPoly(
            [new(Inside, Lower), new(-Longer, Lower), new(-Longer + Notch, Lower + (height / 2f)), new(-Longer, height + Lower), new(Inside, height + Lower)], true);
        using var tail = tailBuilder.Detach();
        brush.Line(tail, 13f, Theme.Ink);
        brush.Fill(tail, Colors.Tail);

        using var foldBuilder = new SKPathBuilder();
        // Shades the strip of tail that shows below the band, so that the cloth seems to fold
        // behind it.
        foldBuilder.AddPoly([new(0f, height), new(Inside, height), new(Inside, height + 22f)], true);
        using var fold = foldBuilder.Detach();
        brush.Fill(fold, Theme.Ink.WithAlpha(.45f));

        if (Colors.HasLeaves)
        {
            var leaves = Pictures.Get("Parts@frame_leaves");
            brush.Canvas.Save();
            brush.Canvas.Translate(-26f, 15f);
            // The negative scale makes the picture grow outwards: its x = 100 lands at -26 - 92 =
            // -118.
            brush.Canvas.Scale(-.92f, .92f);
            leaves.Draw(brush.Canvas);
            brush.Canvas.Restore();
        }
    }
}
