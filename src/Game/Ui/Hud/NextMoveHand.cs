using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows a newcomer who stops playing what could be done next, and everybody the merge that ends the way.</summary>
public sealed class NextMoveHand : SceneComponent, IStepped
{
    private const float Patience = 5f;

    /// <summary>Then it looks again, as the camp goes on by itself.</summary>
    private const float ShowTime = 9f;

    private SceneNode? hand;
    private float idleTime;
    private bool hasLedToLast;

    public void Step()
    {
        GameServices.Tutorial.IsShowingMoves = GameServices.Tutorial.IsNewcomer();
        var isBusy = Stage.Pointers.Fingers.Count > 0 || GameServices.Tutorial.IsTeaching || UIManager.Instance!.IsPopupOpen;
        idleTime = isBusy ? 0f : idleTime + Stage.Clock.RealDeltaTime;
        if (hand is not null && (isBusy || idleTime >= Patience + ShowTime))
        {
            Hide();
        }
        else if (hand is null && idleTime >= Patience)
        {
            Show();
        }
    }

    protected override void OnDisable() => Hide();

    private void Show()
    {
        idleTime = 0f;
        if ((GameServices.Tutorial.IsShowingMoves ? QuestMoves.Find() : FindLast()) is { } move)
        {
            hand = UIManager.Instance!.TutorialCanvas.AddRect("NextMove").Fill();
            hand.Add(new HintHand(move));
            idleTime = Patience;
        }
    }

    /// <summary>The hand turns the view to it once; who looks elsewhere afterwards is left alone.</summary>
    private TutorialGesture? FindLast()
    {
        if (QuestMoves.FindLast() is not { } move || (hasLedToLast && !move.IsSeen))
        {
            return null;
        }

        hasLedToLast = true;
        return move;
    }

    private void Hide()
    {
        hand?.Destroy();
        (hand, idleTime) = (null, MathF.Min(idleTime, Patience));
    }
}
