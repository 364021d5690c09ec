using System.Collections;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Finds buttons by what is written on them, and presses them.</summary>
/// <param name="hand">Presses.</param>
/// <param name="screen">Finds.</param>
/// <param name="looked">Told of each button that was looked for, and whether it was there.</param>
internal sealed class ButtonHand(Hand hand, ScreenReader screen, Action<string, bool> looked)
{
    public bool Sees(string text) => screen.Find(text) is not null;

    public IEnumerator Press(string text) => Press(text, () => screen.Find(text));

    /// <summary>The head of a page shows a picture: its place in the row says which it is.</summary>
    public IEnumerator PressTab(int page) => Press($"page {page + 1}", () => screen.FindTab(page));

    /// <summary>Something may have come in front of the button; then the player goes on with something else.</summary>
    private IEnumerator Press(string name, Func<Button?> find)
    {
        yield return .6f;
        var button = find();
        looked(name, button is not null);
        if (button is not null)
        {
            yield return hand.Tap(() => ScreenReader.MiddleOf(button));
        }
    }
}
