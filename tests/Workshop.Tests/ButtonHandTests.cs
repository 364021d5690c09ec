/*
 * Lets the simulated player press real buttons, with a gesture played frame by frame, and checks
 * what comes of it. The constructor sets the size of the display and lets the layout settle before
 * it builds the hand and the screen reader. Buttons that cannot be found end up in faults by way
 * of LostButtons.
 */
using System.Collections;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class ButtonHandTests : IDisposable
{
    private readonly PopupGame game = new();
    private readonly List<string> faults = [];
    private readonly ButtonHand buttons;

    public ButtonHandTests()
    {
        Stage.Current.Display.Resize(562, 1218);
        game.Camp.Frames(30);
        var hand = new Hand(Stage.Current, game.Camp.Context);
        buttons = new ButtonHand(hand, new ScreenReader(Stage.Current), new LostButtons(faults.Add).Note);
    }

    public void Dispose() => game.Dispose();

    /// <summary>On the second page of the shop, whose head is a picture.</summary>
    [Fact]
    public void ThePlayerBuysABuilding()
    {
        game.Player.discoveryBook.discoveredObjects.Add("burrow");
        GameServices.Wallet.SetCurrency("gold", 1000);
        GameServices.Wallet.SetCurrency("energy", 5);
        var errands = new Errands(buttons, new RandomSource(1), CampHabits.Middling) { Time = 60f };
        // Buy may have nothing to offer and give null, and the test then fails here.
        Do(errands.Buy()!.Value.Gesture);
        Assert.Equal(1, game.Player.ingamePurchases.dict.GetValueOrDefault("burrow"));
    }

    [Fact]
    public void AButtonThatIsGoneIsAFault()
    {
        // The popups are closed after each round, so that the next one starts from the camp again.
        for (var i = 0; i < 10; i++)
        {
            Do(buttons.Press("Shop"));
            Do(buttons.Press("Spend"));
            game.Ui.HideAllPopups();
            game.Camp.Frames(30);
        }

        // Ten rounds in vain make one fault, not ten.
        Assert.Equal(["The player never finds the button \"Spend\""], faults);
    }

    /// <summary>
    /// Steps the gesture before the camp, so that the frame already sees its input. It returns only
    /// when the gesture has ended.
    /// </summary>
    private void Do(IEnumerator gesture)
    {
        var doing = new Doing();
        doing.Start(gesture);
        while (doing.IsBusy)
        {
            doing.Step(1 / 60f);
            game.Camp.Frame();
            Stage.Current.EndFrame();
        }
    }
}
