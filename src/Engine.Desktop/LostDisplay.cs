using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>The X library ends the program at once when its display is gone. This is the last moment to save.</summary>
internal static unsafe partial class LostDisplay
{
    private static Action? lastWish;

    public static void Expect(Action lastWish)
    {
        LostDisplay.lastWish = lastWish;
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        try
        {
            SetHandler(&OnLost);
        }
        catch (Exception exception) when (exception is EntryPointNotFoundException or DllNotFoundException)
        {
            // Then no X display can be lost either.
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnLost(nint display)
    {
        try
        {
            lastWish?.Invoke();
        }
        catch (Exception exception)
        {
            EngineLog.Error("The display is gone, and so is what was not saved", exception);
        }

        return 0;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
