/*
 * Toggles the console on a Tab press that is not a repeat, or on three quick clicks on a button at
 * the top of the screen. Create places that button on a canvas one order above the developer
 * windows. OnClicked counts the taps and starts the timer, and Step runs it down and forgets the
 * taps when it ends.
 */
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Opens and closes the console: with Tab, or with three taps on the middle of the screen's upper edge.</summary>
public sealed class TerminalListener(Terminal terminal) : SceneComponent, IStepped
{
    private const float TripleTapTime = .5f;

    private float timer;
    private int tapCount;

    public static void Create(Terminal terminal)
    {
        var root = DevWindow.CreateCanvas("TerminalListener", isOverOthers: true);
        var button = root.AddRect("Button", 420f, 40f).At(Corner.Top);
        button.Add(new HitArea());
        var listener = root.Add(new TerminalListener(terminal));
        button.Add<Button>().Clicked += listener.OnClicked;
    }

    public void Step()
    {
        if (timer > 0f)
        {
            timer -= Stage.Clock.RealDeltaTime;
            tapCount = timer > 0f ? tapCount : 0;
        }
    }

    protected override void OnWake() => Stage.Keyboard.Pressed += OnKey;

    protected override void OnDestroy() => Stage.Keyboard.Pressed -= OnKey;

    private void OnKey(KeyPress press)
    {
        if (press is { Key: Key.Tab, IsRepeat: false })
        {
            terminal.Toggle();
        }
    }

    private void OnClicked()
    {
        // Only the first tap starts the timer, so all three must fall within .5 s: taps at 0, .2
        // and .4 toggle, while with 0, .3 and .6 the last one counts as a new first.
        timer = timer > 0f ? timer : TripleTapTime;
        if (++tapCount == 3)
        {
            (timer, tapCount) = (0f, 0);
            terminal.Toggle();
        }
    }
}
