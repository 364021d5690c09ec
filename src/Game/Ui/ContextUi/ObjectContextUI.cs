using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Interface that hangs on the upper edge of a camp object's picture, whatever size that has.</summary>
public abstract class ObjectContextUI : ContextUIObject
{
    private const float DrawingUnits = 100;

    /// <summary>From the lower edge to the middle of what hangs there, as a part of the view's half height.</summary>
    private const float Middle = .07f;

    /// <summary>So far from the middle of a lighthouse it hides nothing of it.</summary>
    private const float Aside = 1.1f;

    private const float LighthouseHeight = 1.7f;

    private Vector2 top;

    /// <summary>What hangs there; its lower edge comes to the upper edge of the picture.</summary>
    public required RectNode Content { get; init; }

    /// <summary>How far above the entity's own place the interface is anchored, in the world.</summary>
    protected virtual float AnchorHeight => 0;

    /// <summary>How far it shrinks with the world when the player looks from afar: 1 all the way, 0 not at all.</summary>
    protected virtual float Shrinking => 1;

    public override void RePosition(Vector3 viewportPoint)
    {
        base.RePosition(viewportPoint);
        var size = Stage.Camera!.Size;
        var scale = MathF.Pow(Constants.Camera.CAMERA_DEFAULT_SIZE / size, Shrinking);
        rectTransform.Scale = new Vector2(scale);
        Content.AnchoredPosition = (top + new Vector2(StepAside(), 0f)) * (contextParent.Height / (2 * size * scale));
        Content.Active = !LockedLandViewController.Covered.Contains(gameEntity.position.value.Flat() + top + new Vector2(0, AnchorHeight + (Middle * size)));
    }

    /// <summary>Where it hangs at least, above the ground.</summary>
    protected virtual float LowestTop => 0;

    protected override void OnShow()
    {
        var config = ConfigManager.GetConfigEntity(gameEntity)!;
        var middle = config.hasGridObject ? CampCell.MiddleOf(config.gridObject.size.X, config.gridObject.size.Y) : Vector2.Zero;
        var height = config is { hasInfo: true, info.image: { Length: > 0 } image } ? -SpriteInk.Of(Pictures.Get(image)).Top / DrawingUnits : 1;
        top = middle + new Vector2(0, MathF.Max(height, LowestTop) - AnchorHeight);
    }

    /// <summary>How far to the side it hangs so as not to hide a lighthouse behind its object.</summary>
    private float StepAside()
    {
        var place = gameEntity.position.value.Flat() + top + new Vector2(0f, AnchorHeight);
        foreach (var lighthouse in Contexts.sharedInstance.game.GetEntitiesWithId(Constants.Game.LIGHTHOUSE))
        {
            var way = place - lighthouse.position.value.Flat();
            if (MathF.Abs(way.X) < Aside && way.Y is > -Aside and < LighthouseHeight)
            {
                return way.X > 0f ? Aside - way.X : -Aside - way.X;
            }
        }

        return 0f;
    }
}
