using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Lets each player's folder have one window. A later start leaves a wish there, a file; the window that is open comes
/// to the front and removes it.
/// </summary>
internal sealed partial class OnlyWindow : IDisposable
{
    private const int AnyProcess = -1;
    private const int MillisecondsBetweenLooks = 200;

    /// <summary>Enough for a window that is just opening, on a slow machine, or closing. One that takes longer hangs.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly string wish;
    private readonly FileStream? claim;
    private long nextLook;

    private OnlyWindow(string wish, FileStream? claim)
    {
        this.wish = wish;
        this.claim = claim;
    }

    /// <summary>Null when another window has come to the front instead.</summary>
    public static OnlyWindow? Open(string folder)
    {
        var wish = Path.Combine(folder, "window.wanted");
        var claimed = Path.Combine(folder, "window.lock");
        try
        {
            var claim = Claim(claimed);
            if (claim is null)
            {
                Ask(wish);
                for (var waiting = Stopwatch.StartNew(); claim is null && waiting.Elapsed < Patience; claim = Claim(claimed))
                {
                    Thread.Sleep(50);
                    if (!File.Exists(wish))
                    {
                        return null;
                    }
                }
            }

            Remove(wish);
            return new OnlyWindow(wish, claim);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The game finds out what is wrong with the folder, and has words for it.
            return new OnlyWindow(wish, claim: null);
        }
    }

    /// <summary>Whether a later start wants to see this window. Ask in each round: it looks only now and then.</summary>
    public bool TakeWish()
    {
        var now = Environment.TickCount64;
        if (claim is null || now < nextLook)
        {
            return false;
        }

        nextLook = now + MillisecondsBetweenLooks;
        return File.Exists(wish) && Remove(wish);
    }

    public void Dispose() => claim?.Dispose();

    /// <summary>The system frees the file with the process, however that ends. The file itself stays: deleted, two could hold it.</summary>
    private static FileStream? Claim(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, bufferSize: 0);
        }
        catch (IOException)
        {
            return null;
        }
    }

    private static void Ask(string wish)
    {
        if (OperatingSystem.IsWindows())
        {
            // Only the program that the player has just started may bring a window to the front, or let another do so.
            _ = AllowSetForegroundWindow(AnyProcess);
        }

        new FileStream(wish, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete).Dispose();
    }

    /// <summary>False while a virus scanner holds the file.</summary>
    private static bool Remove(string wish)
    {
        try
        {
            File.Delete(wish);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    [LibraryImport("user32.dll")]
    private static partial int AllowSetForegroundWindow(int processId);
}
