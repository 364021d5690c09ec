using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Many pictures in few images, so that the graphics processor draws them in few runs.</summary>
internal sealed class PictureAtlas
{
    private const int PageSize = 2048;

    /// <summary>Backdrops and the like would fill pages by themselves; they get their pixels when they are drawn.</summary>
    private const float LongestSide = 600f;

    /// <summary>Keeps neighbours out of the smaller copies that are drawn when the camera is far away.</summary>
    private const int Gap = 4;

    private readonly List<(Sprite Sprite, Raster Raster)> places = [];
    private readonly List<SKImage> pages = [];

    private PictureAtlas(float density) => Density = density;

    public float Density { get; }

    /// <summary>Draws all pictures. That takes a good part of a second; half of the processors are left to the game.</summary>
    public static PictureAtlas Build(IEnumerable<Sprite> sprites, float density)
    {
        var atlas = new PictureAtlas(density);
        var drawn = sprites.AsParallel()
            .WithDegreeOfParallelism(Math.Max(1, Environment.ProcessorCount / 2))
            .Where(static sprite => MathF.Max(sprite.Area.Width, sprite.Area.Height) <= LongestSide)
            .Select(sprite => (Sprite: sprite, Drawn: sprite.DrawPixels(density)))
            .ToArray();
        Array.Sort(drawn, static (a, b) => b.Drawn.Pixels.Height.CompareTo(a.Drawn.Pixels.Height));

        // Shelves: the pictures come in falling height, each row as high as its first.
        var page = new List<(Sprite Sprite, SKBitmap Pixels, SKRect Area, SKRectI Place)>();
        var (x, y, shelf) = (Gap, Gap, 0);
        foreach (var (sprite, (pixels, area)) in drawn)
        {
            if (x + pixels.Width + Gap > PageSize)
            {
                (x, y, shelf) = (Gap, y + shelf + Gap, 0);
            }

            if (y + pixels.Height + Gap > PageSize)
            {
                atlas.AddPage(page, y);
                page.Clear();
                (x, y, shelf) = (Gap, Gap, 0);
            }

            page.Add((sprite, pixels, area, SKRectI.Create(x, y, pixels.Width, pixels.Height)));
            x += pixels.Width + Gap;
            shelf = Math.Max(shelf, pixels.Height);
        }

        atlas.AddPage(page, y + shelf + Gap);
        return atlas;
    }

    public void Use()
    {
        foreach (var (sprite, raster) in places)
        {
            sprite.Shared = raster;
        }
    }

    public void Free()
    {
        foreach (var (sprite, raster) in places)
        {
            if (sprite.Shared == raster)
            {
                sprite.Shared = null;
            }
        }

        foreach (var page in pages)
        {
            page.Dispose();
        }
    }

    private void AddPage(List<(Sprite Sprite, SKBitmap Pixels, SKRect Area, SKRectI Place)> parts, int height)
    {
        using var page = new SKBitmap(new SKImageInfo(PageSize, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(page))
        {
            canvas.Clear(SKColors.Transparent);
            foreach (var part in parts)
            {
                canvas.DrawBitmap(part.Pixels, part.Place.Left, part.Place.Top, SKSamplingOptions.Default);
                part.Pixels.Dispose();
            }
        }

        // An image of unchangeable pixels shares them.
        page.SetImmutable();
        var image = SKImage.FromBitmap(page);
        pages.Add(image);
        foreach (var part in parts)
        {
            // One colour may be stretched as far as anybody likes, if the soft edge stays out of it.
            var inner = SKRectI.Inflate(part.Place, -1, -1);
            places.Add((part.Sprite, part.Area == part.Sprite.Area && IsPlain(page, inner)
                ? new Raster(image, inner, part.Area, float.PositiveInfinity)
                : new Raster(image, part.Place, part.Area, Density)));
        }
    }

    private static bool IsPlain(SKBitmap page, SKRectI area)
    {
        // A dot looks like one colour too when it is small.
        if (area.Width < 8 || area.Height < 8)
        {
            return false;
        }

        var pixels = MemoryMarshal.Cast<byte, uint>(page.GetPixelSpan());
        var color = pixels[(area.Top * page.Width) + area.Left];
        for (var y = area.Top; y < area.Bottom; y++)
        {
            if (pixels.Slice((y * page.Width) + area.Left, area.Width).ContainsAnyExcept(color))
            {
                return false;
            }
        }

        return color != 0;
    }
}
