using System.Collections;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What a simulated player makes of hints.</summary>
public enum Temper
{
    /// <summary>Plays on as if there were none.</summary>
    Hurries,

    /// <summary>Does what the hand shows.</summary>
    Follows,

    /// <summary>Does something else first.</summary>
    Opposes,

    /// <summary>Touches nothing until long after the hint has gone.</summary>
    Sleeps,
}

/// <summary>Lets the tutorial reach a player, once for each step.</summary>
internal sealed class Pupil(Stage stage, Hand hand, ScreenReader screen, Temper temper)
{
    private const float Reading = 1.5f;
    private const float Nap = 25f;

    private StepTutorialNode? known;

    /// <summary>Null when there is nothing new, or nothing that the player cares for.</summary>
    public IEnumerator? React()
    {
        // A page holds up everybody until it is closed.
        if (UIManager.Instance?.TutorialCanvas.GetInChildren<StepButton>() is { Node: RectNode button })
        {
            return Read(button);
        }

        if (temper == Temper.Hurries || AppServices.Tutorial.CurrentStepNode is not { } step || step == known
            || UIManager.Instance?.TutorialCanvas.GetInChildren<HintHand>() is not { } pointing)
        {
            return null;
        }

        known = step;
        return temper switch
        {
            Temper.Follows => Follow(pointing.Gesture),
            Temper.Opposes => LookElsewhere(),
            _ => Sleep(),
        };
    }

    private IEnumerator Read(RectNode button)
    {
        yield return Reading;
        yield return hand.Tap(() => button.PointAt(new(.5f)));
    }

    private static IEnumerator Sleep()
    {
        yield return Nap;
    }

    private IEnumerator Follow(TutorialGesture gesture)
    {
        yield return Reading;
        if (!gesture.FindTarget())
        {
            yield break;
        }

        var (start, end) = gesture.Points;
        yield return gesture.Taps > 0 ? hand.Tap(() => start, gesture.Taps) : hand.Pan(start, end - start);
        yield return Reading;
    }

    private IEnumerator LookElsewhere()
    {
        yield return Reading;
        if (screen.Find("Menu") is { } menu)
        {
            yield return hand.Tap(() => ScreenReader.MiddleOf(menu));
            yield return Reading;
        }

        yield return hand.Pan(stage.Display.Size / 2f, new(80f, 0f));
    }
}
