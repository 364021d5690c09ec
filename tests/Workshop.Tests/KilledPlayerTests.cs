/*
 * Starts this test program again as a player, kills it after a short time and does the sums on the
 * save it leaves. The module initializer turns the program into that player when an environment
 * variable names a folder; in an ordinary test run it returns at once. The player buys, sells,
 * discovers and gains experience as fast as frames go by. KillAndLook then opens the save and
 * works out from the purchases, the things left and the discoveries how much money there must be.
 */
using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using Quorvel.Engine.Storage;
using Quorvel.Game.Tests;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;
using Quorvel.Tutorial;

namespace Quorvel.Workshop.Tests;

/// <summary>
/// A game killed at any moment leaves a save in which everything is paid for: no goods without their price, no price
/// without its goods, no level without its points.
/// </summary>
public sealed class KilledPlayerTests
{
    private const string FolderVariable = "SHADEFORGE_TEST_PLAYER";
    /// <summary>
    /// Enough for about 44,700 purchases at the rising price, so the player does not run out of
    /// money within his time.
    /// </summary>
    private const int StartGems = 1_000_000_000;
    /// <summary>
    /// The price of the first one. Each purchase raises it by 1, as buyCostIncrease says below.
    /// </summary>
    private const int BuyCost = 7;
    private const int SellCost = 3;
    private const int Finds = 2000;

    private static readonly string trinket = $$"""
        {"trinket": {
          "Prefab": {"name": "Prefabs/Objects/coin"}, "GridObject": {"size": {"x": 1, "y": 1} },
          "ObjectConfig": {"buyCost": {{BuyCost}}, "buyCostIncrease": 1, "buyCostCurrency": "gem", "sellCost": {{SellCost}}, "sellCostCurrency": "gem"}
        } }
        """;

    /// <summary>The same program, started with a folder, buys, sells and learns until it is killed, or gives up when nobody does.</summary>
    [ModuleInitializer]
    internal static void PlayUntilKilled()
    {
        // A module initializer runs before any test of the assembly, so without the variable it
        // must do nothing.
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
        {
            return;
        }

        var game = new CampGame(folder);
        game.AddBoard(6, 6);
        ConfigManager.LoadJSON(trinket);
        GameServices.Wallet.SetCurrency("gem", StartGems);

        // Thousands of different ids, so that there is something new to discover again and again.
        // Each discovery pays one gem, which the sum in KillAndLook counts.
        ConfigManager.LoadJSON("{" + string.Join(',', Enumerable.Range(0, Finds).Select(number => $$"""
            "find_{{number}}": {"Prefab": {"name": "Prefabs/Objects/coin"}, "Discoverable": {"actions": ["find_gem"]} }
            """)) + "}");

        // As the real tutorial does in the middle of a frame.
        var tutorial = new SQLiteTutorialPersistency();
        TutorialEvents.OnObjectPurchased.AddListener((_, _) => tutorial.Save(new TutorialData()));
        TutorialEvents.OnDiscovery.AddListener((_, _) => tutorial.Save(new TutorialData()));
        var watch = Stopwatch.StartNew();
        for (var frame = 1; watch.Elapsed < TimeSpan.FromSeconds(30); frame++)
        {
            Act(game, frame);
            game.Frame();
            // An error must end the player here, or the test would judge the save of a game that
            // had already gone wrong.
            if (game.Errors.Count > 0)
            {
                throw new InvalidOperationException(game.Errors[0]);
            }

            if (frame % 500 == 0)
            {
                Console.WriteLine(frame);
            }
        }

        // Leaves before the program can go on to the tests, which would start players of their
        // own.
        Environment.Exit(0);
    }

    /// <summary>
    /// Each time has its own folder and its own program, so the six can run side by side.
    /// </summary>
    [Fact]
    public async Task EverythingInTheSaveIsPaidFor() =>
        await Task.WhenAll(new[] { 0, 20, 45, 75, 110, 150 }.Select(time => Task.Run(() => KillAndLook(TimeSpan.FromMilliseconds(time)))));

    /// <summary>
    /// The steps have different rhythms, so over the frames they fall together in changing
    /// combinations. Selling is tried three times in six frames and buying twice, which keeps the
    /// 36 cells from filling up.
    /// </summary>
    private static void Act(CampGame game, int frame)
    {
        var player = game.Contexts.player.playerDataEntity!;
        if (frame % 3 == 0)
        {
            game.Contexts.action.CreateEntity().AddBuyObject("trinket", "test");
        }

        if (frame % 2 == 0 && game.Context.GetEntitiesWithId("trinket").FirstOrDefault(entity => entity.hasGridElement) is { } sold)
        {
            sold.isSellObject = true;
        }

        // Frame 4 makes find_1, frame 8 removes it and makes find_2, and so on until the ids run
        // out at frame 8000.
        if (frame % 4 == 0 && frame / 4 < Finds)
        {
            foreach (var old in game.Context.GetEntitiesWithId($"find_{(frame / 4) - 1}"))
            {
                old.isDestroyed = true;
            }

            GameServices.Entity.CreateCampObject($"find_{frame / 4}", Vector2.Zero);
        }

        if (frame % 5 == 0)
        {
            player.ReplaceXp(player.xp.point + 1);
        }
    }

    private static void KillAndLook(TimeSpan time)
    {
        using var folder = new TemporaryFolder();
        KilledProgram.Run(FolderVariable, folder.Path, time);

        // Declared after the folder and therefore disposed before it, so the database is closed by
        // the time its folder goes.
        using var store = new SQLiteDB(folder.Path);
        var objects = store.Get<List<JsonElement>>(DataService.OBJECTS, []);
        var player = store.Get<Dictionary<string, JsonElement>>(DataService.PLAYER_DATA, []);
        var money = player["Currency"].GetProperty("dict");
        var bought = player["IngamePurchases"].GetProperty("dict").GetProperty("trinket").GetInt32();
        var held = objects.Count(entity => entity.GetProperty("Id").GetProperty("value").GetString() == "trinket");
        // Three purchases cost 7 + 8 + 9 = 24, which is 3 * 7 + 3 * 2 / 2.
        var paid = (bought * BuyCost) + (bought * (bought - 1) / 2);
        var found = player["DiscoveryBook"].GetProperty("discoveredObjects").GetArrayLength();
        // What was bought and is no longer there must have been sold. With 3 bought, 1 held and 2
        // discoveries the player has the start sum - 24 + 6 + 2.
        Assert.Equal(StartGems - paid + ((bought - held) * SellCost) + found, money.GetProperty("gem").GetDouble());

        var level = player["PlayerLevel"].GetProperty("value").GetInt32();
        // The points of the levels reached so far, added up. A level saved without its points, or
        // points without their level, breaks this.
        Assert.Equal(FixedFigures.UpgradePoints.Take(level).Sum(), money.GetProperty("upgrade_point").GetDouble());
    }
}
