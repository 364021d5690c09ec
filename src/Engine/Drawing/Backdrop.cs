using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>What lies behind the world, kept at the exact size of the window: to scale it anew would take a third of each frame.</summary>
internal sealed class Backdrop
{
    private static readonly SKColor[] EveningSky = [new(0xff3a3a86), new(0xff2b2864)];

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    private readonly SKPaint copy = new() { BlendMode = SKBlendMode.Src };
    private Task<SKImage>? next;
    private SKImage? image;
    private Sprite? picture;

    /// <summary>While a window is being resized, the last picture is stretched until the new one is there.</summary>
    /// <param name="wanted">None for a plain evening sky.</param>
    public void Draw(SKCanvas canvas, Display display, Sprite? wanted)
    {
        var (width, height) = (display.Width, display.Height);
        if (image is null || picture != wanted)
        {
            image?.Dispose();
            (image, picture, next) = (Create(width, height, wanted), wanted, null);
        }
        else if (image.Width != width || image.Height != height)
        {
            next ??= Start(width, height, wanted);
            TakeNext();
        }

        if (image!.Width == width && image.Height == height)
        {
            canvas.DrawImage(image, 0f, 0f, SKSamplingOptions.Default, copy);
        }
        else
        {
            canvas.DrawImage(image, SKRect.Create(width, height), Smooth, copy);
        }
    }

    private static Task<SKImage> Start(int width, int height, Sprite? picture) => Task.Run(() => Create(width, height, picture));

    private static SKImage Create(int width, int height, Sprite? picture)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque);
        using var surface = SKSurface.Create(info) ?? throw new InvalidOperationException($"There is no room for a backdrop of {width} x {height}");
        if (picture is null)
        {
            using var shader = SKShader.CreateLinearGradient(SKPoint.Empty, new SKPoint(0f, height), EveningSky, SKShaderTileMode.Clamp);
            using var sky = new SKPaint { Shader = shader };
            surface.Canvas.DrawPaint(sky);
        }
        else
        {
            picture.Fill(surface.Canvas, width, height);
        }

        return surface.Snapshot();
    }

    private void TakeNext()
    {
        if (next is { IsCompleted: true } ready)
        {
            next = null;
            var old = image;
            image = ready.GetAwaiter().GetResult();
            old?.Dispose();
        }
    }
}
