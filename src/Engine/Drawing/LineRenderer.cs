/*
 * Strokes an open line through the points given to SetPoints. Width and colour go straight into
 * the paint, so the next Draw needs no rebuild. IsIn counts the stroke's width as well as the
 * points.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>A line through points seen from its node, with round corners and ends.</summary>
public sealed class LineRenderer : SceneComponent, IDrawable, IFadable
{
    private readonly SKPaint paint = new() { IsStroke = true, IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = .1f };
    private readonly PointPath path = new();
    private Color color = Color.White;

    public DrawLayer Layer { get; set; } = DrawLayer.Object;

    public int Order { get; set; }

    /// <summary>In world units.</summary>
    public float Width
    {
        // The stroke is drawn under the node's matrix, so a node scaled by 2 shows .1 as .2.
        get => paint.StrokeWidth;
        set => paint.StrokeWidth = value;
    }

    public Color Color
    {
        get => color;
        set
        {
            color = value;
            paint.Color = new SKColor(value.ToArgb());
        }
    }

    public float Alpha
    {
        get => color.A;
        // Alpha is part of the colour, so setting Color replaces it too.
        set => Color = color.WithAlpha(value);
    }

    public void SetPoints(ReadOnlySpan<Vector2> points) => path.Set(points, isClosed: false);

    public bool IsIn(in Box view)
    {
        if (path.Count < 2)
        {
            return false;
        }

        // A stroke of .1 reaches .05 beyond its points, within this margin. Added before the
        // transform, the margin scales with the node as the stroke does.
        var margin = new Vector2(Width);
        return new Box(path.Box.Min - margin, path.Box.Max + margin).Transform(Node.WorldMatrix).Touches(view);
    }

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        canvas.SetMatrix((Node.WorldMatrix * toPixels).ToSkia());
        canvas.DrawPath(path.Path, paint);
    }

    protected internal override void OnReset() => SetPoints([]);

    protected override void OnDestroy()
    {
        path.Dispose();
        paint.Dispose();
    }
}
