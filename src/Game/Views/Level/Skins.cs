using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The looks of level things are pooled objects of their own below their view.</summary>
internal static class Skins
{
    public static SceneNode Put(string path, SceneNode view)
    {
        var skin = SceneObjectPool.Instance.GetObject(path);
        skin.Parent = view;
        (skin.Position, skin.Scale, skin.Rotation) = (Vector3.Zero, Vector2.One, 0f);
        skin.Active = true;
        return skin;
    }
}
