using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class ShopPopupTests : IDisposable
{
    private const string Shop = ShopPopup.Id;

    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    private int Eggs => game.Camp.Objects.Count(entity => entity.id.value == "minion_egg" && !entity.isDeadObject);

    [Fact]
    public void TheFirstEggIsFreeAndEachPurchaseDeliversOnce()
    {
        game.Player.discoveryBook.discoveredChains.Add("Moles");
        GameServices.Wallet.SetCurrency("gold", 100);
        game.Open(() => ShopPopup.Open());
        Buy("Free");
        Assert.Equal((1, 100), (Eggs, GameServices.Wallet.GetCurrency("gold")));

        Buy("<sprite name=\"gold\">95");
        Assert.Equal((2, 5), (Eggs, GameServices.Wallet.GetCurrency("gold")));
        Buy("<sprite name=\"gold\">110");
        Assert.Equal((2, 5), (Eggs, GameServices.Wallet.GetCurrency("gold")));
    }

    [Fact]
    public void AShopThatWasClosedAfterAPurchaseStaysClosed()
    {
        game.Open(() => ShopPopup.Open(ShopPopup.Coins));
        game.Press(Shop, "<sprite name=\"gem\">8");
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
        GameServices.Shop.Purchase("shadeforge.gems_60");
        game.Camp.Frames(30);
        Assert.Contains("There is no store on this device", game.Read(GenericPopup.Id));
        Assert.False(game.Ui.IsActive(LoadingPopup.Id));
        game.Press(GenericPopup.Id, "OK");
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive(GenericPopup.Id));
        Assert.True(game.Ui.IsActive(Shop));
    }

    private void Buy(string price)
    {
        game.Press(Shop, price, times: 2);
        game.Camp.Frames(300);
    }
}
