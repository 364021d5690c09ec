using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Shows a thing of the camp in the interface as it stands in the camp: trees sway there, moles blink, chimneys smoke.</summary>
public sealed class LivePreview : Graphic
{
    private readonly SceneRenderer renderer = new();
    private string? objectId;
    private SceneNode? shown;

    /// <summary>Stands on the lower edge of its rectangle, or hangs in its middle.</summary>
    public bool IsStanding { get; set; }

    protected override float Bleed => .5f * Rect.Height;

    protected override object? Content => shown;

    protected override bool IsStored => false;

    public void SetObjectId(string? id)
    {
        if (objectId != id)
        {
            Clear();
            objectId = id;
            RebuildPreview();
        }
    }

    protected override void OnEnable() => RebuildPreview();

    protected override void OnDisable() => Clear();

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        var picture = shown!.GetInChildren<SpriteRenderer>()!;
        var ink = SpriteInk.Of(picture.Sprite!);
        var scale = MathF.Min(width / ink.Width, height / ink.Height);
        var middle = (picture.Node.WorldMatrix.Translation * 100f) + new Vector2(ink.MidX, -ink.MidY);
        var place = new Vector2(width / 2f, IsStanding ? height - (ink.Height * scale / 2f) : height / 2f);

        // From the world, y up, to the rectangle, y down.
        var toRect = Matrix3x2.CreateScale(100f) * Matrix3x2.CreateTranslation(-middle) * Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(place);
        var device = canvas.TotalMatrix;
        var toDevice = new Matrix3x2(device.ScaleX, device.SkewY, device.SkewX, device.ScaleY, device.TransX, device.TransY);
        var all = new Box(shown.WorldPosition.Flat() - new Vector2(20f), shown.WorldPosition.Flat() + new Vector2(20f));
        renderer.DrawWorld(canvas, shown, all, toRect * toDevice);
    }

    private void RebuildPreview()
    {
        if (IsLive && shown is null && !string.IsNullOrEmpty(objectId))
        {
            shown = LiveCopies.On(Stage).Take(objectId);
        }
    }

    private void Clear()
    {
        if (shown is not null)
        {
            LiveCopies.On(Stage).Release(objectId!);
            shown = null;
        }
    }
}
