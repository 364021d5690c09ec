using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws one frame of a stage as its display shows it: backdrop, world, interface. The canvas has the size of the window
/// and may be that of a window or of a PNG file.
/// </summary>
public sealed class FrameRenderer
{
    private static readonly SKColor[] SideColors = [new(0xff3a3a86), new(0xff2b2864)];

    private readonly SceneRenderer scene = new();
    private readonly SKPaint sides = new();
    private int sidesHeight;

    public void Draw(SKCanvas canvas, Stage stage)
    {
        var display = stage.Display;
        var save = canvas.Save();
        canvas.ResetMatrix();
        DrawBackdrop(canvas, stage);
        var toWindow = display.ToWindow;
        if (stage.Camera is { } camera)
        {
            var half = camera.HalfExtent;
            scene.DrawWorld(canvas, stage.Root, new Box(camera.Position - half, camera.Position + half), camera.ToScreen * toWindow);
        }

        scene.DrawScreen(canvas, stage.Root, display.Size, toWindow);
        canvas.RestoreToCount(save);
    }

    /// <summary>From then on only the view is drawn to.</summary>
    private void DrawBackdrop(SKCanvas canvas, Stage stage)
    {
        var display = stage.Display;
        if (sidesHeight != display.WindowHeight)
        {
            sidesHeight = display.WindowHeight;
            sides.Shader?.Dispose();
            sides.Shader = SKShader.CreateLinearGradient(SKPoint.Empty, new SKPoint(0f, sidesHeight), SideColors, SKShaderTileMode.Clamp);
        }

        var backdrop = stage.Camera?.Backdrop;
        if (backdrop is null || display.Left > 0 || display.Top > 0)
        {
            canvas.DrawPaint(sides);
        }

        // A little larger than the view, so that no edge of the picture shines through.
        var view = SKRect.Create(display.Left, display.Top, display.Width, display.Height);
        canvas.ClipRect(view);
        backdrop?.Draw(canvas, SKRect.Inflate(view, 1f, 1f));
    }
}
