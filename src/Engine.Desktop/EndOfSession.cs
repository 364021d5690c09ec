/*
 * Puts a procedure of its own before that of the window, so that a last action runs while Windows
 * still waits for the answer to the message that ends the session. Expect stores the action and
 * swaps the procedures; from then on Take looks at the window's messages and hands them on to the
 * earlier one. On other systems the action is stored but not called.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>When the player signs out, Windows ends the program once it has taken that message. This is the last moment to save.</summary>
internal static unsafe partial class EndOfSession
{
    private const int Procedure = -4;
    private const uint EndSession = 0x16;

    private static Action? lastWish;
    private static nint usual;

    public static void Expect(nint window, Action lastWish)
    {
        EndOfSession.lastWish = lastWish;
        if (OperatingSystem.IsWindows())
        {
            // Call this once for a window: a second time, the earlier procedure would be Take
            // itself, which would then call itself without end.
            usual = SetWindowLongPtr(window, Procedure, (nint)(delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint>)&Take);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Take(nint window, uint message, nint isEnding, nint reason)
    {
        if (message == EndSession && isEnding != 0)
        {
            // No exception may leave a method that native code calls, or the program would end
            // here.
            try
            {
                lastWish?.Invoke();
            }
            catch (Exception exception)
            {
                EngineLog.Error("The session ends, and what was not saved is lost", exception);
            }
        }

        return CallWindowProc(usual, window, message, isEnding, reason);
    }

    [LibraryImport("user32.dll", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index, nint value);

    [LibraryImport("user32.dll", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);
}
