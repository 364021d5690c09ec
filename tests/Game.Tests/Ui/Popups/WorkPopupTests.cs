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
        game.Open("generator_popup", new GeneratorPopupProperties { entity = press });
        Assert.Contains("1/2", game.Read("generator_popup"));
        game.Press("generator_popup", "MAKE");
        game.Camp.Frames(30);
        Assert.True(fruit.isEnabled && game.Ui.IsActive("generator_popup"));

        Add("fruit_2");
        game.Camp.Frames(2);
        Assert.Contains("2/2", game.Read("generator_popup"));
        game.Press("generator_popup", "MAKE");
        game.Camp.Frames(30);
        Assert.True(press.hasGenerating && !fruit.isEnabled && !game.Ui.IsActive("generator_popup"));

        press.ReplaceGenerating(1000, 0);
        GameServices.Wallet.SetCurrency("gem", 60);
        game.Open("finish_generator_popup", new FinishGeneratorPopupProperties { entity = press });
        Assert.Contains("16m 39s", game.Read("finish_generator_popup"));
        game.Press("finish_generator_popup", "FINISH <size=70><sprite name=\"gem\">49");
        game.Camp.Frames(30);
        Assert.Equal((1, 11), (press.generator.actionStorage.Count, (int)GameServices.Wallet.GetCurrency("gem")));
        Assert.False(game.Ui.IsActive("finish_generator_popup"));
    }

    [Fact]
    public void WhoCannotPayIsLedToTheGems()
    {
        var press = Add("press");
        press.AddGenerating(1000, 0);
        GameServices.Wallet.SetCurrency("gem", 3);
        game.Open("finish_generator_popup", new FinishGeneratorPopupProperties { entity = press });
        game.Press("finish_generator_popup", "FINISH <size=70><sprite name=\"gem\">49");
        game.Camp.Frames(30);
        Assert.True(press.hasGenerating && game.Ui.IsActive("shop_popup") && game.Ui.IsActive("finish_generator_popup"));
    }

    [Fact]
    public void TheBellWakesTheNextAndThenTheRest()
    {
        var home = Add("burrow");
        var minions = Enumerable.Range(0, 3).Select(_ => AddSleeper(home)).ToArray();
        game.Camp.Frames(30);
        GameServices.Wallet.SetCurrency("gem", 50);
        game.Open("minion_bell_popup", new MinionBellPopupProperties { entity = home });
        game.Press("minion_bell_popup", "Next in line\n<sprite name=\"gem\">4");
        game.Camp.Frames(30);
        Assert.Equal([true, false, false], minions.Select(minion => minion.isAvailable));
        game.Ui.HidePopup("generic_popup");

        game.Press("minion_bell_popup", "All (2)\n<sprite name=\"gem\">8");
        game.Camp.Frames(30);
        Assert.Contains("2 minions recovered their energy.", game.Read("generic_popup"));
        Assert.All(minions, minion => Assert.True(minion.isAvailable));
        Assert.Equal((38, false), ((int)GameServices.Wallet.GetCurrency("gem"), game.Ui.IsActive("minion_bell_popup")));
    }

    private GameEntity Add(string id) =>
        GameServices.Entity.CreateCampObject(id, game.Camp.Grid.Presenter.GetWorldPosition(new Vector2Int(17, 5)));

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
