using System.Numerics;
using Quorvel.Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>The window of the game: of any shape, sharp on dense displays.</summary>
internal sealed unsafe class GameWindow : IDisposable
{
    private readonly SDL_Window* window;
    private readonly IWindowCanvas canvas;
    private readonly WindowPlace place = new();
    private Box? textArea;

    /// <exception cref="StartException">There is no display, or no way to draw on it.</exception>
    public GameWindow(string title)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new StartException($"{title} needs a display, and none could be opened ({SDL_GetError()}).");
        }

        // Hidden until OpenGL has proved useful: a window cannot change how it is drawn to.
        var first = place.First;
        OpenGlCanvas.SetAttributes();
        window = OpenGlCanvas.MayExist ? Create(title, first, SDL_WindowFlags.SDL_WINDOW_OPENGL) : null;
        if (window != null && OpenGlCanvas.Create(window) is { } gl)
        {
            canvas = gl;
        }
        else
        {
            if (window != null)
            {
                SDL_DestroyWindow(window);
            }

            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
            window = Create(title, first, 0);
            if (window == null || SDL_GetWindowSurface(window) == null)
            {
                throw new StartException($"{title} needs a window, and none could be opened ({SDL_GetError()}).");
            }

            canvas = new MemoryCanvas(window);
        }

        SDL_SetWindowMinimumSize(window, 270, 480);
        SDL_ShowWindow(window);
        UnseenWindow.Watch(window);
        Reminder = new WindowReminder(window, title);
        place.Restore(window, first);
        KeepAwake(true);
    }

    public WindowReminder Reminder { get; }

    public GraphicsInfo Graphics => canvas.Graphics;

    public bool IsMinimized =>
        UnseenWindow.IsUnseen || (SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)) != 0;

    /// <summary>Pixels for each unit in which the system tells places in the window.</summary>
    public float Density => SDL_GetWindowPixelDensity(window) is > 0f and var density ? density : 1f;

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    public void ComeToFront()
    {
        // One that is only unseen would lose its maximised state.
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
        {
            SDL_RestoreWindow(window);
        }

        SDL_RaiseWindow(window);
    }

    /// <summary>Call it whenever the window has another place, size or state.</summary>
    public void NotePlace() => place.Note(window);

    public void ForgetPlace() => place.Erase();

    public void UpdateSize(Display display)
    {
        int width, height;
        if (SDL_GetWindowSizeInPixels(window, &width, &height) && width > 0 && height > 0)
        {
            var scale = SDL_GetWindowDisplayScale(window);
            display.Resize(width, height, 96f * (scale > 0f ? scale : 1f));
        }
    }

    public void Resize(Vector2 size) => SDL_SetWindowSize(window, (int)size.X, (int)size.Y);

    public SKCanvas Begin(Display display) => canvas.Begin(display.Width, display.Height);

    public void Show()
    {
        UnseenWindow.ExpectAnswer();
        canvas.Show();
    }

    /// <summary>Nobody touches anything for long while watching; a game that is put away must not hold the screen.</summary>
    public void KeepAwake(bool isOn)
    {
        if (isOn)
        {
            SDL_DisableScreenSaver();
        }
        else
        {
            SDL_EnableScreenSaver();
        }
    }

    /// <summary>Lets the player write, at a place on the display that input methods must not cover.</summary>
    public void TakeText(Display display, Box? area)
    {
        if (area == textArea)
        {
            return;
        }

        if (area is { } place)
        {
            var box = place.Transform(display.ToWindow * Matrix3x2.CreateScale(1f / Density));
            var size = Vector2.Max(box.Size, Vector2.One);
            var rectangle = new SDL_Rect { x = (int)box.Min.X, y = (int)box.Min.Y, w = (int)size.X, h = (int)size.Y };
            SDL_SetTextInputArea(window, &rectangle, 0);
            if (textArea is null)
            {
                SDL_StartTextInput(window);
            }
        }
        else
        {
            SDL_StopTextInput(window);
        }

        textArea = area;
    }

    public void Dispose()
    {
        place.Save(window);
        canvas.Dispose();
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static SDL_Window* Create(string title, SDL_Rect place, SDL_WindowFlags flags)
    {
        var window = SDL_CreateWindow(
            title, place.w, place.h, flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (window != null)
        {
            SDL_SetWindowPosition(window, place.x, place.y);
        }

        return window;
    }
}
