using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Lets a body swell and sink about its feet.</summary>
/// <param name="depth">The share of its height by which it grows.</param>
/// <param name="seconds">For one breath.</param>
/// <param name="phase">Keeps those who stand together from breathing as one; in breaths.</param>
public sealed class Breath(float depth, float seconds, float phase) : PictureMotion
{
    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        var air = depth * MathF.Sin(((time / seconds) + phase) * MathF.Tau);
        return Matrix3x2.CreateScale(1f - (.5f * air), 1f + air);
    }
}
