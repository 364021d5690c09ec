using System.Numerics;
using Quorvel.Engine.Drawing;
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

    /// <summary>Y down from the upper left corner of the rectangle.</summary>
    internal Box Area => new(new Vector2(-Outset.Left, -Outset.Top), ((RectNode)Node).Size + new Vector2(Outset.Right, Outset.Bottom));

    internal void Apply(SKCanvas canvas)
    {
        var area = new SKRect(Area.Min.X, Area.Min.Y, Area.Max.X, Area.Max.Y);
        if (Radius <= 0f)
        {
            canvas.ClipRect(area, SKClipOperation.Intersect, antialias: true);
            return;
        }

        shape.SetRect(area, Radius, Radius);
        canvas.ClipRoundRect(shape, SKClipOperation.Intersect, antialias: true);
    }
}
