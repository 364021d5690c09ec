using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Catches pointers in its rectangle and shows nothing.</summary>
public sealed class HitArea : Graphic
{
    public HitArea() => IsHitTarget = true;

    protected override object? Content => null;

    protected internal override void PaintContent(SKCanvas canvas, float width, float height)
    {
    }
}
