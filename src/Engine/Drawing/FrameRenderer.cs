using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws one frame of a stage as its display shows it: backdrop, world, interface. The canvas has the size of the display
/// and may be that of a window or of a PNG file.
/// </summary>
public sealed class FrameRenderer
{
    private readonly SceneRenderer scene = new();
    private readonly Backdrop backdrop = new();

    public void Draw(SKCanvas canvas, Stage stage)
    {
        var display = stage.Display;
        var save = canvas.Save();
        canvas.ResetMatrix();
        backdrop.Draw(canvas, display, stage.Camera?.Backdrop);
        var toWindow = display.ToWindow;
        if (stage.Camera is { } camera)
        {
            var half = camera.HalfExtent;
            scene.DrawWorld(canvas, stage.Root, new Box(camera.Position - half, camera.Position + half), camera.ToScreen * toWindow);
        }

        scene.DrawScreen(canvas, stage.Root, display.Size, toWindow);
        canvas.RestoreToCount(save);
    }
}
