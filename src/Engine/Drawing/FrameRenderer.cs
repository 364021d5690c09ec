using System.Numerics;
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
        display.Pictures++;
    }

    /// <summary>The world alone, in any size; as much of it is seen from top to bottom as on the display.</summary>
    internal static void DrawView(SKCanvas canvas, Stage stage, int width, int height)
    {
        if (stage.Camera is not { } camera)
        {
            return;
        }

        var half = new Vector2(camera.Size * width / height, camera.Size);
        var scale = height / (2f * camera.Size);
        var toPixels = Matrix3x2.CreateTranslation(half.X - camera.Position.X, -half.Y - camera.Position.Y) * Matrix3x2.CreateScale(scale, -scale);
        camera.Backdrop?.Fill(canvas, width, height);
        new SceneRenderer().DrawWorld(canvas, stage.Root, new Box(camera.Position - half, camera.Position + half), toPixels);
    }
}
