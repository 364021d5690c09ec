using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// A painted piece of the interface, such as a panel or the face of a button. It is a value: equal parts of equal
/// size share one stored picture. It paints with y down and (0, 0) at the upper left of its rectangle.
/// </summary>
public abstract record Part
{
    /// <summary>How far outlines, shadows and lights reach beyond the rectangle.</summary>
    public virtual float Bleed => 24f;

    public abstract void Paint(SKCanvas canvas, float width, float height);
}
