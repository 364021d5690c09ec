using System.Collections.Concurrent;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Changes the colours of a whole picture. There is one object for each change, and <see cref="Sprite.With"/> keeps the
/// changed picture, so use it for looks that stay, not for values that run.
/// </summary>
public sealed class PictureFilter
{
    /// <summary>Things on dead land. They shed no light.</summary>
    public static readonly PictureFilter Dead = new("dead", Matrix(.46f, .34f, .10f, .28f, .45f, .12f, .38f, .42f, .46f), takesGlow: true);

    private static readonly Color DeadHsv = new(1f, .09099996f, .2433f);
    private static readonly ConcurrentDictionary<Color, PictureFilter> Tints = new();
    private static readonly ConcurrentDictionary<Color, PictureFilter?> Shifts = new();

    private PictureFilter(string name, SKColorFilter colors, bool takesGlow = false)
    {
        TakesGlow = takesGlow;
        Name = name;
        Colors = colors;
    }

    public string Name { get; }

    /// <summary>The picture is drawn without the light around it.</summary>
    internal bool TakesGlow { get; }

    internal SKColorFilter Colors { get; }

    /// <summary>Multiplies with a colour, rounded so that a running tint makes few pictures. None for white.</summary>
    public static PictureFilter? Tint(Color color)
    {
        var rounded = new Color(MathF.Round(color.R * 16f) / 16f, MathF.Round(color.G * 16f) / 16f, MathF.Round(color.B * 16f) / 16f);
        return rounded == Color.White
            ? null
            : Tints.GetOrAdd(rounded, static tint => new PictureFilter($"tint {tint}", Matrix(tint.R, 0f, 0f, 0f, tint.G, 0f, 0f, 0f, tint.B)));
    }

    /// <summary>
    /// Turns the hue by the first value (whole turns), and multiplies saturation and brightness by twice the second and
    /// third, so (1, .5, .5) changes nothing and gives none.
    /// </summary>
    public static PictureFilter? Hsv(Color shift) => Shifts.GetOrAdd(shift, static shift =>
        shift.WithAlpha(1f) == DeadHsv ? Dead
        : shift.R % 1f == 0f && shift.G == .5f && shift.B == .5f ? null
        : new PictureFilter($"hsv {shift}", HsvMatrix(shift.R, 2f * shift.G, 2f * shift.B)));

    public override string ToString() => Name;

    private static SKColorFilter Matrix(float rr, float rg, float rb, float gr, float gg, float gb, float br, float bg, float bb) =>
        SKColorFilter.CreateColorMatrix([rr, rg, rb, 0f, 0f, gr, gg, gb, 0f, 0f, br, bg, bb, 0f, 0f, 0f, 0f, 0f, 1f, 0f]);

    /// <summary>A turn about the grey axis and a pull towards it, with the weights that keep perceived brightness.</summary>
    private static SKColorFilter HsvMatrix(float turn, float saturation, float value)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var a = saturation * cos * value;
        var b = saturation * sin * value;
        const float R = .213f, G = .715f, B = .072f;
        return Matrix(
            (value * R) + (a * (1f - R)) - (b * R), (value * G) - (a * G) - (b * G), (value * B) - (a * B) + (b * (1f - B)),
            (value * R) - (a * R) + (b * .143f), (value * G) + (a * (1f - G)) + (b * .140f), (value * B) - (a * B) - (b * .283f),
            (value * R) - (a * R) - (b * (1f - R)), (value * G) - (a * G) + (b * G), (value * B) + (a * (1f - B)) + (b * B));
    }
}
