/*
 * Tests machines that produce over time, keep a stock, and may need food first. The constructor
 * builds a board and loads the machines below. A test then sets a flag or a timer on a machine,
 * runs frames so that the systems react, and looks at the stock, the objects and the wallet. A
 * product in stock is a seed, not an id, so SeedOf supplies seeds whose outcome is known.
 */
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class GeneratorTests : IDisposable
{
    /// <summary>
    /// The mint alone can be dragged, merged and sold, which the merge and sale tests need. Its
    /// action draws coin or gem with equal weight, so the seed decides the product. The kitchen
    /// always makes a coin but needs 3 fruit_1 and 2 wax_1.
    /// </summary>
    private const string Machines = """
        {
          "mint": { "GeneratorConfig": { "timeToProduceStr": "10", "action": "strike", "actionCapacity": 5 },
                    "Prefab": { "name": "Prefabs/Objects/rock" }, "GridObject": { "size": { "x": 1, "y": 1 } }, "Draggable": {}, "MergeConfig": { "next": "statue" },
                    "ObjectConfig": { "sellCost": 3, "sellCostCurrency": "gold" } },
          "small_mint": { "GeneratorConfig": { "timeToProduceStr": "10", "action": "strike", "actionCapacity": 2 },
                          "Prefab": { "name": "Prefabs/Objects/rock" }, "GridObject": { "size": { "x": 1, "y": 1 } } },
          "kitchen": { "GeneratorConfig": { "timeToProduceStr": "10", "action": "strike_coin", "actionCapacity": 2,
                                            "inputRequirements": { "fruit_1": 3, "wax_1": 2 } },
                       "Prefab": { "name": "Prefabs/Objects/rock" }, "GridObject": { "size": { "x": 2, "y": 1 } } },
          "strike": { "ActionConfig": { "actionType": "ExecuteRandomAction", "actionData": { "actions": { "strike_coin": 1, "strike_gem": 1 } } } },
          "strike_coin": { "ActionConfig": { "actionType": "SpawnObjects", "actionData": { "objects": { "coin": 1 } } } },
          "strike_gem": { "ActionConfig": { "actionType": "SpawnObjects", "actionData": { "objects": { "gem_stone": 1 } } } }
        }
        """;

    private readonly CampGame game = new();

    public GeneratorTests()
    {
        game.AddBoard(8, 6);
        ConfigManager.LoadJSON(Machines);
    }

    /// <summary>
    /// Errors are read after the game is disposed, so those raised while it shuts down count too.
    /// </summary>
    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// One product takes 10 seconds: 35 seconds give 3 and leave 5 over. A million seconds fill the
    /// mint's 5 places, and small_mint stops at 2; a full machine has no running production, hence
    /// null. The kitchen makes just one, because it needs food again for the next.
    /// </summary>
    [Theory]
    [InlineData("mint", 35, 3, 5)]
    [InlineData("mint", 9, 0, 9)]
    [InlineData("mint", 1e6f, 5, null)]
    [InlineData("small_mint", 35, 2, null)]
    [InlineData("kitchen", 35, 1, null)]
    public void TimeAwayIsMadeUpFor(string id, float seconds, int products, int? nextElapsed)
    {
        var generator = game.Add(id, 0, 0);
        // With nothing left to ask for, the kitchen starts unfed. The two frames must pass before
        // the timer is moved, as generating has to exist by then.
        generator.generator.requirements?.Clear();
        game.Frames(2);
        generator.generating.generateTime += seconds;
        game.Frames(2);
        Assert.Equal(products, generator.generator.actionStorage.Count);
        // The cast cuts off the fraction of a second that the frames themselves add.
        Assert.Equal(nextElapsed, generator.hasGenerating ? (int)generator.generating.generateTime : null);
    }

    /// <summary>
    /// The stock is coin, gem, coin. The oldest is a coin, so both coins come out and the gem
    /// between them stays.
    /// </summary>
    [Fact]
    public void ATapCollectsWhatIsLikeTheOldestProduct()
    {
        var (coin, gem) = (SeedOf("coin"), SeedOf("gem_stone"));
        var mint = AddMint(0, coin, gem, coin);
        mint.isTapped = true;
        game.Frames(5);
        Assert.Equal([gem], mint.generator.actionStorage);
        Assert.Equal(["coin", "coin", "mint"], Names());
    }

    /// <summary>
    /// The three mints hold two, one and no products. The stock of the dropped one and of its
    /// neighbours must all come out beside the statue.
    /// </summary>
    [Fact]
    public void AMergeHandsOutTheWholeStock()
    {
        var (coin, gem) = (SeedOf("coin"), SeedOf("gem_stone"));
        AddMint(0, coin, gem);
        AddMint(1, gem);
        game.Drop(AddMint(5), 2, 0);
        game.Frames(30);
        Assert.Equal(["coin", "gem_stone", "gem_stone", "statue"], Names());
    }

    [Fact]
    public void ASaleHandsOutTheWholeStockButARefusedOneNothing()
    {
        var mint = AddMint(0, SeedOf("coin"), SeedOf("gem_stone"));
        // With gold at its limit the price of 3 does not fit, so the sale is refused and the mint
        // keeps its stock.
        GameServices.Wallet.SetCurrency("gold", GameServices.Wallet.GetCurrencyLimit("gold"));
        mint.isSellObject = true;
        game.Frames(3);
        Assert.Equal(["mint"], Names());

        GameServices.Wallet.SetCurrency("gold", 0);
        mint.isSellObject = true;
        game.Frames(3);
        Assert.Equal(["coin", "gem_stone"], Names());
    }

    [Fact]
    public void ProductsOnTheirWayAreSavedWhenTheGameCloses()
    {
        AddMint(0, SeedOf("coin")).isTapped = true;
        // After a single frame the coin has left the stock but may still be moving. Closing now
        // must save it as an object of its own beside the mint.
        game.Frame();
        new GameController().OnQuit();
        var saved = GameServices.Data.DB.Get<List<JsonElement>>(DataService.OBJECTS, []);
        Assert.Equal(["coin", "mint"], saved.Select(entity => entity.GetProperty("Id").GetProperty("value").GetString()).Order());
    }

    [Fact]
    public void AFillTakesTheOldestObjectsThatAreAliveAndFree()
    {
        var kitchen = game.Add("kitchen", 0, 0);
        game.Tile(new Vector2Int(0, 5)).AddDeadTile(9, 9);
        GameEntity[] fruit = [game.Add("fruit_1", 0, 5), .. Enumerable.Range(1, 6).Select(x => game.Add("fruit_1", x, 2))];
        game.Add("wax_1", 7, 5);
        game.Frame();
        fruit[0].isDeadObject = true;
        // Fruit 0 is dead and fruits 1 to 3 are promised to a merge, which leaves 4 to 6. So the
        // kitchen counts 3 fruits and 1 wax.
        MergeRules.Request(fruit[1], [fruit[2], fruit[3]]);
        game.Frame();
        Assert.Equal((3, 1), (kitchen.CountFood("fruit_1"), kitchen.CountFood("wax_1")));

        kitchen.isFillGenerator = true;
        game.Frame();
        // The three free fruits are used up. One wax is still missing, so the kitchen keeps what
        // it got but does not start.
        Assert.Equal([true, true, true, true, false, false, false], fruit.Select(food => food.isEnabled));
        Assert.Equal((0, 1), (kitchen.generator.requirements!["fruit_1"], kitchen.generator.requirements["wax_1"]));
        game.Frames(2);
        Assert.False(kitchen.hasGenerating);

        // This wax completes the meal. As production starts, the requirements go back to 3 and 2,
        // the food for the next product.
        game.Add("wax_1", 7, 5);
        game.Frame();
        kitchen.isFillGenerator = true;
        game.Frames(2);
        Assert.True(kitchen.hasGenerating);
        Assert.Equal((3, 2), (kitchen.generator.requirements["fruit_1"], kitchen.generator.requirements["wax_1"]));
    }

    [Fact]
    public void AHurriedProductionIsPaidOnceAndOnlyWhileItRuns()
    {
        var general = GeneralVariablesConfig.Instance;
        (general.generatorDiamondsPerSecond, general.generatorMinimumFinishCost) = (.05f, 1);
        // At 0.05 gems a second, 95 seconds come to 4.75 and cost 4. Ten seconds come to 0.5, less
        // than the minimum of 1, and cost nothing.
        Assert.Equal((0, 4), (FinishGeneratorSystem.GetFinishCost(10), FinishGeneratorSystem.GetFinishCost(95)));

        GameServices.Wallet.SetCurrency("gem", 10);
        var kitchen = game.Add("kitchen", 0, 0);
        kitchen.isFinishGenerator = true;
        game.Frame();
        // The request was made while nothing ran. It must not wait for a production to begin, so
        // all 10 gems are still there a frame later.
        kitchen.AddGenerating(95, 0);
        game.Frame();
        Assert.Equal(10, GameServices.Wallet.GetCurrency("gem"));

        kitchen.isFinishGenerator = true;
        // The second frame would show a second charge: 10 less 4 must stay 6.
        game.Frames(2);
        Assert.Equal((1, 6.0), (kitchen.generator.actionStorage.Count, GameServices.Wallet.GetCurrency("gem")));
    }

    /// <summary>
    /// Tries the seeds from 0 to 99 and throws if none gives the product. This works because the
    /// same seed gives the same result each time.
    /// </summary>
    private static int SeedOf(string product) =>
        Enumerable.Range(0, 100).First(seed => CollectGeneratorSystem.GetActionObjectResultType("strike", seed) == product);

    /// <summary>
    /// Puts the seeds straight into the stock, oldest first, without producing them. Without seeds
    /// the stock is left as it is.
    /// </summary>
    private GameEntity AddMint(int x, params int[] stock)
    {
        var mint = game.Add("mint", x, 0);
        game.Frame();
        mint.generator.actionStorage.AddRange(stock);
        return mint;
    }

    private IEnumerable<string> Names() => game.Objects.Select(entity => entity.id.value).Order();
}
