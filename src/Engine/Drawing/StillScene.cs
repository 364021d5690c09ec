using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Keeps a picture of everything behind a closed curtain, so that an open popup costs less than the camp without it.</summary>
internal sealed class StillScene
{
    /// <summary>Panels that leave and popups that change places are still moving at first.</summary>
    private const int FramesToSettle = 30;

    private readonly SKPaint copy = new() { BlendMode = SKBlendMode.Src };
    private SKImage? image;
    private (SceneNode? Parent, SceneNode? Below, Matrix3x2 View, Vector2 Size, int Pictures) known;
    private int frames;

    /// <summary>Whether the picture may be shown in this frame, once it is there.</summary>
    public bool Holds(Stage stage, Curtain? curtain)
    {
        if (curtain is not { IsClosed: true })
        {
            Forget();
            return false;
        }

        // A popup that went to the top leaves the shade at its old place, but over another.
        var (parent, place) = (curtain.Shade.Node.Parent, curtain.Shade.Node.SiblingIndex);
        var now = (parent, place > 0 ? parent!.ChildList[place - 1] : null, stage.Camera?.ToScreen ?? default, stage.Display.Size, AtlasKeeper.Version);
        if (now != known)
        {
            Forget();
            known = now;
        }

        return ++frames > FramesToSettle;
    }

    public void Draw(SKCanvas canvas, Display display, Action<SKCanvas> drawScene)
    {
        image ??= Take(canvas.Context, display, drawScene);
        canvas.DrawImage(image, 0f, 0f, SKSamplingOptions.Default, copy);
    }

    private static SKImage Take(GRRecordingContext? graphics, Display display, Action<SKCanvas> drawScene)
    {
        var info = new SKImageInfo(display.Width, display.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        if (graphics is not null)
        {
            using var surface = SKSurface.Create(graphics, budgeted: true, info) ?? throw new InvalidOperationException("There is no room for a picture of the scene");
            drawScene(surface.Canvas);
            return surface.Snapshot();
        }

        using var pixels = new SKBitmap(info);
        using (var strips = new Strips(info.Width, info.Height, pixels.GetPixels(), pixels.RowBytes))
        {
            drawScene(strips.Begin());
            strips.Finish();
        }

        // An image of unchangeable pixels shares them.
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    private void Forget()
    {
        image?.Dispose();
        (image, known, frames) = (null, default, 0);
    }
}
