using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Draws with the processors, where there is no OpenGL. A frame is noted down first; then each processor draws one strip
/// of it.
/// </summary>
internal sealed unsafe class MemoryCanvas(SDL_Window* window) : IWindowCanvas
{
    private const int LeastHeight = 32;

    private readonly SKPictureRecorder recorder = new();
    private SKSurface[] strips = [];
    private SDL_Surface* picture;
    private SKSizeI size;

    public string Description => "the processor";

    public SKCanvas Begin(int width, int height)
    {
        if (size != new SKSizeI(width, height))
        {
            Free();
            Allocate(width, height);
        }

        return recorder.BeginRecording(SKRect.Create(width, height), useRTree: true);
    }

    public void Show()
    {
        using (var frame = recorder.EndRecording())
        {
            Parallel.For(0, strips.Length, i =>
            {
                var canvas = strips[i].Canvas;
                canvas.ResetMatrix();
                canvas.Translate(0f, -StripTop(i));
                canvas.DrawPicture(frame);
            });
        }

        // While the window is being resized its surface may be gone or have another size; the next picture fits again.
        var shown = SDL_GetWindowSurface(window);
        if (shown != null && SDL_BlitSurface(picture, null, shown, null))
        {
            SDL_UpdateWindowSurface(window);
        }
    }

    public void Dispose()
    {
        Free();
        recorder.Dispose();
    }

    private void Allocate(int width, int height)
    {
        size = new SKSizeI(width, height);
        picture = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        if (picture == null)
        {
            throw new InvalidOperationException($"The window cannot be drawn to: {SDL_GetError()}");
        }

        strips = new SKSurface[Math.Clamp(height / LeastHeight, 1, Environment.ProcessorCount)];
        for (var i = 0; i < strips.Length; i++)
        {
            var top = StripTop(i);
            var info = new SKImageInfo(width, StripTop(i + 1) - top, SKColorType.Bgra8888, SKAlphaType.Premul);
            strips[i] = SKSurface.Create(info, picture->pixels + (top * picture->pitch), picture->pitch);
        }
    }

    private int StripTop(int index) => size.Height * index / strips.Length;

    private void Free()
    {
        foreach (var strip in strips)
        {
            strip.Dispose();
        }

        strips = [];
        if (picture != null)
        {
            SDL_DestroySurface(picture);
            picture = null;
        }
    }
}
