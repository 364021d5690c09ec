using Quorvel.Engine;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Finds pictures by the paths that the game data uses: atlas, "@", name.</summary>
public static class SpriteManager
{
    public const string SPRITE_ATLASES_FOLDER = "SpriteAtlases/";

    /// <summary>
    /// Null, with a line in the log, when the path has another form or names no atlas; a placeholder when the atlas has no
    /// such picture.
    /// </summary>
    public static Sprite? GetSprite(string? path)
    {
        if (path?.Split('@') is not [var atlas, _])
        {
            EngineLog.Error($"Invalid sprite path! '{path}'");
            return null;
        }

        if (!Pictures.HasAtlas(atlas))
        {
            EngineLog.Error($"Cannot find sprite atlas {SPRITE_ATLASES_FOLDER}{atlas}");
            return null;
        }

        return Pictures.Get(path);
    }
}
