using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Plays a stage without a window and draws it to PNG files.</summary>
public static class StagePicture
{
    private const float Frame = 1f / 60f;

    /// <summary>Passes that much game time; one frame at least, so that everything has found its place.</summary>
    public static void Play(Stage stage, float seconds)
    {
        var frames = Math.Max(1, (int)MathF.Round(seconds / Frame));
        for (var i = 0; i < frames; i++)
        {
            stage.Step(Frame);
            stage.EndFrame();
        }
    }

    public static void Save(Stage stage, string file)
    {
        using var image = Draw(stage);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
        {
            Directory.CreateDirectory(folder);
        }

        using var stream = File.Create(file);
        data.SaveTo(stream);
    }

    /// <summary>As large as the display's window.</summary>
    public static SKImage Draw(Stage stage)
    {
        var display = stage.Display;
        using var surface = SKSurface.Create(new SKImageInfo(display.WindowWidth, display.WindowHeight, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new OutOfMemoryException($"No room for a picture of {display.WindowWidth} x {display.WindowHeight}");
        new FrameRenderer().Draw(surface.Canvas, stage);
        return surface.Snapshot();
    }
}
