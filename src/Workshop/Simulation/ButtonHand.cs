using System.Collections;

namespace Quorvel.Shadeforge;

/// <summary>Finds buttons by what is written on them, and presses them.</summary>
internal sealed class ButtonHand(Hand hand, ScreenReader screen)
{
    public bool Sees(string text) => screen.Find(text) is not null;

    /// <summary>Nothing happens when there is no such button.</summary>
    public IEnumerator Press(string text)
    {
        yield return .6f;
        if (screen.Find(text) is { } button)
        {
            yield return hand.Tap(() => ScreenReader.MiddleOf(button));
        }
    }
}
