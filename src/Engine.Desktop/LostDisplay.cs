using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>The X library ends the program at once when its display refuses something or is gone, unless the program has answers of its own.</summary>
internal static unsafe partial class LostDisplay
{
    private const string XLibrary = "libX11.so.6";

    /// <summary>Each picture may bring another.</summary>
    private const int MostErrorsTold = 20;

    private static Action? lastWish;
    private static int errors;

    /// <summary>Without the library there is no X display.</summary>
    private static bool HasXLibrary { get; } = OperatingSystem.IsLinux() && NativeLibrary.TryLoad(XLibrary, out _);

    /// <summary>
    /// Lets the program go on when the display refuses something. It does so already when it is asked for OpenGL and the
    /// driver cannot be loaded: call it before there is a window.
    /// </summary>
    public static void SurviveErrors()
    {
        if (HasXLibrary)
        {
            SetErrorHandler(&OnError);
        }
    }

    /// <summary>When the display is gone, this is the last moment to save.</summary>
    public static void Expect(Action lastWish)
    {
        LostDisplay.lastWish = lastWish;
        if (HasXLibrary)
        {
            SetLossHandler(&OnLost);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnError(nint display, Error* error)
    {
        if (++errors <= MostErrorsTold)
        {
            EngineLog.Warning($"The display refuses request {error->Request}.{error->Detail} with error {error->Code}");
        }

        return 0;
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

    [LibraryImport(XLibrary, EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, Error*, int> handler);

    [LibraryImport(XLibrary, EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetLossHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    /// <summary>As the X library lays it out.</summary>
    private readonly record struct Error(int Type, nint Display, nuint Resource, nuint Serial, byte Code, byte Request, byte Detail);
}
