using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Engine.Input;

/// <summary>Keys and typed text, told at the start of the next frame in the order in which they came.</summary>
public sealed class Keyboard
{
    private readonly Queue<Fed> fed = new();
    private readonly Dictionary<Key, int> held = new() { [Key.Up] = 0, [Key.Down] = 0, [Key.Left] = 0, [Key.Right] = 0 };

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

    /// <summary>Where the arrow keys point that are held down, each way from -1 to 1, y up. They move a caret while text is wanted.</summary>
    public Vector2 Arrows => TextArea is null ? new Vector2(held[Key.Right] - held[Key.Left], held[Key.Up] - held[Key.Down]) : Vector2.Zero;

    /// <summary>Tells that an arrow key went down or up.</summary>
    public void Hold(Key arrow, bool isDown)
    {
        if (held.ContainsKey(arrow))
        {
            held[arrow] = isDown ? 1 : 0;
        }
    }

    public void Press(Key key) => Press(new KeyPress(key));

    public void Press(in KeyPress press) => fed.Enqueue(new Fed(press, null, 0));

    public void Type(string text) => fed.Enqueue(new Fed(default, text, -1));

    public void Compose(string text, int caret) => fed.Enqueue(new Fed(default, text, Math.Clamp(caret, 0, text.Length)));

    /// <summary>Nobody tells any more when they go up.</summary>
    internal void LetGo()
    {
        foreach (var arrow in held.Keys)
        {
            held[arrow] = 0;
        }
    }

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
