/*
 * Paints a drawing into a bitmap at the wanted density, searches it for pixels that are not empty
 * and cuts it down to them. The area that comes back is cut alike, so pixels and units still
 * match. DrawAlone turns that result into an image of its own. The caller has to dispose of the
 * bitmap or image it gets.
 */
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Turns drawings into pixels. Safe on any thread.</summary>
internal static class Rasterizer
{
    /// <summary>Pixels of the drawing with one empty pixel around them; nothing at all gives one empty pixel.</summary>
    public static (SKBitmap Pixels, SKRect Area) Draw(SKPicture drawing, SKRect area, float density, PictureFilter? filter)
    {
        // Rounded up to keep a part of a pixel: 10.2 units at density 2 give 21 pixels.
        var width = Math.Max(1, (int)MathF.Ceiling(area.Width * density));
        var height = Math.Max(1, (int)MathF.Ceiling(area.Height * density));
        var whole = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(whole))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(density);
            using var paint = filter is null ? null : new SKPaint { ColorFilter = filter.Colors };
            canvas.DrawPicture(drawing, paint);
        }

        var used = FindUsed(whole);
        if (used.Width == width && used.Height == height)
        {
            return (whole, area);
        }

        var trimmed = new SKBitmap();
        whole.ExtractSubset(trimmed, used);
        // The part keeps the pixels alive.
        whole.Dispose();
        // Back from pixels to units: 10 pixels cut off at density 2 move a left edge of -50 to
        // -45.
        var left = area.Left + (used.Left / density);
        var top = area.Top + (used.Top / density);
        return (trimmed, SKRect.Create(left, top, used.Width / density, used.Height / density));
    }

    public static Raster DrawAlone(SKPicture drawing, SKRect area, float density, PictureFilter? filter)
    {
        var (pixels, used) = Draw(drawing, area, density, filter);
        using (pixels)
        {
            // A copy, so that the untrimmed pixels can go.
            var image = SKImage.FromPixelCopy(pixels.PeekPixels());
            return new Raster(image, SKRect.Create(pixels.Width, pixels.Height), used, density);
        }
    }

    private static unsafe SKRectI FindUsed(SKBitmap bitmap)
    {
        // The edges start inside out, so the first used row sets them all; right stays -1 if there
        // is none.
        var (left, top, right, bottom) = (bitmap.Width, bitmap.Height, -1, -1);
        var row = (byte*)bitmap.GetPixels();
        // Steps by RowBytes, as a row may be longer in memory than its pixels.
        for (var y = 0; y < bitmap.Height; y++, row += bitmap.RowBytes)
        {
            var pixels = new ReadOnlySpan<uint>(row, bitmap.Width);
            var first = pixels.IndexOfAnyExcept(0u);
            if (first >= 0)
            {
                left = Math.Min(left, first);
                right = Math.Max(right, pixels.LastIndexOfAnyExcept(0u));
                top = Math.Min(top, y);
                bottom = y;
            }
        }

        // Right and bottom are the last used pixels, so 2 makes room for the empty one and the
        // exclusive edge: 10 to 20 becomes 9 to 22.
        return right < 0
            ? new SKRectI(0, 0, 1, 1)
            : new SKRectI(Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(bitmap.Width, right + 2), Math.Min(bitmap.Height, bottom + 2));
    }
}
