namespace Quorvel.Engine.Input;

/// <summary>Keys by what they do, whatever the system's own shortcuts for it are. Letters and digits come as text.</summary>
public enum Key
{
    Escape,
    Enter,
    Tab,
    Up,
    Down,
    Left,
    Right,
    Home,
    End,
    Backspace,
    Delete,
    SelectAll,
    Copy,
    Cut,
    Paste,
}

/// <summary>One press of a key, or one of its repeats while it is held.</summary>
/// <param name="Key">The key.</param>
/// <param name="IsShifted">Moving the caret then selects.</param>
/// <param name="IsByWord">A whole word is meant instead of a letter.</param>
/// <param name="IsRepeat">The key is still held.</param>
public readonly record struct KeyPress(Key Key, bool IsShifted = false, bool IsByWord = false, bool IsRepeat = false);
