/*
 * Checks the wallet's arithmetic on a player with three currencies: gem without a limit, gold with
 * 90 of 100, and free with a limit of 0. Each test goes through GameServices.Wallet, which works
 * on the contexts of the world created just before.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Player;

public sealed class WalletServiceTests : IDisposable
{
    private readonly GameWorld world = new();
    private readonly WalletService wallet = GameServices.Wallet;

    public WalletServiceTests() => world.Contexts.player.SetCurrency(
        new() { ["gem"] = 5, ["gold"] = 90, ["free"] = 3 }, new() { ["gold"] = 100, ["free"] = 0 });

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A limit of 0 means no limit, so free reaches 1003. Debts are cut to 0, and an unknown id
    /// starts from 0.
    /// </summary>
    [Theory]
    [InlineData("gem", 2.5, 7.5)]
    [InlineData("gem", -8, 0)]
    [InlineData("gold", 30, 100)]
    [InlineData("free", 1000, 1003)]
    [InlineData("new", 4, 4)]
    public void ChangesStayBetweenNothingAndTheLimit(string id, double change, double amount)
    {
        wallet.ChangeCurrency(id, change);
        Assert.Equal(amount, wallet.GetCurrency(id));
        // The event carries the change asked for, 30 for gold although only 10 fit. Spending
        // raises none.
        Assert.Equal(
            change > 0 ? [change] : [], world.Contexts.player.GetGroup(PlayerMatcher.CurrencyAdded).Select(added => added.currencyAdded.value));
    }

    [Fact]
    public void ALowerLimitLeavesWhatThePlayerHas()
    {
        wallet.SetCurrencyLimit("gold", 50);
        // The free space is 50 - 90 = -40; nothing is taken from the player.
        Assert.Equal((90, -40), (wallet.GetCurrency("gold"), wallet.GetStorageEmptySpace("gold")));
        wallet.SetCurrencyLimit("gold", 90);
        Assert.True(wallet.IsStorageFull("gold"));
        Assert.False(wallet.IsStorageFull("gem"));
    }

    [Fact]
    public void APriceIsAffordableOnlyAsAWhole()
    {
        Assert.True(wallet.CanAfford(new Dictionary<string, double> { ["gem"] = 5, ["gold"] = 90 }));
        Assert.False(wallet.CanAfford(new Dictionary<string, double> { ["gem"] = 5, ["gold"] = 90.5 }));
        // An unknown currency fails even at a price of 0 and is the only one of the three checks
        // that reports an error.
        Assert.False(wallet.CanAfford(new Dictionary<string, double> { ["gem"] = 5, ["unknown"] = 0 }));
        Assert.Single(world.Errors);
    }
}
