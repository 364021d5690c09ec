using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Draws with the processor, where there is no OpenGL.</summary>
internal sealed unsafe class MemoryCanvas(SDL_Window* window) : IWindowCanvas
{
    private SKSurface? surface;
    private SKPixmap? pixels;
    private SDL_Surface* picture;

    public string Description => "processor";

    public SKCanvas Begin(int width, int height)
    {
        if (pixels is null || pixels.Width != width || pixels.Height != height)
        {
            Free();
            surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul))
                ?? throw new InvalidOperationException("The window cannot be drawn to");
            pixels = surface.PeekPixels();
            picture = SDL_CreateSurfaceFrom(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, pixels.GetPixels(), pixels.RowBytes);
        }

        return surface!.Canvas;
    }

    public void Show()
    {
        // While the window is being resized its surface may be gone or have another size; the next picture fits again.
        var shown = SDL_GetWindowSurface(window);
        if (shown != null && SDL_BlitSurface(picture, null, shown, null))
        {
            SDL_UpdateWindowSurface(window);
        }
    }

    public void Dispose() => Free();

    private void Free()
    {
        if (picture != null)
        {
            SDL_DestroySurface(picture);
            picture = null;
        }

        pixels?.Dispose();
        surface?.Dispose();
    }
}
