/*
 * Checks what configured actions do to the wallet, the board and the entity that sets them off.
 * The constructor loads the action configs on top of a fresh CampGame, and a test lays out a
 * board, calls ExecuteAction and lets frames run before it looks at the result. The wallet is
 * reached through a static service, so tests either set a balance first or compare with the amount
 * before.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Actions;

public sealed class ActionTests : IDisposable
{
    /// <summary>
    /// In steps the numbers are repeats: one_gem twice, then ten_gems once. In either, a run picks
    /// one entry. The id gone yields no object, so three_trees gives just its three trees. broken
    /// lacks the actionData that the other actions have.
    /// </summary>
    private const string Actions = """
        {"one_gem":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"gem","amount":1}}},
        "ten_gems":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"gem","amount":10}}},
        "hundred_gold":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"gold","amount":100},"destroy":true}},
        "steps":{"ActionConfig":{"actionType":"ActionSequence","actionData":{"actions":{"one_gem":2,"ten_gems":1}}}},
        "either":{"ActionConfig":{"actionType":"ExecuteRandomAction","actionData":{"actions":{"one_gem":1,"ten_gems":3}}}},
        "three_trees":{"ActionConfig":{"actionType":"SpawnObjects","actionData":{"objects":{"gone":1,"tree_1":3}}}},
        "bubbled_trees":{"ActionConfig":{"actionType":"SpawnObjects","actionData":{"objects":{"tree_1":3},"spawnBubble":true}}},
        "broken":{"ActionConfig":{"actionType":"SpawnObjects","destroy":true}},
        "acorn":{"CurrencyConfig":{"initialAmount":0,"bagId":"tree_1"},"Info":{"name":"Acorns"}},
        "ten_acorns":{"ActionConfig":{"actionType":"AddCurrency","actionData":{"id":"acorn","amount":10}}}}
        """;

    private readonly CampGame game = new();

    public ActionTests() => ConfigManager.LoadJSON(Actions);

    private static WalletService wallet => GameServices.Wallet;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ASequenceGoesOnStepByStepAndThenStaysSilent()
    {
        game.AddBoard(2, 2);
        var activator = game.Add("tree_1", 0, 0);
        var before = wallet.GetCurrency("gem");
        // The activator carries the position in the sequence from run to run. The gains are 1, 1
        // and 10, which add up to 1, 2 and 12; the fourth run finds the counter at 3 of 3 and pays
        // nothing.
        Assert.Equal([1, 2, 12, 12], Enumerable.Range(0, 4).Select(_ =>
        {
            Run("steps", activator);
            return wallet.GetCurrency("gem") - before;
        }));
        Assert.Equal((3, 3), (activator.actionSequenceCounter.currentAction, activator.actionSequenceCounter.max));
    }

    /// <summary>Screens show what a chest holds before it is opened.</summary>
    [Fact]
    public void ASeedTellsTheOutcomeAndLeavesTheOtherChancesAlone()
    {
        game.AddBoard(2, 2);
        var activator = game.Add("tree_1", 0, 0);
        // Without a seed the content covers both possible outcomes, 1 + 10 = 11, and not the one
        // that will be drawn.
        Assert.Equal(11, ActionExtensions.GetActionContent("either")["gem"]);
        var outcomes = new HashSet<double>();
        for (var seed = 0; seed < 20; seed++)
        {
            // Asking with a seed must not draw from the shared source, or merely showing a chest
            // would change later results.
            var state = RandomSource.Shared.State;
            var expected = ActionExtensions.GetActionContent("either", seed)["gem"];
            Assert.Equal(state, RandomSource.Shared.State);
            var before = wallet.GetCurrency("gem");
            Run("either", activator, new ActionInfoComponent.Info { seed = seed });
            Assert.Equal(expected, wallet.GetCurrency("gem") - before);
            outcomes.Add(expected);
        }

        // Both outcomes have to occur among the twenty seeds; otherwise the comparison above would
        // prove little.
        Assert.Equal([1, 10], outcomes.Order());
    }

    /// <summary>
    /// From 970 there is room for 30 of the 100, and 70 go into a bag. With no room at all, a tap
    /// does nothing and the coin stays, while the shop puts the full 100 into a bag. A balance
    /// already above the limit, such as 1200, is not cut down.
    /// </summary>
    [Theory]
    [InlineData(970, "tap_action", 1000, 70, true)]
    [InlineData(1000, "tap_action", 1000, 0, false)]
    [InlineData(1000, "shop", 1000, 100, true)]
    [InlineData(1200, "tap_action", 1200, 0, false)]
    [InlineData(1200, "shop", 1200, 100, true)]
    public void WhatFindsNoRoomWaitsInABag(double gold, string source, double goldAfter, double inBag, bool isDone)
    {
        game.AddBoard(1, 1);
        wallet.SetCurrencyLimit("gold", 1000);
        wallet.SetCurrency("gold", gold);
        var coin = game.Add("coin", 0, 0);
        Run("hundred_gold", coin, new ActionInfoComponent.Info { source = source });

        Assert.Equal(goldAfter, wallet.GetCurrency("gold"));
        var bags = game.Context.GetGroup(GameMatcher.CurrencyBag);
        Assert.Equal(inBag, bags.Sum(bag => bag.currencyBag.amount));
        Assert.Equal(isDone, !coin.isEnabled);
        // The coin held the only cell. When it is used up the cell is empty, so the bag does not
        // take its place on the board.
        Assert.Equal(isDone, game.At(0, 0) == null);

        // Once there is room, the bag pays what it holds, not what its action says.
        wallet.SetCurrency("gold", 0);
        foreach (var bag in bags)
        {
            Run("pay_gold_bag", bag);
        }

        Assert.Equal(inBag, wallet.GetCurrency("gold"));
        Assert.Empty(bags);
    }

    [Fact]
    public void OnAFullBoardTheBagInsideTheBubbleHoldsTheMoney()
    {
        game.AddBoard(1, 1);
        var activator = game.Add("tree_1", 0, 0);
        wallet.SetCurrency("acorn", 0);
        // Of ten acorns four fit into the wallet and six are left. The config's bagId makes the
        // bag a tree_1, and with the only cell taken it has to be in a bubble.
        wallet.SetCurrencyLimit("acorn", 4);
        Run("ten_acorns", activator);
        var bag = Assert.Single(game.Context.GetGroup(GameMatcher.CurrencyBag));
        Assert.Equal(("tree_1", true, 6), (bag.id.value, bag.hasBubbled, bag.currencyBag.amount));
    }

    [Fact]
    public void ObjectsTakeTheCellsThatAreLeftAndThenABubble()
    {
        game.AddBoard(2, 1);
        // Leaves one free cell out of two. The first tree takes it, and the other two share one
        // bubble.
        game.Add("tree_2", 0, 0);
        Run("three_trees", null, new ActionInfoComponent.Info { activatePosition = new Vector2(1, 1), drop = true, isFocus = true });
        Assert.Equal("tree_1", game.At(1, 0)!.id.value);
        Assert.Equal(2, Assert.Single(game.Context.GetGroup(GameMatcher.Bubble)).bubble.objectUids.Count);
        Assert.True(game.Context.hasFocus);

        // With spawnBubble set, the three trees get a bubble of their own and do not join the one
        // with two.
        Run("bubbled_trees", null);
        Assert.Equal([2, 3], game.Context.GetGroup(GameMatcher.Bubble).Select(bubble => bubble.bubble.objectUids.Count));
    }

    [Fact]
    public void TheFirstObjectGoesToTheMinionThatHarvestedIt()
    {
        game.AddBoard(4, 1);
        var minion = GameServices.Entity.CreateCampObject("minion_1", Vector2.Zero);
        // The carrier gets one of the three trees, which leaves two for the board although it has
        // room for more.
        game.Contexts.action.ExecuteAction("three_trees", new ActionInfoComponent.Info { carrier = minion });
        game.Frame();
        Assert.Single(game.Context.GetGroup(GameMatcher.Carried));
        Assert.Equal(2, game.Objects.Count(entity => entity.hasGridElement));
    }

    [Fact]
    public void ABrokenActionHarmsNothingElse()
    {
        game.AddBoard(2, 2);
        var activator = game.Add("tree_1", 0, 0);
        var before = wallet.GetCurrency("gem");
        // The first three ids cannot be carried out: one lacks its data, one has no config, and
        // one names an object. The valid action comes last, so the single gem shows that the
        // failures did not stop it.
        foreach (var id in (string[])["broken", "unknown", "tree_1", "one_gem"])
        {
            game.Contexts.action.ExecuteAction(id, new ActionInfoComponent.Info { activator = activator });
        }

        game.Frame();
        Assert.Equal(before + 1, wallet.GetCurrency("gem"));
        // broken asks for its activator to be destroyed, but a failed action must leave it alone.
        Assert.True(activator.isEnabled && !activator.isDestroyed);
        Assert.Empty(game.Contexts.action.Entities);
        Assert.Contains(game.Errors, error => error.Contains("Action Execution Failed"));
    }

    [Fact]
    public void AnObjectIsPaidForAndItsPriceRises()
    {
        game.AddBoard(3, 3);
        wallet.SetCurrency("gold", 150);
        // The first egg is free and leaves 150. The second costs 80 + 15 = 95, which leaves 55.
        // The third would cost 110, so nothing is bought or paid.
        Assert.Equal([(true, 150), (true, 55), (false, 55)], Enumerable.Range(0, 3).Select(_ =>
        {
            var count = game.Objects.Count();
            game.Contexts.action.CreateEntity().AddBuyObject("minion_egg", "minions");
            game.Frame();
            return (game.Objects.Count() > count, (int)wallet.GetCurrency("gold"));
        }));
        Assert.Equal(80 + (2 * 15), ShopHelper.GetBuyCost("minion_egg"));
    }

    /// <summary>Lets the action and all that it starts run to the end.</summary>
    private void Run(string id, GameEntity? activator, ActionInfoComponent.Info info = default)
    {
        // Replaces whatever activator the info holds, even with null.
        info.activator = activator;
        game.Contexts.action.ExecuteAction(id, info);
        game.Frames(3);
    }
}
