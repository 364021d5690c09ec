using System.Numerics;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.UI;

/// <summary>A plain rectangle that catches touches everywhere but in its holes. The holes may move.</summary>
public sealed class ClickableArea : Graphic
{
    private readonly SKPaint ground = new() { Color = SKColors.White };

    public ClickableArea() => IsHitTarget = true;

    public List<Data> rectTransforms { get; } = [];

    protected override object Content => this;

    protected override bool IsStored => false;

    public override bool IsHitBy(Vector2 worldPoint) => base.IsHitBy(worldPoint) && IsRaycastLocationValid(worldPoint);

    /// <summary>False in a hole: the touch passes through to what lies below.</summary>
    public bool IsRaycastLocationValid(Vector2 worldPoint)
    {
        foreach (var (hole, isCircle) in rectTransforms)
        {
            if (isCircle ? IsInCircle(hole, worldPoint) : hole.Contains(worldPoint))
            {
                return false;
            }
        }

        return true;
    }

    protected override void PaintContent(SKCanvas canvas, float width, float height) => canvas.DrawRect(0f, 0f, width, height, ground);

    /// <summary>Round the hole's pivot, out to the rectangle's upper right corner.</summary>
    private static bool IsInCircle(RectNode hole, Vector2 worldPoint)
    {
        var center = hole.WorldMatrix.Translation;
        return Vector2.DistanceSquared(worldPoint, center) < Vector2.DistanceSquared(hole.PointAt(Corner.TopRight), center);
    }

    public readonly record struct Data(RectNode rectTransform, bool isCircle = false);
}
