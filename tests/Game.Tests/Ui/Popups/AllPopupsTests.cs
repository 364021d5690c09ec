/*
 * Takes the popups in Screens.PopupIds one after another through a broken-off opening, a second
 * opening and a close, and checks that the listener counts return to where they began. One running
 * game serves the whole loop.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class AllPopupsTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Closed in the middle of opening, opened anew, and closed for good.</summary>
    [Fact]
    public void PopupsLeaveNothingBehind()
    {
        foreach (var id in Screens.PopupIds)
        {
            var properties = ScreenGallery.PropertiesOf(id);
            // Counted after the properties are built, so that anything their making adds is not
            // blamed on the popup.
            var before = Count();
            game.Ui.ShowPopup(id, properties);
            game.Camp.Frames(3);
            game.Ui.HidePopup(id);
            game.Ui.ShowPopup(id, properties);
            game.Camp.Frames(30);
            Assert.True(game.Ui.IsActive(id), id);
            game.Ui.HidePopup(id);
            game.Camp.Frames(30);
            Assert.False(game.Ui.IsActive(id), id);
            // The id stands on both sides just to name the popup when the counts differ.
            Assert.Equal((id, before), (id, Count()));
        }
    }

    /// <summary>
    /// A missing listener component counts as 0, the same as an emptied list, so a popup may leave
    /// an empty component behind.
    /// </summary>
    private (int Purse, int Drone, int Energy, int Camp) Count()
    {
        var player = game.Player;
        return (
            player.hasAnyCurrencyListener ? player.anyCurrencyListener.value.Count : 0,
            player.hasAnyDroneStatsListener ? player.anyDroneStatsListener.value.Count : 0,
            player.hasEnergyListener ? player.energyListener.value.Count : 0,
            game.Camp.Context.GetGroup(GameMatcher.AnyCampObjectListener).Count);
    }
}
