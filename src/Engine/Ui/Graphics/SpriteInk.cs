using System.Collections.Concurrent;
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Finds the part of a picture that holds something solid: its canvas also has room for glow and shadow.</summary>
public static class SpriteInk
{
    private const int Side = 128;
    private const byte Solid = 200;

    private static readonly ConcurrentDictionary<Sprite, SKRect> Known = new();

    /// <summary>In the picture's own units, seen from its anchor.</summary>
    public static SKRect Of(Sprite sprite) => Known.GetOrAdd(sprite, Measure);

    private static SKRect Measure(Sprite sprite)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            sprite.Draw(canvas, SKRect.Create(Side, Side));
        }

        var (left, top, right, bottom) = (Side, Side, 0, 0);
        var pixels = bitmap.GetPixelSpan();
        for (var y = 0; y < Side; y++)
        {
            for (var x = 0; x < Side; x++)
            {
                if (pixels[(y * bitmap.RowBytes) + (x * 4) + 3] >= Solid)
                {
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
                }
            }
        }

        if (right <= left)
        {
            return sprite.Area;
        }

        var (unitX, unitY) = (sprite.Area.Width / Side, sprite.Area.Height / Side);
        return new SKRect(
            sprite.Area.Left + (left * unitX), sprite.Area.Top + (top * unitY), sprite.Area.Left + (right * unitX), sprite.Area.Top + (bottom * unitY));
    }
}
