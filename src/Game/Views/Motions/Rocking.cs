using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Something inside moves: a short rocking on the spot, with long rests between.</summary>
public sealed class Rocking(float angle = .09f, float rest = 7f) : PictureMotion
{
    private const float Length = .9f;

    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        var now = (time + (place.X * 2.9f) + (place.Y * 4.7f)) % rest;
        if (now is < 0f or > Length)
        {
            return Matrix3x2.Identity;
        }

        return Matrix3x2.CreateRotation(angle * MathF.Sin(now / Length * MathF.PI) * MathF.Sin(now / Length * 3f * MathF.Tau));
    }
}
