using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>
/// Lets what grows lean in the wind. Gusts travel over the grove, so neighbours follow one another and most of it is calm.
/// </summary>
public sealed class Sway(float reach) : PictureMotion
{
    private const float Calm = .25f;

    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        var gust = MathF.Max(0f, MathF.Sin((time * .7f) - (place.X * .22f) - (place.Y * .13f)));
        var swing = MathF.Sin((time * 2.1f) - (place.X * .6f) + (place.Y * .9f));
        return new Matrix3x2(1f, 0f, reach * ((Calm * swing) + (gust * gust * (.55f + (.45f * swing)))), 1f, 0f, 0f);
    }
}
