using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Turns a beam of light round its lamp, far over the land, as flat as the camp is seen.</summary>
public sealed class Sweep : PictureMotion
{
    private const float SecondsForOneTurn = 14f;

    private static readonly Matrix3x2 flat = Matrix3x2.CreateScale(1.6f, .88f);

    public override Matrix3x2 ShapeAt(float time, Vector2 place) =>
        Matrix3x2.CreateRotation(MathF.Tau * ((time / SecondsForOneTurn) + (place.X * .07f))) * flat;
}
