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
    private SDL_Surface* own;
    private nint pixels;

    public GraphicsInfo Graphics { get; } = new("the processor", IsMultiThreaded: true);

    public SKCanvas Begin(int width, int height)
    {
        picture = SDL_GetWindowSurface(window);
        if (picture == null || (picture->w, picture->h) != (width, height) || !IsDrawable(picture->format))
        {
            picture = FindOwn(width, height);
        }
        else if (own != null)
        {
            SDL_DestroySurface(own);
            own = null;
        }

        if (strips is null || picture->pixels != pixels || (strips.Width, strips.Height) != (width, height))
        {
            strips?.Dispose();
            pixels = picture->pixels;
            strips = new Strips(width, height, pixels, picture->pitch);
        }

        return strips.Begin();
    }

    public void Show()
    {
        strips!.Finish();

        // While the window is being resized its surface may be gone or have another size; the next picture fits again.
        var shown = SDL_GetWindowSurface(window);
        if (shown != null && (shown == picture || SDL_BlitSurface(picture, null, shown, null)))
        {
            SDL_UpdateWindowSurface(window);
        }
    }

    public void Dispose()
    {
        strips?.Dispose();
        SDL_DestroySurface(own);
    }

    private static bool IsDrawable(SDL_PixelFormat format) =>
        format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;

    /// <summary>For screens with other colours, and while the window has another size than the game knows of.</summary>
    private SDL_Surface* FindOwn(int width, int height)
    {
        if (own == null || (own->w, own->h) != (width, height))
        {
            SDL_DestroySurface(own);
            own = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        }

        return own != null ? own : throw new InvalidOperationException($"The window cannot be drawn to: {SDL_GetError()}");
    }
}
