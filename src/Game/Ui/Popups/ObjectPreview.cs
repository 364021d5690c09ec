using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Finds what the interface shows of things in the game data.</summary>
public static class ObjectPreview
{
    /// <summary>Null for what has no picture.</summary>
    public static Sprite? PictureOf(ConfigEntity? config) =>
        config is { hasInfo: true, info.image: { Length: > 0 } path } ? SpriteManager.GetSprite(path) : null;
}
