using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>What the game's own screens show for a thing.</summary>
public sealed partial class ObjectPreview
{
    /// <summary>What stands in a list or a text for things in the game data; null for what has no picture.</summary>
    public static Sprite? PictureOf(ConfigEntity? config) =>
        config is { hasInfo: true, info.image: { Length: > 0 } path } ? SpriteManager.GetSprite(path) : null;

    /// <summary>Shows the thing alive in the place of the image; what does not live in the camp, as its picture.</summary>
    public static void Show(Image image, ConfigEntity config)
    {
        var lives = config is { hasPrefab: true, hasGridObject: true } or { hasPrefab: true, hasHarvesterConfig: true };
        image.Sprite = lives ? null : PictureOf(config);
        var preview = image.Node.Get<LivePreview>() ?? image.Node.Add(new LivePreview { IsStanding = image.Fit == ImageFit.Standing });
        preview.SetObjectId(lives ? config.id.value : null);
    }
}
