using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Interface that hangs on the upper edge of a camp object's picture, whatever size that has.</summary>
public abstract class ObjectContextUI : ContextUIObject
{
    private Vector2 top;

    /// <summary>What hangs there; its lower edge comes to the upper edge of the picture.</summary>
    public required RectNode Content { get; init; }

    /// <summary>How far above the entity's own place the interface is anchored, in the world.</summary>
    protected virtual float AnchorHeight => 0;

    /// <summary>The share of the picture that it may hide, as what stands behind the object is wanted too.</summary>
    protected virtual float Overlap => 0;

    /// <summary>Whatever the player's zoom is. Otherwise it grows and shrinks with the world.</summary>
    protected virtual bool KeepsSize => false;

    public override void RePosition(Vector3 viewportPoint)
    {
        base.RePosition(viewportPoint);
        var size = Stage.Camera!.Size;
        var scale = KeepsSize ? 1f : Constants.Camera.CAMERA_DEFAULT_SIZE / size;
        rectTransform.Scale = new Vector2(scale);
        var unit = 2 * size * scale / contextParent.Height;
        Content.AnchoredPosition = top / unit;

        var half = Content.Size * unit / 2f;
        var middle = gameEntity.position.value.Flat() + top + new Vector2(0, AnchorHeight + half.Y);
        Content.Active = !LockedLandViewController.Covered.Touches(new Box(middle - half, middle + half));
    }

    /// <summary>Where it hangs at least, above the ground.</summary>
    protected virtual float LowestTop => 0;

    protected override void OnShow()
    {
        var config = ConfigManager.Of(gameEntity);
        var middle = config.hasGridObject ? CampCell.MiddleOf(config.gridObject.size.X, config.gridObject.size.Y) : Vector2.Zero;
        var height = config is { hasInfo: true, info.image: { Length: > 0 } image } ? -SpriteInk.Of(Pictures.Get(image)).Top / CampCell.DrawingUnits : 1;
        top = middle + new Vector2(0, MathF.Max(height * (1f - Overlap), LowestTop) - AnchorHeight);
    }
}
