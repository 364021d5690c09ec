using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quorvel.Engine.Scene;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Windows keeps a program inside its question for events for as long as the title bar or an edge of the window is held.
/// It asks for pictures meanwhile, and with these the game goes on.
/// </summary>
internal sealed unsafe class HeldWindow : IDisposable
{
    private static HeldWindow? current;

    private readonly GameWindow window;
    private readonly Stage stage;
    private readonly FrameLoop loop;
    private bool isDrawing;

    public HeldWindow(GameWindow window, Stage stage, FrameLoop loop)
    {
        (this.window, this.stage, this.loop) = (window, stage, loop);
        if (OperatingSystem.IsWindows())
        {
            current = this;
            SDL_AddEventWatch(&Watch, 0);
        }
    }

    public void Dispose()
    {
        if (current == this)
        {
            SDL_RemoveEventWatch(&Watch, 0);
            current = null;
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint userdata, SDL_Event* next)
    {
        // The 1 says that the question for events has not returned yet.
        if (next->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && next->window.data1 == 1)
        {
            current?.GoOn();
        }

        return true;
    }

    private void GoOn()
    {
        if (isDrawing)
        {
            return;
        }

        isDrawing = true;
        window.UpdateSize(stage.Display);
        loop.GoOn();
        isDrawing = false;
    }
}
