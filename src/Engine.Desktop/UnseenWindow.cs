using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Wayland does not tell that a window is minimised or lies on another desktop. But it answers each picture once it is time
/// for the next, and nobody waits for pictures that nobody sees. Some desktops answer these too, but only once a second.
/// </summary>
internal static unsafe partial class UnseenWindow
{
    private const string WaylandLibrary = "libwayland-client.so.0";

    /// <summary>A surface's request to hear when it is time for the next picture.</summary>
    private const uint Frame = 3;

    /// <summary>More than a busy desktop leaves without an answer.</summary>
    private const int MostUnanswered = 30;

    /// <summary>In milliseconds. Who takes longer does not show the window.</summary>
    private const int LongestAnswer = 500;

    private static readonly nint* listener = (nint*)RuntimeHelpers.AllocateTypeAssociatedMemory(typeof(UnseenWindow), sizeof(nint));

    private static nint surface;
    private static nint answerType;
    private static bool isWaiting;
    private static long asked;
    private static int unanswered;

    public static bool IsUnseen => unanswered > MostUnanswered;

    /// <summary>An unseen window was answered after all. How soon its next picture is tells whether it is seen again.</summary>
    public static bool NeedsPicture => IsUnseen && !isWaiting;

    /// <summary>Elsewhere than on Wayland a window never counts as unseen.</summary>
    public static void Watch(SDL_Window* window)
    {
        surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        if (surface != 0)
        {
            answerType = NativeLibrary.GetExport(NativeLibrary.Load(WaylandLibrary), "wl_callback_interface");
            *listener = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&OnAnswer;
        }
    }

    /// <summary>Call it before each picture is shown.</summary>
    public static void ExpectAnswer()
    {
        if (surface == 0)
        {
            return;
        }

        unanswered++;
        if (!isWaiting)
        {
            isWaiting = true;
            asked = Environment.TickCount64;
            nint answer = 0;
            AddListener(Request(surface, Frame, &answer, answerType), listener, 0);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnAnswer(nint data, nint answer, uint time)
    {
        Destroy(answer);
        isWaiting = false;
        if (IsUnseen)
        {
            // Ends the wait for events: the next picture must not come so late that its answer seems quick.
            var news = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
            SDL_PushEvent(&news);
        }

        if (Environment.TickCount64 - asked < LongestAnswer)
        {
            unanswered = 0;
        }
    }

    [LibraryImport(WaylandLibrary, EntryPoint = "wl_proxy_marshal_array_constructor")]
    private static partial nint Request(nint target, uint request, nint* arguments, nint answerType);

    [LibraryImport(WaylandLibrary, EntryPoint = "wl_proxy_add_listener")]
    private static partial int AddListener(nint target, nint* listener, nint data);

    [LibraryImport(WaylandLibrary, EntryPoint = "wl_proxy_destroy")]
    private static partial void Destroy(nint target);
}
