using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>A star of light that opens for a moment on something shiny, and is gone for seconds.</summary>
public sealed class Glint(float rest = 5.5f) : PictureMotion
{
    private const float Length = .7f;

    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        var open = Open(time, place);
        return Matrix3x2.CreateScale(open) * Matrix3x2.CreateRotation(open);
    }

    public override float AlphaAt(float time, Vector2 place) => Open(time, place);

    private float Open(float time, Vector2 place)
    {
        var now = (time + (place.X * 3.1f) + (place.Y * 2.3f)) % rest;
        return now is < 0f or > Length ? 0f : MathF.Sin(now / Length * MathF.PI);
    }
}
