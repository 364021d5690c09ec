using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Square pieces of a picture of the world, all painted at one scale. Where there is nothing, the piece is null.</summary>
/// <param name="scale">Pixels for each unit of the world.</param>
internal sealed class Mosaic(float scale)
{
    /// <summary>In a growing view new pieces would be too small again by the time they are there.</summary>
    public const float Foresight = 1.3f;

    private const int PieceSize = 256;

    /// <summary>While the view grows or shrinks nobody sees that pieces are so much smaller or larger than they are shown.</summary>
    private const float Stretch = 1.1f;
    private const float Squeeze = .6f;

    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    private readonly Dictionary<(int X, int Y), SKImage?> pieces = [];
    private readonly List<(int X, int Y)> dropped = [];

    /// <summary>The pictures may have been drawn anew since.</summary>
    private readonly int atlas = AtlasKeeper.Version;

    /// <summary>Nothing has to be stretched.</summary>
    public bool Fits(float shown) => shown == scale && atlas == AtlasKeeper.Version;

    public bool IsSharp(float shown) => shown / scale is > Squeeze and < Stretch;

    /// <summary>Better than to draw all one by one; beyond it too many pieces would be needed, or too blurred ones.</summary>
    public bool CanShow(float shown) => shown / scale is > Squeeze / 2f and < 2f * Stretch;

    /// <summary>From the world to the pixels in which pieces count, y down.</summary>
    public Matrix3x2 ToPixels => Matrix3x2.CreateScale(scale, -scale);

    /// <summary>The pixels of a piece.</summary>
    public static SKRectI PlaceOf((int X, int Y) piece) => SKRectI.Create(piece.X * PieceSize, piece.Y * PieceSize, PieceSize, PieceSize);

    public Box AreaOf((int X, int Y) piece)
    {
        var unit = PieceSize / scale;
        return new Box(new Vector2(piece.X, -piece.Y - 1) * unit, new Vector2(piece.X + 1, -piece.Y) * unit);
    }

    /// <summary>All pieces of which the canvas shows anything.</summary>
    public SKRectI FindSeen(SKRectI pixels, in Matrix3x2 toPixels)
    {
        var size = PieceSize * toPixels.M11 / scale;
        var (left, top) = (pixels.Left - toPixels.M31, pixels.Top - toPixels.M32);
        return new SKRectI(
            (int)MathF.Floor((left - 1f) / size),
            (int)MathF.Floor((top - 1f) / size),
            (int)MathF.Ceiling((left + pixels.Width + 1f) / size),
            (int)MathF.Ceiling((top + pixels.Height + 1f) / size));
    }

    public void FindMissing(SKRectI places, List<(int X, int Y)> missing)
    {
        missing.Clear();
        for (var y = places.Top; y < places.Bottom; y++)
        {
            for (var x = places.Left; x < places.Right; x++)
            {
                if (!pieces.ContainsKey((x, y)))
                {
                    missing.Add((x, y));
                }
            }
        }
    }

    public void Set((int X, int Y) place, SKImage? piece)
    {
        pieces.Remove(place, out var old);
        old?.Dispose();
        pieces.Add(place, piece);
    }

    /// <summary>At another scale than its own the pieces are stretched.</summary>
    public void Draw(SKCanvas canvas, SKRectI places, in Matrix3x2 toPixels)
    {
        canvas.ResetMatrix();
        var isExact = toPixels.M11 == scale;
        var size = PieceSize * toPixels.M11 / scale;
        var (left, top) = isExact ? (MathF.Round(toPixels.M31), MathF.Round(toPixels.M32)) : (toPixels.M31, toPixels.M32);
        for (var y = places.Top; y < places.Bottom; y++)
        {
            for (var x = places.Left; x < places.Right; x++)
            {
                if (pieces.GetValueOrDefault((x, y)) is not { } piece)
                {
                    continue;
                }

                // Whole pixels, so that the pieces meet without a seam.
                var corner = new SKPoint(MathF.Round(left + (x * size)), MathF.Round(top + (y * size)));
                if (isExact)
                {
                    canvas.DrawImage(piece, corner, SKSamplingOptions.Default);
                }
                else
                {
                    var end = new SKPoint(MathF.Round(left + ((x + 1) * size)), MathF.Round(top + ((y + 1) * size)));
                    canvas.DrawImage(piece, new SKRect(corner.X, corner.Y, end.X, end.Y), smooth);
                }
            }
        }
    }

    public void Forget(in Box area)
    {
        foreach (var place in pieces.Keys)
        {
            if (area.Touches(AreaOf(place)))
            {
                dropped.Add(place);
            }
        }

        Drop();
    }

    public void KeepOnly(SKRectI places)
    {
        foreach (var (x, y) in pieces.Keys)
        {
            if (x < places.Left || x >= places.Right || y < places.Top || y >= places.Bottom)
            {
                dropped.Add((x, y));
            }
        }

        Drop();
    }

    public void Clear()
    {
        foreach (var piece in pieces.Values)
        {
            piece?.Dispose();
        }

        pieces.Clear();
    }

    private void Drop()
    {
        foreach (var place in dropped)
        {
            pieces.Remove(place, out var piece);
            piece?.Dispose();
        }

        dropped.Clear();
    }
}
