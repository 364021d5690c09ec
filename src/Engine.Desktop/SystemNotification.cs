using System.Runtime.InteropServices;

namespace Quorvel.Engine.Desktop;

/// <summary>The notifications of the system, as far as it has any.</summary>
internal static partial class SystemNotification
{
    /// <summary>Its number, to take it back; 0 when the system shows none.</summary>
    public static uint Show(string title, string text) => SDL_RequestNotificationPermission() ? SDL_ShowNotification(title, text, 0, 0, 0) : 0;

    public static void Remove(uint id) => SDL_RemoveNotification(id);

    // The package knows these functions, but has no C# names for them yet.
    [LibraryImport("SDL3")]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RequestNotificationPermission();

    [LibraryImport("SDL3", StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(string title, string message, nint image, nint actions, int actionCount);

    [LibraryImport("SDL3")]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RemoveNotification(uint id);
}
