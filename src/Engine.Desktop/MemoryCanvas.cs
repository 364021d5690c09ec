using Quorvel.Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Draws with the processors, where there is no graphics card.</summary>
internal sealed unsafe class MemoryCanvas(SDL_Window* window) : IWindowCanvas
{
    private Strips? strips;
    private SDL_Surface* picture;

    public string Description => "the processor";

    public SKCanvas Begin(int width, int height)
    {
        if (picture == null || picture->w != width || picture->h != height)
        {
            Free();
            picture = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            if (picture == null)
            {
                throw new InvalidOperationException($"The window cannot be drawn to: {SDL_GetError()}");
            }

            strips = new Strips(width, height, picture->pixels, picture->pitch);
        }

        return strips!.Begin();
    }

    public void Show()
    {
        strips!.Finish();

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
        strips?.Dispose();
        strips = null;
        if (picture != null)
        {
            SDL_DestroySurface(picture);
            picture = null;
        }
    }
}
