/*
 * Shows the part that it holds; without one the content is null, the bleed 0 and nothing is
 * painted.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Shows a <see cref="Part"/> in its rectangle.</summary>
public sealed class Shape(Part? part = null) : Graphic
{
    public Part? Part { get; set; } = part;

    protected internal override float Bleed => Part?.Bleed ?? 0f;

    protected override object? Content => Part;

    /// <summary>
    /// The returned action runs the base's restore first, then puts back the part held now.
    /// </summary>
    protected internal override Action RememberState()
    {
        var (restore, remembered) = (base.RememberState(), Part);
        return () =>
        {
            restore?.Invoke();
            Part = remembered;
        };
    }

    protected internal override void PaintContent(SKCanvas canvas, float width, float height) => Part?.Paint(canvas, width, height);
}
