/*
 * Paints a plain rectangle anew on every draw, because IsStored is false and Graphic.Prepare
 * therefore looks up no stored picture for it.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Fills its rectangle with one colour.</summary>
public sealed class Fill : Graphic
{
    private readonly SKPaint ground = new();

    public Fill(Color color) => ground.Color = color.ToSkia();

    protected override object Content => this;

    protected override bool IsStored => false;

    protected internal override void PaintContent(SKCanvas canvas, float width, float height) => canvas.DrawRect(0f, 0f, width, height, ground);
}
