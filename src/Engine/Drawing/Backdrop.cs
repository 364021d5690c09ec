using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>What lies behind the world, kept at the exact size of the window: to scale it anew would take a third of each frame.</summary>
internal sealed class Backdrop
{
    private static readonly SKColor[] EveningSky = [new(0xff3a3a86), new(0xff2b2864)];

    private readonly SKPaint copy = new() { BlendMode = SKBlendMode.Src };
    private SKImage? image;
    private Sprite? picture;

    /// <param name="wanted">None for a plain evening sky.</param>
    public void Draw(SKCanvas canvas, Display display, Sprite? wanted)
    {
        if (image is null || picture != wanted || image.Width != display.Width || image.Height != display.Height)
        {
            image?.Dispose();
            (image, picture) = (Create(display.Width, display.Height, wanted), wanted);
        }

        canvas.DrawImage(image, 0f, 0f, SKSamplingOptions.Default, copy);
    }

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
}
