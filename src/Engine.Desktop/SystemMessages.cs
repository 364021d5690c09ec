using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Words for whoever started the program by a double click, where nobody sees what it prints.</summary>
public static unsafe partial class SystemMessages
{
    private const string Title = "Shadeforge";
    private const uint Error = 0x10;

    private static bool hasConsole;

    private static bool HasTerminal => !Console.IsInputRedirected || !Console.IsOutputRedirected || !Console.IsErrorRedirected;

    private static bool HasDisplay => (Environment.GetEnvironmentVariable("DISPLAY") ?? Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")) is not null;

    /// <summary>
    /// For a start with words behind the program's name, which may come from a script: that must not wait for somebody to read.
    /// On Windows a program with a window has no console of its own, but may write to that of the one who called it.
    /// </summary>
    public static void UseConsoleOfCaller() => hasConsole = !OperatingSystem.IsWindows() || AttachConsole(-1) != 0;

    public static void Show(string message)
    {
        if (hasConsole)
        {
            return;
        }

        if (OperatingSystem.IsWindows())
        {
            // By the system itself: what is missing may be a library of the game.
            _ = MessageBox(0, message, Title, Error);
        }
        else if (HasDisplay && !HasTerminal)
        {
            try
            {
                SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, message, null);
            }
            catch (DllNotFoundException)
            {
                // Then nothing here can open a window.
            }
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int processId);

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint type);
}
