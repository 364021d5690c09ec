using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Lets pages of pictures go back to the system as soon as they are freed. Otherwise the C library of Linux begins to keep
/// them in one long heap, which then grows with every new size of the window.
/// </summary>
internal static partial class NativeMemory
{
    private const int MapThreshold = -3;
    private const int TrimThreshold = -1;
    private const int MostHeaps = -8;

    /// <summary>By then what was drawn for another size of the window is gone.</summary>
    private static readonly TimeSpan Soon = TimeSpan.FromSeconds(5);

    /// <summary>Popups, lands and levels come and go, and leave gaps too.</summary>
    private static readonly TimeSpan Often = TimeSpan.FromSeconds(10);

    private static readonly Timer reminder = new(static _ => GiveBack());

    public static void GiveBackFreedPictures()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        try
        {
            _ = SetOption(MapThreshold, 1 << 20);
            _ = SetOption(TrimThreshold, 4 << 20);

            // Otherwise each thread that paints keeps its own.
            _ = SetOption(MostHeaps, 2);
        }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException)
        {
            // Other C libraries give it back by themselves.
        }
    }

    /// <summary>
    /// Drawing all pictures anew leaves many small gaps, which the C library keeps: a quarter of the program. From then on it is
    /// asked for them again and again.
    /// </summary>
    public static void GiveBackSoon()
    {
        if (OperatingSystem.IsLinux())
        {
            reminder.Change(Soon, Often);
        }
    }

    private static void GiveBack()
    {
        try
        {
            _ = Trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries have no such gaps.
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint rest);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
