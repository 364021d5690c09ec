/*
 * Turns a Color into Skia's type through one packed ARGB number.
 */
using SkiaSharp;

namespace Quorvel.Engine.Ui;

internal static class SkiaColors
{
    public static SKColor ToSkia(this Color color) => new(color.ToArgb());
}
