using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// A picture in exactly the size in which it stands on the screen. A processor copies such pixels many times faster than it
/// scales others; a graphics card has no use for them.
/// </summary>
internal sealed class FittedPicture
{
    private const int LongestSide = 1024;

    /// <summary>After a zoom all are wanted at once, and no frame shall take long.</summary>
    private const int MostInFrame = 12;

    private const int UnusedFrames = 60;
    private const int MostOfSprite = 8;

    private static long busyFrame;
    private static int madeInFrame;

    private readonly SKImage image;
    private readonly Vector2 scale;
    private readonly Vector2 corner;
    private long lastUsed;

    private FittedPicture(SKImage image, Vector2 scale, Vector2 corner) => (this.image, this.scale, this.corner) = (image, scale, corner);

    /// <summary>On while a processor draws a frame; only on that thread, as pieces of the interface are painted on others too.</summary>
    [field: ThreadStatic]
    public static bool AreUseful { get; set; }

    /// <summary>The one for that scale; none if there is no time to make it.</summary>
    public static FittedPicture? Find(List<FittedPicture> kept, Sprite sprite, Vector2 scale, long frame)
    {
        for (var i = 0; i < kept.Count; i++)
        {
            if (kept[i].scale == scale)
            {
                kept[i].lastUsed = frame;
                return kept[i];
            }
        }

        if (AtlasKeeper.IsWaiting || (busyFrame == frame && madeInFrame >= MostInFrame))
        {
            return null;
        }

        for (var i = kept.Count - 1; i >= 0; i--)
        {
            if (frame - kept[i].lastUsed > UnusedFrames)
            {
                kept[i].image.Dispose();
                kept.RemoveAt(i);
            }
        }

        var picture = kept.Count < MostOfSprite ? Create(sprite, scale) : null;
        if (picture is not null)
        {
            (busyFrame, madeInFrame) = (frame, busyFrame == frame ? madeInFrame + 1 : 1);
            picture.lastUsed = frame;
            kept.Add(picture);
        }

        return picture;
    }

    public static void Forget(List<FittedPicture> kept)
    {
        kept.ForEach(static picture => picture.image.Dispose());
        kept.Clear();
    }

    /// <param name="x">The place of its anchor, between whole pixels.</param>
    public void Draw(SKCanvas canvas, float x, float y, SKPaint paint)
    {
        canvas.ResetMatrix();
        canvas.DrawImage(image, x + corner.X, y + corner.Y, SKSamplingOptions.Default, paint);
    }

    private static FittedPicture? Create(Sprite sprite, Vector2 scale)
    {
        var area = sprite.Shared?.Area ?? sprite.Area;
        var (left, right) = (MathF.Min(area.Left * scale.X, area.Right * scale.X), MathF.Max(area.Left * scale.X, area.Right * scale.X));
        var corner = new Vector2(MathF.Floor(left), MathF.Floor(area.Top * scale.Y));
        var (width, height) = ((int)MathF.Ceiling(right - corner.X), (int)MathF.Ceiling((area.Bottom * scale.Y) - corner.Y));
        if (width is < 1 or > LongestSide || height is < 1 or > LongestSide)
        {
            return null;
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Translate(-corner.X, -corner.Y);
        surface.Canvas.Scale(scale.X, scale.Y);
        sprite.Draw(surface.Canvas);
        return new FittedPicture(surface.Snapshot(), scale, corner);
    }
}
