/*
 * Wraps a canvas and one paint that all strokes share. Plain fills set only the colour and rely on
 * the paint being in fill style, without shader or path effect. Shade, Stroke and InnerLine change
 * those settings for one drawing and put them back, so a new stroke must do the same. Shaders and
 * effects live for one call, and Dispose releases the paint but leaves the canvas to the caller.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>The few strokes that all parts are painted with. Rectangles are given by left, top, width and height.</summary>
internal sealed class Brush(SKCanvas canvas) : IDisposable
{
    private readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };

    public SKCanvas Canvas { get; } = canvas;

    public void Box(float x, float y, float width, float height, float radius, Color color)
    {
        paint.Color = color.ToSkia();
        Canvas.DrawRoundRect(x, y, width, height, Fit(radius, width, height), Fit(radius, width, height), paint);
    }

    public void Box(float x, float y, float width, float height, float radius, Gradient gradient)
    {
        // The gradient spans exactly this box, so its first and last colours fall on the top and
        // bottom edges.
        using var shader = gradient.Down(y, y + height);
        Shade(shader, () => Canvas.DrawRoundRect(x, y, width, height, Fit(radius, width, height), Fit(radius, width, height), paint));
    }

    /// <summary>The same rectangle in ink, larger on every side and reaching further down.</summary>
    public void Ink(float x, float y, float width, float height, float radius, float around, float below) =>
        Box(x - around, y - around, width + (2f * around), height + (2f * around) + below, radius + around, Theme.Ink);

    /// <summary>A line inside the rectangle, its outer side at the given distance from the edge.</summary>
    public void InnerLine(
        float x, float y, float width, float height, float radius, float inset, float thickness, Color color, float[]? dashes = null)
    {
        // Skia centres a stroke on its path, so the path moves in by half the thickness: inset 2
        // and thickness 4 put it at 4, and the line covers 2 to 6. The corner radius shrinks by
        // the same amount to stay parallel, but not below 2.
        var middle = inset + (thickness / 2f);
        using var effect = dashes is null ? null : SKPathEffect.CreateDash(dashes, 0f);
        paint.PathEffect = effect;
        Stroke(thickness, color, () => Canvas.DrawRoundRect(
            x + middle, y + middle, width - (2f * middle), height - (2f * middle), MathF.Max(radius - middle, 2f), MathF.Max(radius - middle, 2f), paint));
        // Without this, later strokes would be dashed too, with an effect that is disposed when
        // this method ends.
        paint.PathEffect = null;
    }

    public void Disc(float x, float y, float radius, Color color)
    {
        paint.Color = color.ToSkia();
        Canvas.DrawCircle(x, y, radius, paint);
    }

    public void Disc(float x, float y, float radius, Gradient gradient)
    {
        using var shader = gradient.Down(y - radius, y + radius);
        Shade(shader, () => Canvas.DrawCircle(x, y, radius, paint));
    }

    public void Ring(float x, float y, float radius, float thickness, Color color) =>
        Stroke(thickness, color, () => Canvas.DrawCircle(x, y, radius, paint));

    /// <summary>Soft light or shade: the gradient runs from the middle outwards.</summary>
    public void Glow(float x, float y, float radiusX, float radiusY, Gradient gradient)
    {
        // The gradient is made for a circle of radius 1 at the origin; moving and scaling the
        // canvas turns it into the wanted ellipse.
        using var shader = gradient.Around(0f, 0f, 1f);
        var save = Canvas.Save();
        Canvas.Translate(x, y);
        Canvas.Scale(radiusX, radiusY);
        Shade(shader, () => Canvas.DrawCircle(0f, 0f, 1f, paint));
        // Takes back both the move and the scale, so that later strokes land in the part's own
        // coordinates.
        Canvas.RestoreToCount(save);
    }

    public void Oval(float x, float y, float radiusX, float radiusY, Color color)
    {
        paint.Color = color.ToSkia();
        Canvas.DrawOval(x, y, radiusX, radiusY, paint);
    }

    public void Fill(SKPath path, Color color)
    {
        paint.Color = color.ToSkia();
        Canvas.DrawPath(path, paint);
    }

    public void Fill(SKPath path, Gradient gradient)
    {
        // The gradient runs over the height of the path's bounds, wherever the path lies.
        using var shader = gradient.Down(path.Bounds.Top, path.Bounds.Bottom);
        Shade(shader, () => Canvas.DrawPath(path, paint));
    }

    public void Line(SKPath path, float thickness, Color color) => Stroke(thickness, color, () => Canvas.DrawPath(path, paint));

    public void Dispose() => paint.Dispose();

    /// <summary>
    /// Limits a radius to half the shorter side, so callers may pass the height to get a pill:
    /// radius 40 in a box of 100 by 40 becomes 20. Negative sizes give 0.
    /// </summary>
    private static float Fit(float radius, float width, float height) => MathF.Max(0f, MathF.Min(radius, MathF.Min(width, height) / 2f));

    private void Shade(SKShader shader, Action draw)
    {
        // Skia multiplies a shader by the alpha of the paint. Opaque black keeps a faint colour
        // from an earlier stroke from fading the gradient.
        paint.Color = SKColors.Black;
        paint.Shader = shader;
        draw();
        // A shader left in place would override the colour of the next plain stroke.
        paint.Shader = null;
    }

    private void Stroke(float thickness, Color color, Action draw)
    {
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, thickness, color.ToSkia());
        draw();
        // The fills do not set the style themselves, so it has to be back before the next one.
        paint.Style = SKPaintStyle.Fill;
    }
}
