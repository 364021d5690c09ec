namespace Quorvel.Engine.Input;

/// <summary>Keys that mean something to the game or to a text field. Letters and digits come as text.</summary>
public enum Key
{
    Escape,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    Copy,
    Cut,
    Paste,
}

/// <summary>Key presses and typed text, told at the start of the next frame.</summary>
public sealed class Keyboard
{
    private readonly Queue<(Key Key, string? Text)> fed = new();

    /// <summary>Also for each repeat while the key is held.</summary>
    public event Action<Key>? Pressed;

    /// <summary>Finished characters, after dead keys and input methods.</summary>
    public event Action<string>? Typed;

    /// <summary>True while a text field has the focus: text is only typed then, and touch devices show their keyboard.</summary>
    public bool WantsText { get; set; }

    public void Press(Key key) => fed.Enqueue((key, null));

    public void Type(string text) => fed.Enqueue((default, text));

    internal void Step()
    {
        while (fed.TryDequeue(out var next))
        {
            try
            {
                if (next.Text is null)
                {
                    Pressed?.Invoke(next.Key);
                }
                else
                {
                    Typed?.Invoke(next.Text);
                }
            }
            catch (Exception exception)
            {
                EngineLog.Error("A listener of the keyboard failed", exception);
            }
        }
    }
}
