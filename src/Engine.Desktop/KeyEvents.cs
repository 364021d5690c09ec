/*
 * Turns a pressed key into the game's own key, together with Shift, a modifier that depends on the
 * system, and whether the key repeats. Read first finds out whether the command modifier is held,
 * then maps the key code, and gives null where no case fits.
 */
using Quorvel.Engine.Input;
using SDL;

namespace Quorvel.Engine.Desktop;

/// <summary>Knows the shortcuts for editing text on each system.</summary>
internal static class KeyEvents
{
    private const SDL_Keymod Control = SDL_Keymod.SDL_KMOD_CTRL;
    private const SDL_Keymod Option = SDL_Keymod.SDL_KMOD_ALT;

    private static readonly bool IsMac = OperatingSystem.IsMacOS();

    /// <summary>None for a key that nothing in a game listens to.</summary>
    public static KeyPress? Read(in SDL_KeyboardEvent pressed)
    {
        // The right Alt key of some keyboards reports itself as Control and Alt, and then writes signs.
        var isCommand = IsMac ? (pressed.mod & SDL_Keymod.SDL_KMOD_GUI) != 0 : (pressed.mod & Control) != 0 && (pressed.mod & Option) == 0;
        // The first case that fits wins, so the Mac's Command with an arrow must stand before the
        // plain arrows, or Command and Left would give Left and not Home. Letters without the
        // command modifier give null, as does Tab with Control or Alt.
        Key? key = pressed.key switch
        {
            SDL_Keycode.SDLK_A when isCommand => Key.SelectAll,
            SDL_Keycode.SDLK_C when isCommand => Key.Copy,
            SDL_Keycode.SDLK_X when isCommand => Key.Cut,
            SDL_Keycode.SDLK_V when isCommand => Key.Paste,
            SDL_Keycode.SDLK_LEFT when isCommand && IsMac => Key.Home,
            SDL_Keycode.SDLK_RIGHT when isCommand && IsMac => Key.End,
            SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
            SDL_Keycode.SDLK_TAB when (pressed.mod & (Control | Option)) == 0 => Key.Tab,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            _ => null,
        };
        // The third value is Option on a Mac, and the command modifier elsewhere: Control and Left
        // on Windows give Left with true.
        return key is { } known
            ? new KeyPress(known, (pressed.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, IsMac ? (pressed.mod & Option) != 0 : isCommand, pressed.repeat)
            : null;
    }
}
