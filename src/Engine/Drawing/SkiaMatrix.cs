using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>For components that draw by themselves.</summary>
public static class SkiaMatrix
{
    public static SKMatrix ToSkia(this in Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0f, 0f, 1f);

    /// <summary>How much longer a line becomes, on average.</summary>
    public static float Scale(this in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
}
