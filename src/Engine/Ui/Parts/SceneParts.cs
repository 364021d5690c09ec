/*
 * Paints the pieces of a small scene: a framed night sky, a light edge for a window, a hill and a
 * sparkle. Sky and edge use the same corner radius, so they fit each other on rectangles of one
 * size. Hill and star take their shapes from fractions of the rectangle and stretch with it.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>The night sky behind something worth a look, framed in ink.</summary>
public sealed record SkyPart : Part
{
    private static readonly Gradient Night = new("#26246f, #3a3fa0 .45, #5a78d6");

    public override float Bleed => 12f;

    public override float EndWidth(float height) => Theme.Radius.Panel;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Box(0f, 4f, width, height + 4f, Theme.Radius.Panel, Theme.WellLight);
        brush.Ink(0f, 0f, width, height, Theme.Radius.Panel, 5f, 0f);
        // Comes after the ink, which would otherwise cover the sky instead of framing it.
        brush.Box(0f, 0f, width, height, Theme.Radius.Panel, Night);
    }
}

/// <summary>The light edge of a window, over all that shows in it.</summary>
public sealed record SkyEdgePart : Part
{
    public override float Bleed => 0f;

    public override float EndWidth(float height) => Theme.Radius.Panel;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.InnerLine(0f, 0f, width, height, Theme.Radius.Panel, 3f, 4f, Color.White.WithAlpha(.35f));
    }
}

/// <summary>The round top of a hill to stand on, with a soft shadow in its middle.</summary>
public sealed record HillPart : Part
{
    private static readonly Gradient Ground = new("#6cc59a, #358f86");
    private static readonly Gradient Shade = new("#123a4ab0, #123a4a60 .5, #123a4a00");

    public override float Bleed => 8f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        using var builder = new SKPathBuilder();
        // Only the top of this oval is meant to show. At 200 by 60 it spans (-24, 0) to (224,
        // 180), so the ground falls from 0 in the middle to about 37 at both sides.
        builder.AddOval(new SKRect(-.12f * width, 0f, 1.12f * width, 3f * height), SKPathDirection.Clockwise);
        using var hill = builder.Detach();
        // Cuts off the rest of the oval, which reaches down to three times the height. The bleed
        // is left in, so that the outline along the top survives.
        canvas.ClipRect(new SKRect(-Bleed, -Bleed, width + Bleed, height + Bleed));
        brush.Line(hill, 10f, Color.FromHex("#27736f"));
        // Runs over the visible height, not the oval's, so that both colours show.
        using var shader = Ground.Down(0f, height);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawPath(hill, paint);
        brush.Glow(width / 2f, height * .46f, width * .24f, height * .36f, Shade);
    }
}

/// <summary>A four-pointed sparkle.</summary>
public sealed record StarPart : Part
{
    public override float Bleed => 2f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var builder = new SKPathBuilder();
        var (x, y) = (width / 2f, height / 2f);
        builder.MoveTo(x, 0f);
        // The control points lie close to the centre and pull each side inwards. At 100 by 100 the
        // first is (56, 44), and the curve passes (65.5, 34.5) where a straight side would pass
        // (75, 25).
        builder.QuadTo(x * 1.12f, y * .88f, width, y);
        builder.QuadTo(x * 1.12f, y * 1.12f, x, height);
        builder.QuadTo(x * .88f, y * 1.12f, 0f, y);
        builder.QuadTo(x * .88f, y * .88f, x, 0f);
        builder.Close();
        using var path = builder.Detach();
        using var brush = new Brush(canvas);
        brush.Fill(path, Color.White);
    }
}
