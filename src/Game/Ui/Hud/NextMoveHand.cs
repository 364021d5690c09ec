using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows a newcomer who stops playing what could be done next.</summary>
public sealed class NextMoveHand : SceneComponent, IStepped
{
    private const float Patience = 5f;

    /// <summary>Then it looks again, as the camp goes on by itself.</summary>
    private const float ShowTime = 9f;

    /// <summary>Who has turned to another place looks at it, or waits there for something: the view is not taken away at once.</summary>
    private const float PatienceToTurnView = 20f;

    private SceneNode? hand;
    private float idleTime;
    private float restTime;

    public void Step()
    {
        GameServices.Tutorial.IsShowingMoves = GameServices.Tutorial.IsNewcomer();
        var isLookingAround = Stage.Keyboard.Arrows != Vector2.Zero || Stage.Pointers.Pulled != Vector2.Zero;
        var isBusy = isLookingAround || Stage.Pointers.Fingers.Count > 0 || GameServices.Tutorial.IsTeaching || UIManager.Instance!.IsPopupOpen;
        idleTime = isBusy ? 0f : idleTime + Stage.Clock.RealDeltaTime;
        restTime = isBusy ? 0f : restTime + Stage.Clock.RealDeltaTime;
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
        if (GameServices.Tutorial.IsShowingMoves && QuestMoves.Find() is { } move && (move.IsSeen || restTime >= PatienceToTurnView))
        {
            hand = UIManager.Instance!.TutorialCanvas.AddRect("NextMove").Fill();
            hand.Add(new HintHand(move));
            idleTime = Patience;
        }
    }

    private void Hide()
    {
        hand?.Destroy();
        (hand, idleTime) = (null, MathF.Min(idleTime, Patience));
    }
}
