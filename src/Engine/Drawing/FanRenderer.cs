/*
 * Fills an outline with a radial gradient centred on the node, then strokes its edge on top.
 * Changes of look, range or alpha only mark the paints as old; the next Draw rebuilds them once,
 * however many setters ran before it. The outline takes no part in that: SetOutline goes straight
 * to the path, whose count and box tell IsIn whether there is anything to show.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Colours of a fan: at its centre, at two fifths of its range, at its end, and along its edge.</summary>
public sealed record FanLook(Color Center, Color Middle, Color End, Color Edge)
{
    /// <summary>
    /// Runs parallel to Stops, so both need the same count.
    /// </summary>
    internal SKColor[] Colors { get; } = [new(Center.ToArgb()), new(Middle.ToArgb()), new(End.ToArgb())];
}

/// <summary>A shape whose colours spread from its node, such as what a guard sees.</summary>
public sealed class FanRenderer(FanLook look) : SceneComponent, IDrawable, IFadable
{
    private static readonly float[] Stops = [0f, .4f, 1f];

    private readonly SKPaint fill = new() { IsAntialias = true };
    private readonly SKPaint edge = new() { IsAntialias = true, IsStroke = true, StrokeWidth = .03f, StrokeJoin = SKStrokeJoin.Round };
    private readonly PointPath path = new();
    private FanLook look = look;
    private float range = 1f;
    private float alpha = 1f;
    private bool isLookOld = true;

    public DrawLayer Layer { get; set; } = DrawLayer.Object;

    public int Order { get; set; }

    public FanLook Look
    {
        get => look;
        set
        {
            if (look != value)
            {
                look = value;
                isLookOld = true;
            }
        }
    }

    /// <summary>How far the colours reach, in the node's units.</summary>
    public float Range
    {
        get => range;
        set
        {
            if (range != value)
            {
                range = value;
                isLookOld = true;
            }
        }
    }

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha != value)
            {
                alpha = value;
                isLookOld = true;
            }
        }
    }

    /// <summary>The whole outline, seen from the node.</summary>
    public void SetOutline(ReadOnlySpan<Vector2> points) => path.Set(points);

    /// <summary>
    /// Fewer than three points enclose no area. At an alpha of 1/512 the fill's 255 * alpha is
    /// about .498, which rounds to 0.
    /// </summary>
    public bool IsIn(in Box view) => path.Count > 2 && alpha > 1f / 512f && path.Box.Transform(Node.WorldMatrix).Touches(view);

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        if (isLookOld)
        {
            UpdateLook();
        }

        canvas.SetMatrix((Node.WorldMatrix * toPixels).ToSkia());
        path.Draw(canvas, fill);
        path.Draw(canvas, edge);
    }

    protected internal override void OnReset()
    {
        // Without points IsIn is false until a new outline is set.
        SetOutline([]);
        Alpha = 1f;
    }

    protected override void OnDestroy()
    {
        path.Dispose();
        fill.Dispose();
        edge.Dispose();
    }

    private void UpdateLook()
    {
        isLookOld = false;
        fill.Shader?.Dispose();
        // Drawn under the node's matrix, so the radius is in its units. A range of 0 still gives a
        // radius above zero; beyond the range Clamp continues the end colour.
        fill.Shader = SKShader.CreateRadialGradient(SKPoint.Empty, MathF.Max(range, .001f), look.Colors, Stops, SKShaderTileMode.Clamp);
        // This alpha multiplies that of the gradient's colours; .5 gives 127.5, rounded to 128.
        fill.Color = SKColors.White.WithAlpha((byte)MathF.Round(255f * alpha));
        edge.Color = new SKColor(look.Edge.WithAlpha(look.Edge.A * alpha).ToArgb());
    }
}
