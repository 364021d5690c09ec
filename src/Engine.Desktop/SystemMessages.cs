using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Words for whoever started the program by a double click on Windows, where nobody sees what it prints. Elsewhere the
/// console has them.
/// </summary>
public static partial class SystemMessages
{
    private const uint Error = 0x10;

    private static bool hasConsole;

    /// <summary>A program with a window has no console of its own there, but may write to that of the one who called it.</summary>
    public static void UseConsoleOfCaller() => hasConsole = OperatingSystem.IsWindows() && AttachConsole(-1) != 0;

    public static void Show(string message)
    {
        if (OperatingSystem.IsWindows() && !hasConsole)
        {
            // By the system itself: what is missing may be a library of the game.
            _ = MessageBox(0, message, "Shadeforge", Error);
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(int processId);

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint type);
}
