using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Cuts off what the children show beyond the rectangle, and pointers with it.</summary>
public sealed class ClipArea : SceneComponent, IHitFilter
{
    private readonly SKRoundRect shape = new();

    public float Radius { get; set; }

    /// <summary>How far beyond each edge things still show.</summary>
    public Insets Outset { get; set; }

    public bool Accepts(Vector2 worldPoint) => ((RectNode)Node).Contains(worldPoint);

    internal void Apply(SKCanvas canvas, Vector2 size)
    {
        var area = new SKRect(-Outset.Left, -Outset.Top, size.X + Outset.Right, size.Y + Outset.Bottom);
        if (Radius <= 0f)
        {
            canvas.ClipRect(area, SKClipOperation.Intersect, antialias: true);
            return;
        }

        shape.SetRect(area, Radius, Radius);
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
    }
}
