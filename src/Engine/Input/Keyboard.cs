namespace Quorvel.Engine.Input;

/// <summary>The one key that means something to the game, told at the start of the next frame.</summary>
public sealed class Keyboard
{
    private int escapes;

    /// <summary>Also for each repeat while the key is held.</summary>
    public event Action? EscapePressed;

    public void PressEscape() => escapes++;

    internal void Step()
    {
        for (; escapes > 0; escapes--)
        {
            try
            {
                EscapePressed?.Invoke();
            }
            catch (Exception exception)
            {
                EngineLog.Error("A listener of the keyboard failed", exception);
            }
        }
    }
}
