using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class NewsPopupTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ADiscoveryShowsWhatWasFoundAndWhatItPaid()
    {
        GameServices.Entity.CreateCampObject("tree_4", game.Camp.Context.GetGroup(GameMatcher.Empty).First().gridElement.position);
        game.Camp.Frames(120);

        var text = game.Read("new_discovery_popup");
        Assert.Contains("Blossom tree", text);
        Assert.Contains("LVL4", text);
        Assert.Contains("<sprite name=\"gem\">1", text);
        game.Press("new_discovery_popup", "GREAT");
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive("new_discovery_popup"));
    }

    [Fact]
    public void TheNewsOfALandOpensIt()
    {
        game.Player.ReplacePower(CampRules.PowerFor(land: 1));
        game.Camp.Frames(10);
        game.Player.ReplacePower(CampRules.PowerFor(land: 1) + 1);
        game.Camp.Frames(120);
        Assert.Empty(game.Player.unlockedLands.indices);

        game.Press("new_area_unlocked_popup", "SHOW");
        game.Camp.Frames(60);
        Assert.Equal([1], game.Player.unlockedLands.indices);
        Assert.Null(game.Camp.Context.GetEntityWithLockedLand(1));
    }
}
