using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Words for whoever started the program by a double click on Windows, where nobody sees what it prints. Elsewhere the
/// console has them.
/// </summary>
public static unsafe partial class SystemMessages
{
    private static bool hasConsole;

    /// <summary>A program with a window has no console of its own there, but may write to that of the one who called it.</summary>
    public static void UseConsoleOfCaller() => hasConsole = OperatingSystem.IsWindows() && AttachConsole(-1) != 0;

    public static void Show(string message)
    {
        if (OperatingSystem.IsWindows() && !hasConsole)
        {
            SDL_ShowSimpleMessageBox(SDL.SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Shadeforge", message, null);
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int processId);
}
