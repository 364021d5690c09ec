/*
 * Follows machines from their parts to the finished product, and sleeping minions until the bell
 * wakes them. The tests build the camp they need with Add and AddSleeper, open the popup for that
 * machine or home, and check the popup's text together with the state of the entities. Several
 * change the camp while the popup is open, so its figures have to keep up.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

/// <summary>Machines and homes, from the popups that hang on them.</summary>
public sealed class WorkPopupTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AMachineStartsWhenAllPartsAreThereAndFinishesForGems()
    {
        var press = Add("press");
        var fruit = Add("fruit_2");
        game.Open(() => GeneratorPopup.Open(press));
        Assert.Contains("1/2", game.Read(GeneratorPopup.Id));
        // One of two parts is there, so the press must neither use up the fruit nor close the
        // popup.
        game.Press(GeneratorPopup.Id, "MAKE");
        game.Camp.Frames(30);
        Assert.True(fruit.isEnabled && game.Ui.IsActive(GeneratorPopup.Id));

        Add("fruit_2");
        game.Camp.Frames(2);
        Assert.Contains("2/2", game.Read(GeneratorPopup.Id));
        game.Press(GeneratorPopup.Id, "MAKE");
        game.Camp.Frames(30);
        // The work has begun and the fruit is spent, which shows as isEnabled being false.
        Assert.True(press.hasGenerating && !fruit.isEnabled && !game.Ui.IsActive(GeneratorPopup.Id));

        // Time runs while the popup opens, so of 1000 seconds 999 are shown: 16 × 60 + 39.
        // Finishing costs 49 of the 60 gems and leaves 11.
        press.ReplaceGenerating(1000, 0);
        GameServices.Wallet.SetCurrency("gem", 60);
        game.Open(() => FinishGeneratorPopup.Open(press));
        Assert.Contains("16m 39s", game.Read(FinishGeneratorPopup.Id));
        game.Press(FinishGeneratorPopup.Id, "FINISH <size=70><sprite name=\"gem\">49");
        game.Camp.Frames(30);
        Assert.Equal((1, 11), (press.generator.actionStorage.Count, (int)GameServices.Wallet.GetCurrency("gem")));
        Assert.False(game.Ui.IsActive(FinishGeneratorPopup.Id));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AMachineHearsOfFoodThatComesFromABackOrABubble(bool isCarried)
    {
        var press = Add("press");
        Add("fruit_2");
        var fruit = Add("fruit_2");
        // One fruit lies free, and the other is on a minion's back or in a bubble. Neither of
        // these counts as a part, so the machine starts at 1/2.
        if (isCarried)
        {
            fruit.CarryTo(Add("minion_1"), fruit.position.value.Flat());
        }
        else
        {
            // The fruit leaves the board before it goes into the bubble, so that it is not in both
            // places.
            CampBoard.TakeOff(fruit);
            fruit.AddToBubble(null);
        }

        game.Camp.Frame();
        game.Open(() => GeneratorPopup.Open(press));
        Assert.Contains("1/2", game.Read(GeneratorPopup.Id));
        // A bubble has to be tapped to give up its fruit; a carried fruit needs just the frames
        // that follow. The popup stays open throughout and must reach 2/2 by itself.
        foreach (var bubble in game.Camp.Objects.Where(entity => entity.hasBubble))
        {
            bubble.isTapped = true;
        }

        game.Camp.Frames(300);
        Assert.Contains("2/2", game.Read(GeneratorPopup.Id));
    }

    [Fact]
    public void WhoCannotPayIsLedToTheGems()
    {
        var press = Add("press");
        press.AddGenerating(1000, 0);
        GameServices.Wallet.SetCurrency("gem", 3);
        game.Open(() => FinishGeneratorPopup.Open(press));
        game.Press(FinishGeneratorPopup.Id, "FINISH <size=70><sprite name=\"gem\">49");
        game.Camp.Frames(30);
        // With 3 gems against a price of 49 the work goes on, and the shop opens without closing
        // the popup that sent the player there.
        Assert.True(press.hasGenerating && game.Ui.IsActive(ShopPopup.Id) && game.Ui.IsActive(FinishGeneratorPopup.Id));
    }

    [Fact]
    public void TheBellWakesTheNextAndThenTheRest()
    {
        var home = Add("burrow");
        var minions = Enumerable.Range(0, 3).Select(_ => AddSleeper(home)).ToArray();
        game.Camp.Frames(30);
        GameServices.Wallet.SetCurrency("gem", 50);
        game.Open(() => MinionBellPopup.Open(home));
        // Waking costs 4 gems a minion: the next in line takes 50 to 46, and the two others for 8
        // take it to 38.
        game.Press(MinionBellPopup.Id, "Next in line\n<sprite name=\"gem\">4");
        game.Camp.Frames(30);
        Assert.Equal([true, false, false], minions.Select(minion => minion.isAvailable));
        // Clears the news of the first waking, so that the text read later belongs to the second.
        game.Ui.HidePopup(GenericPopup.Id);

        game.Press(MinionBellPopup.Id, "All (2)\n<sprite name=\"gem\">8");
        game.Camp.Frames(30);
        Assert.Contains("2 minions recovered their energy.", game.Read(GenericPopup.Id));
        Assert.All(minions, minion => Assert.True(minion.isAvailable));
        Assert.Equal((38, false), ((int)GameServices.Wallet.GetCurrency("gem"), game.Ui.IsActive(MinionBellPopup.Id)));
    }

    private GameEntity Add(string id) =>
        GameServices.Entity.CreateCampObject(id, game.Camp.Grid.Presenter.GetWorldPosition(new Vector2Int(17, 5)));

    /// <summary>
    /// The link has to be made on both sides: the minion keeps the id of its home, and the home
    /// keeps the minion in its queue. The order of calls is the order in the queue, and so decides
    /// who is next in line.
    /// </summary>
    private GameEntity AddSleeper(GameEntity home)
    {
        var minion = Add("minion_1");
        minion.ReplaceHarvester(0);
        minion.isAvailable = false;
        minion.AddSleeping(home.uniqueId.id);
        home.home.queue.Add(minion.uniqueId.id);
        return minion;
    }
}
