using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Blows a cloud away, slow at first. The tile that it covered lets it fade meanwhile.</summary>
/// <param name="start">Clock seconds.</param>
/// <param name="way">Where it goes in its time.</param>
/// <param name="length">Seconds.</param>
public sealed class FogParting(float start, Vector2 way, float length) : PictureMotion
{
    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        var share = Math.Clamp((time - start) / length, 0f, 1f);
        return Matrix3x2.CreateScale(1f + (.35f * share)) * Matrix3x2.CreateTranslation(way * share * share);
    }
}
