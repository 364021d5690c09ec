using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Interface that hangs on the upper edge of a camp object's picture, whatever size that has.</summary>
public abstract class ObjectContextUI : ContextUIObject
{
    private const float DrawingUnits = 100;

    private Vector2 top;

    /// <summary>What hangs there; its lower edge comes to the upper edge of the picture.</summary>
    public required RectNode Content { get; init; }

    /// <summary>How far above the entity's own place the interface is anchored, in the world.</summary>
    protected virtual float AnchorHeight => 0;

    /// <summary>Whether it grows and shrinks with the world.</summary>
    protected virtual bool KeepsWorldSize => true;

    public override void RePosition(Vector3 viewportPoint)
    {
        base.RePosition(viewportPoint);
        var size = Stage.Camera!.Size;
        var scale = KeepsWorldSize ? Constants.Camera.CAMERA_DEFAULT_SIZE / size : 1;
        rectTransform.Scale = new Vector2(scale);
        Content.AnchoredPosition = top * (contextParent.Height / (2 * size * scale));
    }

    protected override void OnShow()
    {
        var config = ConfigManager.GetConfigEntity(gameEntity)!;
        var middle = config.hasGridObject ? CampCell.MiddleOf(config.gridObject.size.X, config.gridObject.size.Y) : Vector2.Zero;
        var height = config is { hasInfo: true, info.image: { Length: > 0 } image } ? -SpriteInk.Of(Pictures.Get(image)).Top / DrawingUnits : 1;
        top = middle + new Vector2(0, height - AnchorHeight);
    }
}
