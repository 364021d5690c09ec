/*
 * Checks that what the shop sells arrives at the right moment and survives a restart. FakeStore
 * answers a purchase within the call by invoking the handler that the shop registered, so no test
 * has to wait for a store. The rewards then go through a CampGame, whose frames and board decide
 * when they are paid out.
 */
using Quorvel.Framework.Services;
using Quorvel.Framework.Store;
using Quorvel.Framework.Store.Verification;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Player;

public sealed class ShopManagerTests : IDisposable
{
    private const string Products = """
        {"sack":{"IAPConfig":{"bundleId":"test.sack","storeProductType":"Consumable","rewardActions":["sack_gold","sack_gems"]}},
        "sack_gold":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"gold","amount":500},"destroy":true}},
        "sack_gems":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"gem","amount":5},"destroy":true}}}
        """;

    /// <summary>
    /// Not readonly, because a restart hands back another game, which the rest of the test and
    /// Dispose must use.
    /// </summary>
    private CampGame game = new();
    private readonly FakeStore store = new();
    private readonly ShopManager shop;

    public ShopManagerTests()
    {
        // The shop is built after its products are loaded. The game comes before both, as field
        // initialisers run ahead of the constructor's body.
        ConfigManager.LoadJSON(Products);
        shop = new ShopManager(store);
    }

    public void Dispose()
    {
        // A test whose own assertions hold still fails here if the game recorded an error.
        Assert.Empty(game.Errors);
        game.Dispose();
    }

    /// <summary>A crash right after the purchase must not cost the player what was paid for.</summary>
    [Fact]
    public void WhatWasPaidForIsThereAtOnceAndSaved()
    {
        game.AddBoard(2, 2);
        GameServices.Wallet.SetCurrencyLimit("gold", 1000);
        // Gold is filled to its limit, so the 500 from the sack do not fit into the wallet.
        GameServices.Wallet.SetCurrency("gold", 1000);
        var gems = GameServices.Wallet.GetCurrency("gem");
        var updates = 0;
        shop.OnStoreUpdate += (_, _) => updates++;
        game.Frame();
        shop.Purchase("test.sack");

        Assert.Equal(1, updates);
        // No frame runs between purchase and restart, so reward and purchase count must have been
        // stored within the call to Purchase.
        game = game.Restart();
        Assert.Equal(gems + 5, GameServices.Wallet.GetCurrency("gem"));
        // Purchases are counted under the config id sack, not under the bundle id test.sack.
        Assert.Equal(1, game.Contexts.player.playerDataEntity!.GetPurchaseAmount("sack"));
        game.Enter();
        // The gold that found no room lies in the camp as one bag of 500.
        Assert.Equal(500, Assert.Single(game.Context.GetGroup(GameMatcher.CurrencyBag)).currencyBag.amount);
    }

    [Fact]
    public void APurchaseFromBeforeTheCampWaitsForIt()
    {
        var gems = GameServices.Wallet.GetCurrency("gem");
        // The store reports this purchase by itself, without a call to the shop. With no board
        // yet, three frames must leave the gems as they are.
        store.Purchase("test.sack", VerificationType.AsyncVerification);
        game.Frames(3);
        Assert.Equal(gems, GameServices.Wallet.GetCurrency("gem"));
        game.AddBoard(2, 2);
        game.Frames(2);
        Assert.Equal(gems + 5, GameServices.Wallet.GetCurrency("gem"));
    }

    [Fact]
    public void TheVIPBoostIsNoReward()
    {
        game.AddBoard(2, 2);
        Assert.False(shop.hasVIPPass);
        // This entry is not in Products, so loading those must leave other config reachable. The
        // pass counts at once, without a frame.
        shop.Purchase(ConfigManager.GetConfigEntity("vip_boost")!.iAPConfig.bundleId);
        Assert.True(shop.hasVIPPass);
    }

    /// <summary>Sells everything at once.</summary>
    private sealed class FakeStore : AbsentService, IStoreService
    {
        private Action<StoreProduct>? onPurchaseComplete;

        public bool Initialized => true;

        public IReadOnlyList<StoreProduct> Products { get; private set; } = [];

        /// <summary>
        /// Makes a product for whatever id is asked, so a test can buy things that were never
        /// passed to Initialize.
        /// </summary>
        public StoreProduct GetProductWithID(string productId) => new(new StoreProductDefinition(productId));

        public StoreSubscriptionInfo GetSubscriptionInfo(string productId) => new(productId);

        public void Initialize(IReadOnlyList<StoreProductDefinition> products) =>
            Products = [.. products.Select(product => new StoreProduct(product))];

        /// <summary>
        /// Runs the handler before it returns and ignores the verification type. Without a handler
        /// nothing happens.
        /// </summary>
        public void Purchase(string productId, VerificationType verificationType) => onPurchaseComplete?.Invoke(GetProductWithID(productId));

        public void CompletePurchase(StoreProduct product)
        {
        }

        public void RestorePurchases()
        {
        }

        public void SetCustomServerRevenueEventPropertiesFieldsSetter(Func<Dictionary<string, string>, Dictionary<string, string>> setter)
        {
        }

        public void AddInitializedHandler(Action<IReadOnlyList<StoreProduct>> handler)
        {
        }

        public void AddInitializeFailedHandler(Action<StoreInitializationFailureReason> handler)
        {
        }

        public void AddPurchaseCompleteHandler(Action<StoreProduct> handler) => onPurchaseComplete += handler;

        public void AddPurchaseFailedHandler(Action<string, StorePurchaseFailureReason> handler)
        {
        }

        public void AddVerificationCompleteHandler(Action<bool, Receipt?, VerificationError?> handler)
        {
        }

        public void AddRestoreProcessInitializedHandler(Action<bool> handler)
        {
        }

        public void ClearListeners() => onPurchaseComplete = null;
    }
}
