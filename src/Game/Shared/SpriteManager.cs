using Quorvel.Engine;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Finds pictures by the paths that the game data uses: atlas, "@", name.</summary>
public static class SpriteManager
{
    /// <summary>Null, with a line in the log, when the path has another form; a placeholder when no such picture exists.</summary>
    public static Sprite? GetSprite(string? path)
    {
        if (path?.Split('@').Length == 2)
        {
            return Pictures.Get(path);
        }

        EngineLog.Error($"Invalid sprite path! '{path}'");
        return null;
    }
}
