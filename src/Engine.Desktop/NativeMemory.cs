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
        }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException)
        {
            // Other C libraries give it back by themselves.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
