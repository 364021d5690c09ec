using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>The unsteady light of a flame. Far lamps burn out of step.</summary>
public sealed class Flicker(float depth = .22f) : PictureMotion
{
    /// <summary>A light that also grew and shrank would cost the processor ten times as much.</summary>
    public override Matrix3x2 ShapeAt(float time, Vector2 place) => Matrix3x2.Identity;

    public override float AlphaAt(float time, Vector2 place)
    {
        var t = time + (place.X * 3.7f) + (place.Y * 5.3f);
        return 1f - (depth * (.5f + (.22f * MathF.Sin(t * 2.3f)) + (.16f * MathF.Sin(t * 5.9f)) + (.12f * MathF.Sin(t * 11.3f))));
    }
}
