using Quorvel.Engine.Drawing;

namespace Quorvel.Engine.Input;

/// <summary>Keys and typed text, told at the start of the next frame in the order in which they came.</summary>
public sealed class Keyboard
{
    private readonly Queue<Fed> fed = new();

    public event Action<KeyPress>? Pressed;

    /// <summary>Finished characters, after dead keys and input methods.</summary>
    public event Action<string>? Typed;

    /// <summary>What an input method is still putting together, and the place of its caret in it. Empty when it is done.</summary>
    public event Action<string, int>? Composing;

    /// <summary>
    /// Where text is being typed, in pixels of the display; none while no text is wanted. Touch devices then show their
    /// keyboard, and input methods their suggestions beside it.
    /// </summary>
    public Box? TextArea { get; set; }

    public void Press(Key key) => Press(new KeyPress(key));

    public void Press(in KeyPress press) => fed.Enqueue(new Fed(press, null, 0));

    public void Type(string text) => fed.Enqueue(new Fed(default, text, -1));

    public void Compose(string text, int caret) => fed.Enqueue(new Fed(default, text, Math.Clamp(caret, 0, text.Length)));

    internal void Step()
    {
        while (fed.TryDequeue(out var next))
        {
            try
            {
                Tell(next);
            }
            catch (Exception exception)
            {
                EngineLog.Error("A listener of the keyboard failed", exception);
            }
        }
    }

    private void Tell(in Fed next)
    {
        if (next.Text is not { } text)
        {
            Pressed?.Invoke(next.Press);
        }
        else if (next.ComposingCaret < 0)
        {
            Typed?.Invoke(text);
        }
        else
        {
            Composing?.Invoke(text, next.ComposingCaret);
        }
    }

    private readonly record struct Fed(KeyPress Press, string? Text, int ComposingCaret);
}
