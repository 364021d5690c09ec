/*
 * Computes a cloud's slight swelling and drift from time and place alone, keeping no state.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Lets clouds roll slowly, each a little behind its neighbour.</summary>
public sealed class FogDrift : PictureMotion
{
    private const float Reach = .11f;

    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        // One unit more in X puts a cloud .5 radians ahead, one more in Y .7 behind.
        var phase = (time * .55f) + (place.X * .5f) - (place.Y * .7f);
        return Matrix3x2.CreateScale(1f + (.02f * MathF.Sin(phase * 1.3f))) * Matrix3x2.CreateTranslation(Reach * MathF.Sin(phase), .5f * Reach * MathF.Cos(phase * .8f));
    }
}
