/*
 * Checks buying in the shop: a purchase is paid and delivered once, a turned page sells nothing,
 * and the shop opens, closes and fails as the player expects. The tests set the purse, open a page
 * through ShopPopup.Open and press the buttons by their price. Delivery takes time, so they run
 * several hundred frames before they count eggs and money.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class ShopPopupTests : IDisposable
{
    private const string Shop = ShopPopup.Id;

    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Counted anew on each read, so the same name gives the number before and after a purchase.
    /// </summary>
    private int Eggs => game.Camp.Objects.Count(entity => entity.id.value == "minion_egg" && !entity.isDeadObject);

    [Fact]
    public void TheFirstEggIsFreeAndEachPurchaseDeliversOnce()
    {
        game.Player.discoveryBook.discoveredChains.Add("Moles");
        GameServices.Wallet.SetCurrency("gold", 100);
        game.Open(() => ShopPopup.Open());
        // Buy clicks twice, yet one egg comes. From 100 gold the free egg leaves 100, the next at
        // 95 leaves 5, and the third at 110 cannot be paid, so nothing changes.
        Buy("Free");
        Assert.Equal((1, 100), (Eggs, GameServices.Wallet.GetCurrency("gold")));

        Buy("<sprite name=\"gold\">95");
        Assert.Equal((2, 5), (Eggs, GameServices.Wallet.GetCurrency("gold")));
        Buy("<sprite name=\"gold\">110");
        Assert.Equal((2, 5), (Eggs, GameServices.Wallet.GetCurrency("gold")));
    }

    /// <summary>One finger turns the page while another still rests on a button.</summary>
    [Fact]
    public void ATurnedPageSellsNothingToAFingerFromTheLast()
    {
        game.Player.discoveryBook.discoveredChains.Add("Moles");
        GameServices.Wallet.SetCurrency("gem", 100);
        game.Open(() => ShopPopup.Open());
        // Both points are measured before anything is pressed, because the egg's button belongs to
        // the page that is about to go.
        var tab = MiddleOf(game.Find<UIShopTab>(Shop)[ShopPopup.Coins].Node);
        var egg = MiddleOf(game.Find<GenericButton>(Shop).First(button => button.Text.Text == "Free").Node);
        var pointers = Stage.Current.Pointers;
        pointers.Press(1, tab);
        pointers.Press(2, egg);
        game.Camp.Frame();
        // The tab is let go first, so the page turns before the second finger lifts from where the
        // egg was.
        pointers.Lift(1, tab);
        pointers.Lift(2, egg);
        game.Camp.Frames(300);
        // The price of 8 gems shows that the page did turn; without this check, a dead tab would
        // pass as well.
        Assert.Contains("<sprite name=\"gem\">8", game.Read(Shop));
        Assert.Equal((0, 100), (Eggs, GameServices.Wallet.GetCurrency("gem")));

        static Vector2 MiddleOf(SceneNode node) => ((RectNode)node).ScreenPointAt(new Vector2(.5f));
    }

    [Fact]
    public void AShopThatWasClosedAfterAPurchaseStaysClosed()
    {
        game.Open(() => ShopPopup.Open(ShopPopup.Coins));
        game.Press(Shop, "<sprite name=\"gem\">8");
        // No frame lies between the click and the close, so whatever the purchase still has to do
        // falls after the shop has gone and must not bring it back.
        game.Ui.HidePopup(Shop);
        game.Camp.Frames(300);
        Assert.False(game.Ui.IsActive(Shop));
    }

    /// <summary>The purse stays in sight, and its plus can be pressed while the shop goes.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void AClosingShopOpensAgain(int frames)
    {
        game.Open(() => ShopPopup.Open());
        game.Ui.HidePopup(Shop);
        // With 0 frames the shop is opened again in the same moment, with 6 in the middle of
        // closing. The 60 frames further down give a late end of the first closing time to do
        // harm.
        game.Camp.Frames(frames);
        game.Open(() => ShopPopup.Open(ShopPopup.Gems));
        game.Camp.Frames(60);
        Assert.Contains("Closed. Always was.", game.Read(Shop));
    }

    [Fact]
    public void WithoutAStoreAPurchaseFailsInWords()
    {
        game.Open(() => ShopPopup.Open(ShopPopup.Gems));
        Assert.Contains("Closed. Always was.", game.Read(Shop));
        Assert.DoesNotContain("0.99", game.Read(Shop));
        // Asks the service directly, since the page offers no price to press. The failure must
        // come as words in a popup, with the loading popup gone and the shop still open beneath.
        GameServices.Shop.Purchase("shadeforge.gems_60");
        game.Camp.Frames(30);
        Assert.Contains("There is no store on this device", game.Read(GenericPopup.Id));
        Assert.False(game.Ui.IsActive(LoadingPopup.Id));
        game.Press(GenericPopup.Id, "OK");
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive(GenericPopup.Id));
        Assert.True(game.Ui.IsActive(Shop));
    }

    /// <summary>
    /// Clicks twice with no frame between, so each use also checks that a hasty second click buys
    /// nothing.
    /// </summary>
    private void Buy(string price)
    {
        game.Press(Shop, price, times: 2);
        game.Camp.Frames(300);
    }
}
