using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Quorvel.Engine.Drawing;

/// <summary>Reads drawings from SVG text.</summary>
internal static partial class SvgText
{
    /// <summary>A picture whose upper left corner is (0, 0): the reader drops the origin of the view box.</summary>
    public static SKPicture Parse(string svg) => DrawingStore.Current.Find(svg) ?? Read(svg);

    internal static SKPicture Read(string svg)
    {
        // Disposing the reader would take the picture with it.
        var reader = new SKSvg();
        return reader.FromSvg(svg) is { } picture
            ? picture
            : throw new FormatException("The text holds no drawing");
    }

    public static SKRect ReadViewBox(string svg)
    {
        var match = ViewBox().Match(svg);
        var numbers = match.Success ? match.Groups[1].Value.Split([' ', ',', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries) : [];
        var values = new float[4];
        for (var i = 0; i < 4; i++)
        {
            if (numbers.Length != 4 || !float.TryParse(numbers[i], NumberStyles.Float, CultureInfo.InvariantCulture, out values[i]))
            {
                throw new FormatException("The drawing has no valid viewBox");
            }
        }

        return values[2] > 0f && values[3] > 0f
            ? SKRect.Create(values[0], values[1], values[2], values[3])
            : throw new FormatException("The drawing's viewBox is empty");
    }

    /// <summary>Contact shadows are the ellipses filled with the gradient "s".</summary>
    public static string WithoutShadow(string svg) => Shadow().Replace(svg, "");

    /// <summary>The light that things shed around them is filled with the gradient "g", a second colour of it with "h".</summary>
    public static string WithoutGlow(string svg) => Glow().Replace(svg, "fill=\"none\"");

    [GeneratedRegex("fill=[\"']url\\(#[gh]\\)[\"']")]
    private static partial Regex Glow();

    [GeneratedRegex("<ellipse[^>]*fill=[\"']url\\(#s\\)[\"'][^>]*/>")]
    private static partial Regex Shadow();

    [GeneratedRegex("<svg[^>]*\\sviewBox=[\"']([^\"']*)[\"']")]
    private static partial Regex ViewBox();
}
