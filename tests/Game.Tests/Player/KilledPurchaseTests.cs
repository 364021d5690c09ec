/*
 * Buys a sack of gems in the local store, ends the game at different moments of the purchase, and
 * checks that the gems arrive exactly once. Every restart uses the same folder, so only what was
 * saved lives on. The store's mode is a static setting read from ServiceSettings, so it is set
 * before a game starts and emptied in Dispose.
 */
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Store;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Player;

/// <summary>Whatever happens between paying and having, the player gets exactly what was paid for.</summary>
public sealed class KilledPurchaseTests : IDisposable
{
    private const string Products = """
        {"sack":{"IAPConfig":{"bundleId":"test.sack","storeProductType":"Consumable","rewardActions":["sack_gems"]}},
        "sack_gems":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"gem","amount":5},"destroy":true}}}
        """;

    private readonly TemporaryFolder folder = new();
    private CampGame game;

    public KilledPurchaseTests()
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["store.local"] = "AtOnce" };
        game = new CampGame(folder.Path);
        game.Enter();
    }

    public enum Killed
    {
        Never,
        BeforeTheGoodsCame,
        BeforeTheGoodsWereSaved,
        BeforeTheStoreWasTold,
    }

    private static double Gems => GameServices.Wallet.GetCurrency("gem");

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
        ServiceSettings.Values = new Dictionary<string, string>();
    }

    [Theory]
    [InlineData(LocalStoreMode.AtOnce, Killed.Never)]
    [InlineData(LocalStoreMode.Twice, Killed.Never)]
    [InlineData(LocalStoreMode.Interrupted, Killed.BeforeTheGoodsCame)]
    [InlineData(LocalStoreMode.AtOnce, Killed.BeforeTheGoodsWereSaved)]
    [InlineData(LocalStoreMode.AtOnce, Killed.BeforeTheStoreWasTold)]
    public void WhatWasPaidForComesOnce(LocalStoreMode mode, Killed killed)
    {
        var save = Path.Combine(folder.Path, "vrim_db.db");
        var before = Gems;
        Assert.True(GameServices.Data.SaveAtOnce());
        // A copy from before the purchase, to be put back later as if the goods had never been
        // saved.
        File.Copy(save, save + ".before");
        ServiceSettings.Values = new Dictionary<string, string> { ["store.local"] = mode.ToString() };
        Restart();
        OpenShop().Purchase("test.sack");
        game.Frames(5);
        // In the interrupted case nothing has come yet; in the others the five gems are there,
        // also when the store reports twice.
        Assert.Equal(killed == Killed.BeforeTheGoodsCame ? before : before + 5, Gems);
        var transaction = game.Contexts.player.playerDataEntity!.metrics.data.transactions?.LastOrDefault();
        if (killed is Killed.BeforeTheStoreWasTold or Killed.BeforeTheGoodsWereSaved)
        {
            // Lists the purchase as still open, as it is when the store has not heard that the
            // goods were delivered.
            AppServices.DB.SetString("localStore_open", $$"""{"{{transaction}}":"test.sack"}""", flush: true);
        }

        AppServices.DB.PersistData();
        Restart(() =>
        {
            if (killed == Killed.BeforeTheGoodsWereSaved)
            {
                // The write-ahead log holds newer changes and could bring them back over the older
                // file. This can happen only between two games, while none has the save open.
                File.Delete(save + "-wal");
                File.Move(save + ".before", save, overwrite: true);
            }
        });
        // The first start may deliver what is missing; the further ones must add nothing.
        for (var start = 0; start < 3; start++)
        {
            OpenShop();
            game.Frames(5);
            Assert.Equal(before + 5, Gems);
            Restart();
        }

        // At the end no purchase may be left open, or it could be delivered again.
        Assert.Equal("{}", AppServices.DB.GetString("localStore_open", "{}"));
    }

    private static ShopManager OpenShop()
    {
        // The products have to be loaded before the shop is set up with them.
        ConfigManager.LoadJSON(Products);
        var shop = new ShopManager(AppServices.StoreService);
        shop.InitializeStore();
        return shop;
    }

    private void Restart(Action? meanwhile = null)
    {
        game.Dispose();
        meanwhile?.Invoke();
        game = new CampGame(folder.Path);
        game.Enter();
    }
}
