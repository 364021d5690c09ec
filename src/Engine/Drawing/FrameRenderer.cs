using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws the frames of a stage as its display shows them: backdrop, world, interface. The canvas has the size of the display
/// and may be that of a window or of a PNG file.
/// </summary>
public sealed class FrameRenderer
{
    private readonly SceneRenderer scene = new();
    private readonly Backdrop backdrop = new();
    private readonly StillScene behindCurtain = new();
    private readonly Action<SKCanvas> drawBehind;
    private Stage stage = null!;

    public FrameRenderer() => drawBehind = DrawBehindCurtain;

    public void Draw(SKCanvas canvas, Stage shown)
    {
        stage = shown;
        var (save, ui) = (canvas.Save(), UiRoot.Of(stage));
        canvas.ResetMatrix();
        FittedPicture.AreUseful = canvas.Context is null;
        if (behindCurtain.Holds(stage, ui.Curtain))
        {
            behindCurtain.Draw(canvas, stage.Display, drawBehind);
            ui.Pass.Divide(ui.Curtain!.Shade, isAfter: true);
            ui.DrawScreen(canvas, stage.Display.ToWindow);
            ui.Pass.Divide(null, isAfter: false);
        }
        else
        {
            DrawAll(canvas);
        }

        canvas.RestoreToCount(save);
        FittedPicture.AreUseful = false;
        stage.Display.Pictures++;
    }

    /// <summary>The world alone, in any size; as much of it is seen from top to bottom as on the display.</summary>
    internal static void DrawView(SKCanvas canvas, Stage stage, int width, int height)
    {
        if (stage.Camera is not { } camera)
        {
            return;
        }

        var half = new Vector2(camera.Size * width / height, camera.Size);
        camera.Backdrop?.Fill(canvas, width, height);
        new SceneRenderer().DrawArea(canvas, stage.Root, new Box(camera.Position - half, camera.Position + half), width, height);
    }

    private void DrawBehindCurtain(SKCanvas canvas)
    {
        var ui = UiRoot.Of(stage);
        ui.Pass.Divide(ui.Curtain!.Shade, isAfter: false);
        DrawAll(canvas);
    }

    private void DrawAll(SKCanvas canvas)
    {
        backdrop.Draw(canvas, stage.Display, stage.Camera?.Backdrop);
        if (stage.Camera is { } camera)
        {
            var half = camera.HalfExtent;
            scene.DrawWorld(canvas, stage.Root, new Box(camera.Position - half, camera.Position + half), camera.ToScreen * stage.Display.ToWindow);
        }

        UiRoot.Of(stage).DrawScreen(canvas, stage.Display.ToWindow);
    }
}
