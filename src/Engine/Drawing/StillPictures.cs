using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws many pictures that rarely change, such as the ground, as a few large ready-made pieces. Only what was told to
/// <see cref="Refresh"/>, or comes into sight, is put together again. While the view grows or shrinks the pictures are
/// drawn one by one.
/// </summary>
public sealed class StillPictures(DrawLayer layer, int order = 0) : SceneComponent, IDrawable
{
    private const int PieceSize = 256;

    private readonly List<SpriteRenderer> pictures = [];
    private readonly List<SpriteRenderer> seen = [];
    private readonly Dictionary<(int X, int Y), SKImage?> pieces = [];
    private readonly List<(int X, int Y)> old = [];
    private readonly List<(int X, int Y)> missing = [];
    private float scale;
    private int atlas;

    public DrawLayer Layer => layer;

    public int Order => order;

    /// <summary>From now on the picture is drawn here, at its own order among the others.</summary>
    public void Add(SpriteRenderer picture)
    {
        picture.IsDrawnElsewhere = true;
        pictures.Add(picture);
        Refresh(picture.WorldBox);
    }

    public void Remove(SpriteRenderer picture)
    {
        if (pictures.Remove(picture))
        {
            picture.IsDrawnElsewhere = false;
            Refresh(picture.WorldBox);
        }
    }

    /// <summary>Something in that part of the world looks different now.</summary>
    public void Refresh(in Box area)
    {
        var unit = PieceSize / scale;
        foreach (var (x, y) in pieces.Keys)
        {
            if (area.Touches(new Box(new Vector2(x, -y - 1) * unit, new Vector2(x + 1, -y) * unit)))
            {
                old.Add((x, y));
            }
        }

        Forget();
    }

    public bool IsIn(in Box view) => pictures.Count > 0;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        var clip = canvas.DeviceClipBounds;
        if (scale != toPixels.M11 || atlas != AtlasKeeper.Version)
        {
            (scale, atlas) = (toPixels.M11, AtlasKeeper.Version);
            Clear();
            Matrix3x2.Invert(toPixels, out var toWorld);
            DrawAll(canvas, Cover(clip, toWorld), toPixels);
            return;
        }

        // Whole pixels, so that the pieces are copied as they are and meet without a seam.
        var (left, top) = ((int)MathF.Round(toPixels.M31), (int)MathF.Round(toPixels.M32));
        var (fromX, toX) = (Floor(clip.Left - left), Floor(clip.Right - 1 - left));
        var (fromY, toY) = (Floor(clip.Top - top), Floor(clip.Bottom - 1 - top));
        Complete(canvas.Context, SKRectI.Create(fromX, fromY, toX - fromX + 1, toY - fromY + 1));
        canvas.ResetMatrix();
        for (var y = fromY; y <= toY; y++)
        {
            for (var x = fromX; x <= toX; x++)
            {
                if (pieces[(x, y)] is { } piece)
                {
                    canvas.DrawImage(piece, left + (x * PieceSize), top + (y * PieceSize), SKSamplingOptions.Default);
                }
            }
        }

        if (pieces.Count > 3 * (toX - fromX + 2) * (toY - fromY + 2))
        {
            foreach (var (x, y) in pieces.Keys)
            {
                if (x < fromX || x > toX || y < fromY || y > toY)
                {
                    old.Add((x, y));
                }
            }

            Forget();
        }
    }

    protected override void OnDestroy() => Clear();

    private static int Floor(int pixel) => (int)MathF.Floor(pixel / (float)PieceSize);

    private static Box Cover(SKRectI pixels, in Matrix3x2 toWorld) =>
        new Box(new Vector2(pixels.Left, pixels.Top), new Vector2(pixels.Right, pixels.Bottom)).Transform(toWorld);

    /// <summary>Where there is nothing, there is no piece.</summary>
    private void Complete(GRRecordingContext? graphics, SKRectI places)
    {
        missing.Clear();
        for (var y = places.Top; y < places.Bottom; y++)
        {
            for (var x = places.Left; x < places.Right; x++)
            {
                if (pieces.TryAdd((x, y), null) && IsAnythingIn(PlaceOf(x, y)))
                {
                    missing.Add((x, y));
                }
            }
        }

        if (missing.Count > 0)
        {
            Paint(graphics);
        }
    }

    /// <summary>All is noted down once. A view that has come to rest needs a hundred pieces at the same time, so all processors paint them.</summary>
    private void Paint(GRRecordingContext? graphics)
    {
        var area = PlaceOf(missing[0].X, missing[0].Y);
        foreach (var (x, y) in missing)
        {
            area.Union(PlaceOf(x, y));
        }

        using var recorder = new SKPictureRecorder();
        DrawAll(recorder.BeginRecording(area, useRTree: true), ToWorld(area), new Matrix3x2(scale, 0f, 0f, -scale, 0f, 0f));
        using var picture = recorder.EndRecording();
        var images = new SKImage[missing.Count];
        if (graphics is null)
        {
            Parallel.For(0, images.Length, i => images[i] = CreatePiece(null, picture, PlaceOf(missing[i].X, missing[i].Y)));
        }

        for (var i = 0; i < images.Length; i++)
        {
            pieces[missing[i]] = images[i] ?? CreatePiece(graphics, picture, PlaceOf(missing[i].X, missing[i].Y));
        }
    }

    private static SKImage CreatePiece(GRRecordingContext? graphics, SKPicture picture, SKRectI place)
    {
        var info = new SKImageInfo(PieceSize, PieceSize, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = (graphics is null ? SKSurface.Create(info) : SKSurface.Create(graphics, budgeted: true, info))
            ?? throw new InvalidOperationException("There is no room for a piece of the ground");
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Translate(-place.Left, -place.Top);
        surface.Canvas.DrawPicture(picture);
        return surface.Snapshot();
    }

    private bool IsAnythingIn(SKRectI place)
    {
        var area = ToWorld(place);
        return pictures.Exists(picture => picture.IsLive && picture.WorldBox.Touches(area));
    }

    /// <summary>Pixels from the world's origin, y down.</summary>
    private static SKRectI PlaceOf(int x, int y) => SKRectI.Create(x * PieceSize, y * PieceSize, PieceSize, PieceSize);

    private Box ToWorld(SKRectI place) => Cover(place, new Matrix3x2(1f / scale, 0f, 0f, -1f / scale, 0f, 0f));

    private void DrawAll(SKCanvas canvas, in Box area, in Matrix3x2 toPixels)
    {
        seen.Clear();
        foreach (var picture in pictures)
        {
            if (picture.IsLive && picture.WorldBox.Touches(area))
            {
                seen.Add(picture);
            }
        }

        seen.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Node.WorldMatrix.M32.CompareTo(a.Node.WorldMatrix.M32));
        foreach (var picture in seen)
        {
            picture.Draw(canvas, toPixels);
        }
    }

    private void Forget()
    {
        foreach (var place in old)
        {
            pieces.Remove(place, out var piece);
            piece?.Dispose();
        }

        old.Clear();
    }

    private void Clear()
    {
        foreach (var piece in pieces.Values)
        {
            piece?.Dispose();
        }

        pieces.Clear();
    }
}
