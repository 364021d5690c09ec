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

    /// <exception cref="StartException">The file cannot be written.</exception>
    public static void Save(Stage stage, string file)
    {
        using var image = Draw(stage);
        Save(image, file);
    }

    /// <summary>Needs no stage, so any thread may do it.</summary>
    /// <exception cref="StartException">The file cannot be written.</exception>
    public static void Save(SKImage image, string file)
    {
        // Several times as quick as the best compression, for files a fifth larger.
        using var pixels = image.PeekPixels();
        try
        {
            if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            {
                Directory.CreateDirectory(folder);
            }

            using var stream = File.Create(file);
            pixels.Encode(stream, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"The picture cannot be written: {exception.Message}", exception);
        }
    }

    /// <summary>What the camera sees at this moment, without the interface, as a PNG file without transparency.</summary>
    public static byte[] EncodeView(Stage stage, int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque))
            ?? throw new OutOfMemoryException($"No room for a picture of {width} x {height}");
        FrameRenderer.DrawView(surface.Canvas, stage, width, height);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>As large as the display.</summary>
    public static SKImage Draw(Stage stage)
    {
        var display = stage.Display;
        using var surface = SKSurface.Create(new SKImageInfo(display.Width, display.Height, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new OutOfMemoryException($"No room for a picture of {display.Width} x {display.Height}");
        new FrameRenderer().Draw(surface.Canvas, stage);
        return surface.Snapshot();
    }
}
