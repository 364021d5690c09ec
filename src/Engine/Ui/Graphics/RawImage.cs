using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Shows pixels that somebody else made and keeps, stretched over the rectangle.</summary>
public sealed class RawImage : Graphic
{
    public SKImage? Texture { get; set; }

    /// <summary>Nothing of it can be seen, as a list above has scrolled it away.</summary>
    public bool IsCulled
    {
        get
        {
            var own = WorldBox(Rect);
            for (var node = Node.Parent; node is not null; node = node.Parent)
            {
                if (node.Get<ClipArea>() is { Enabled: true } && !WorldBox((RectNode)node).Touches(own))
                {
                    return true;
                }
            }

            return false;
        }
    }

    protected override object? Content => Texture;

    protected override bool IsStored => false;

    protected internal override void PaintContent(SKCanvas canvas, float width, float height) =>
        canvas.DrawImage(Texture, SKRect.Create(width, height), DrawPass.Smooth);

    private static Drawing.Box WorldBox(RectNode node) =>
        new Drawing.Box(-node.Pivot * node.Size, (System.Numerics.Vector2.One - node.Pivot) * node.Size).Transform(node.WorldMatrix);
}
