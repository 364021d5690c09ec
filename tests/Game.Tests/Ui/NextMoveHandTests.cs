using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class NextMoveHandTests
{
    private const int Patience = 6 * 60;

    [Fact]
    public void ANewcomerWhoStopsIsShownTheNextMoveUntilHeGoesOn()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        HintHand? Hand() => game.Ui.TutorialCanvas.GetInChildren<HintHand>();

        game.Camp.Frames(Patience);
        Assert.Equal("Camp@tree_1", Hand()?.Gesture.Picture);

        Stage.Current.Pointers.Press(1, new Vector2(5f, 5f));
        game.Camp.Frame();
        Assert.Null(Hand());

        Stage.Current.Pointers.Lift(1, new Vector2(5f, 5f));
        game.Open(SettingsPopup.Open);
        game.Camp.Frames(Patience);
        Assert.Null(Hand());

        game.Ui.HideAllPopups();
        game.Camp.Frames(Patience);
        Assert.NotNull(Hand());

        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.DAILYQUESTS_1);
        game.Camp.Frames(3 * Patience);
        Assert.Null(Hand());
    }
}
