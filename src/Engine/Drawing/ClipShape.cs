using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Pictures below this node, and those added to it later, show only inside a shape, or only outside it. The innermost
/// shape counts.
/// </summary>
public sealed class ClipShape(SKPath shape, bool showsInside = true) : SceneComponent
{
    /// <summary>Seen from the node, y up.</summary>
    public SKPath Shape { get; set; } = shape;

    public bool ShowsInside { get; set; } = showsInside;

    internal void Apply(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        canvas.SetMatrix((Node.WorldMatrix * toPixels).ToSkia());
        canvas.ClipPath(Shape, ShowsInside ? SKClipOperation.Intersect : SKClipOperation.Difference, antialias: true);
    }
}
