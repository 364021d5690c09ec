using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Lets something light rise and sink. Neighbours are out of step.</summary>
/// <param name="height">World units to each side.</param>
public sealed class Hover(float height) : PictureMotion
{
    private const float Seconds = 1.6f;

    public override Matrix3x2 ShapeAt(float time, Vector2 place) =>
        Matrix3x2.CreateTranslation(0f, height * MathF.Sin((time / Seconds * MathF.Tau) + place.X + place.Y));
}
