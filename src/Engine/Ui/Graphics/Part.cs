using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// A painted piece of the interface, such as a panel or the face of a button. It is a value: equal parts of equal
/// size share one stored picture. It paints with y down and (0, 0) at the upper left of its rectangle, on any thread.
/// </summary>
public abstract record Part
{
    /// <summary>How far outlines, shadows and lights reach beyond the rectangle.</summary>
    public virtual float Bleed => 24f;

    /// <summary>
    /// Distance from the left and right edges beyond which nothing changes from side to side, so that wide pieces need
    /// little painting. Below 0: the whole width differs.
    /// </summary>
    public virtual float EndWidth(float height) => -1f;

    /// <summary>Below 1, for soft lights: painted that much smaller and then enlarged.</summary>
    public virtual float Detail => 1f;

    public abstract void Paint(SKCanvas canvas, float width, float height);
}
