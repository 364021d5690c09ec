using System.Collections.Concurrent;
using System.Numerics;
using Quorvel.Engine.Drawing;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Finds the part of a picture that holds something solid: its canvas also has room for glow and shadow.</summary>
public static class SpriteInk
{
    private const int Side = 128;
    private const byte Solid = 200;

    private static readonly ConcurrentDictionary<Sprite, Ink> Known = new();

    /// <summary>In the picture's own units, seen from its anchor.</summary>
    public static SKRect Of(Sprite sprite) => Find(sprite).Box;

    /// <summary>Whether a point, in the same units, lies on what is drawn. Gaps between its left and right edge belong to it.</summary>
    public static bool Covers(Sprite sprite, Vector2 point)
    {
        var (area, rows) = (sprite.Area, Find(sprite).Rows);
        var (x, y) = ((point.X - area.Left) / area.Width * Side, (point.Y - area.Top) / area.Height * Side);
        return y is >= 0f and < Side && rows[(int)y] is var (first, end) && x >= first && x < end;
    }

    private static Ink Find(Sprite sprite) => Known.GetOrAdd(sprite, Measure);

    private static Ink Measure(Sprite sprite)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            sprite.Draw(canvas, SKRect.Create(Side, Side));
        }

        var rows = new (int First, int End)[Side];
        var (left, top, right, bottom) = (Side, Side, 0, 0);
        var pixels = bitmap.GetPixelSpan();
        for (var y = 0; y < Side; y++)
        {
            rows[y] = FindEnds(pixels.Slice(y * bitmap.RowBytes, Side * 4));
            if (rows[y] is var (first, end) && first < end)
            {
                (left, top, right, bottom) = (Math.Min(left, first), Math.Min(top, y), Math.Max(right, end), y + 1);
            }
        }

        if (right <= left)
        {
            return new Ink(sprite.Area, rows);
        }

        var (unitX, unitY) = (sprite.Area.Width / Side, sprite.Area.Height / Side);
        return new Ink(
            new SKRect(
                sprite.Area.Left + (left * unitX), sprite.Area.Top + (top * unitY), sprite.Area.Left + (right * unitX), sprite.Area.Top + (bottom * unitY)),
            rows);
    }

    private static (int First, int End) FindEnds(ReadOnlySpan<byte> row)
    {
        var (first, end) = (0, 0);
        for (var x = 0; x < Side; x++)
        {
            if (row[(x * 4) + 3] >= Solid)
            {
                (first, end) = (end == 0 ? x : first, x + 1);
            }
        }

        return (first, end);
    }

    /// <param name="Box">Around all of it.</param>
    /// <param name="Rows">Its ends from the top down, in pixels of the measured picture.</param>
    private sealed record Ink(SKRect Box, (int First, int End)[] Rows);
}
