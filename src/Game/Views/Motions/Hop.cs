using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Lets somebody go up and down on the spot, and lean from side to side with every step.</summary>
/// <param name="height">World units.</param>
/// <param name="lean">Radians to each side.</param>
/// <param name="seconds">For one step.</param>
/// <param name="phase">In steps.</param>
public sealed class Hop(float height, float lean, float seconds, float phase) : PictureMotion
{
    public override Matrix3x2 ShapeAt(float time, Vector2 place)
    {
        var step = MathF.Sin(((time / seconds) + phase) * MathF.PI);
        var up = MathF.Abs(step);
        return Matrix3x2.CreateScale(1.03f - (.04f * up), .97f + (.05f * up)) * Matrix3x2.CreateRotation(lean * step) * Matrix3x2.CreateTranslation(0f, height * up);
    }
}
