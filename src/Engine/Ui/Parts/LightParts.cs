/*
 * Paints round lights and soft grounds for the interface: a shade behind popups, a glow, a lamp, a
 * stage and a fade for a list's end. Each Paint works in a rectangle from (0, 0) to its width and
 * height, y pointing down, and layers its shapes by the order of its calls, later ones covering
 * earlier ones. The gradients are static and shared, while brushes, shaders and paths live for one
 * Paint.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Darkens what lies behind a popup.</summary>
public sealed record DarkGroundPart : Part
{
    private static readonly Gradient Shade = new("#241d66b8, #120e3cdb .6, #0a0726ed");

    public override float Bleed => 0f;

    public override float Detail => .125f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        // The radius follows the height alone: at 1600 by 900 the centre is (800, 405) and the
        // radius 675, so the left and right edges lie beyond the last stop.
        using var shader = Shade.Around(width / 2f, height * .45f, .75f * height);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(0f, 0f, width, height, paint);
    }
}

/// <summary>A soft round light.</summary>
public sealed record GlowPart(Gradient Light) : Part
{
    public static readonly GlowPart White = new(new Gradient("#ffffffb0, #ffffff60 .45, #ffffff00"));
    public static readonly GlowPart Warm = new(new Gradient("#ffdc6ca0, #ffb73348 .45, #ffb73300"));
    public static readonly GlowPart Cool = new(new Gradient("#9a98e090, #9a98e040 .5, #9a98e000"));

    public override float Bleed => 0f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Glow(width / 2f, height / 2f, width / 2f, height / 2f, Light);
    }
}

/// <summary>A round lamp with its glow.</summary>
public sealed record LampPart : Part
{
    private static readonly Gradient Glass = new("#ffffff, #fff7cc .25, #ffb733 .75, #dd7a1e");
    private static readonly Gradient Shine = new("#ffdc6ce0, #ffdc6c50 .5, #ffdc6c00");

    /// <summary>
    /// The glow ends 2.7 radii from the centre, 1.7 outside the rectangle: at a width of 56 that is
    /// 28 * 1.7 = 47.6, just within this.
    /// </summary>
    public override float Bleed => 48f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        var radius = width / 2f;
        using var brush = new Brush(canvas);
        brush.Glow(radius, radius, radius * 2.7f, radius * 2.7f, Shine);
        brush.Disc(radius, radius, radius + (radius * .27f), Theme.Ink);
        // The bright spot sits up and to the left, .56 radii off the centre. The farthest rim is
        // thus 1.56 radii away, so 1.64 spans the whole glass.
        using var shader = Glass.Around(radius * .68f, radius * .54f, radius * 1.64f);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawCircle(radius, radius, radius, paint);
    }
}

/// <summary>A round piece of living ground to show a thing on. The rectangle holds its upper face.</summary>
public sealed record StagePart : Part
{
    private static readonly Gradient Ground = new("#6cc59a, #358f86 .5, #216a70");
    private static readonly Gradient Earth = new("#5a3a78, #3a2358");

    public override float Bleed => 64f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        var rim = 18f * width / 304f;
        using var brush = new Brush(canvas);
        using var side = CreateSide(width, height, rim);
        brush.Line(side, 8f, Theme.Ink);
        // Covers what the ink line put inside the shape and leaves its outer part as the outline;
        // the face then hides all but the rim.
        brush.Fill(side, Earth);
        using var builder = new SKPathBuilder();
        builder.AddOval(new SKRect(0f, 0f, width, height), SKPathDirection.Clockwise);
        using var face = builder.Detach();
        brush.Fill(face, Ground);
        using var lineBuilder = new SKPathBuilder();
        lineBuilder.AddOval(new SKRect(6f, 4f, width - 6f, height - 6f), SKPathDirection.Clockwise);
        using var line = lineBuilder.Detach();
        brush.Line(line, 3f, Color.FromHex("#8fd3b0").WithAlpha(.45f));
    }

    /// <summary>
    /// One closed outline around both ovals. At 304 by 100 with a rim of 18 it runs from (0, 50)
    /// over (152, 0) to (304, 50), down to (304, 68), through (152, 118) to (0, 68), and Close
    /// draws the left wall. The caller has to dispose the path.
    /// </summary>
    private static SKPath CreateSide(float width, float height, float rim)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(0f, height / 2f);
        builder.ArcTo(new SKRect(0f, 0f, width, height), 180f, 180f, false);
        builder.LineTo(width, (height / 2f) + rim);
        builder.ArcTo(new SKRect(0f, rim, width, height + rim), 0f, 180f, false);
        builder.Close();
        return builder.Detach();
    }
}

/// <summary>Lets the end of a list sink into its well.</summary>
public sealed record FadePart : Part
{
    private static readonly Gradient Shade = new("#26206000, #262060e6 .75, #262060");

    public override float Bleed => 0f;

    public override float EndWidth(float height) => 0f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var brush = new Brush(canvas);
        brush.Box(0f, 0f, width, height, 0f, Shade);
    }
}
