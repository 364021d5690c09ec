/*
 * Tests what a player does with objects in his hands: dropping, swapping, selling, opening and
 * feeding. Each test starts on a board of 4 by 3 cells, small enough to be filled up with rocks
 * where a lack of room matters. Drop goes through a whole drag at once, while PickUp, Hold and
 * Release let a test look in between. Flags such as isTapped or isSellObject are requests that the
 * systems answer in the next frames.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class HandlingTests : IDisposable
{
    private readonly CampGame game = new();

    public HandlingTests() => game.AddBoard(4, 3);

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(3, 0, 3, 0)]
    [InlineData(0, 2, 1, 1)] // dead
    [InlineData(1, 2, 1, 1)] // locked
    [InlineData(2, 2, 1, 1)] // held by what cannot be moved
    [InlineData(7, 7, 1, 1)] // off the board
    public void ADropGoesWhereThereIsRoomOrBack(int x, int y, int endX, int endY)
    {
        game.Tile(new Vector2Int(0, 2)).AddDeadTile(1, 1);
        game.Tile(new Vector2Int(1, 2)).AddLockedTile(1);
        var rock = game.Add("rock", 2, 2);
        var entity = game.Add("lantern_1", 1, 1);
        game.Frame();
        // A rock that cannot be dragged cannot be swapped away either, so its cell counts as
        // closed.
        rock.isDraggable = false;
        game.Drop(entity, x, y);
        Assert.False(entity.isPutDown);
        // The object gets 20 frames to travel back. Being booked in the cell is not enough
        // afterwards: its position must be exactly that of the cell.
        game.Frames(20);
        Assert.Same(entity, game.At(endX, endY));
        Assert.Equal(game.Grid.PositionOf(new Vector2Int(endX, endY)), entity.position.value);
    }

    [Fact]
    public void AMachineWorksInABubbleToo()
    {
        var bubble = GameServices.Entity.CreateCampObject("bubble", Vector2.Zero);
        // The third argument puts the press into the bubble, so it never gets a cell on the board.
        GameServices.Entity.CreateCampObject("press", Vector2.Zero, bubble);
        var press = bubble.GetObjectInside();
        game.Add("fruit_2", 0, 0);
        game.Add("fruit_2", 2, 0);
        game.Frame();
        press.isFillGenerator = true;
        game.Frames(60);
        // The press must have taken the fruit from the board and still be at work inside its
        // bubble after 60 frames.
        Assert.True(press is { hasGenerating: true, hasBubbled: true });
    }

    [Fact]
    public void WhatIsInTheWayMovesAsideOrIntoABubble()
    {
        var press = game.Add("press", 0, 0);
        var first = game.Add("lantern_1", 2, 1);
        var second = game.Add("lantern_2", 3, 1);
        // The press comes down on both lanterns. There is still room elsewhere, so they move aside
        // and nothing needs a bubble.
        game.Drop(press, 2, 1);
        Assert.True(press.IsOnBoard() && first.IsOnBoard() && second.IsOnBoard());

        // Row 3 is off the board, whose rows are 0 to 2, yet the burrow must find a place on it.
        var burrow = game.Add("burrow", 0, 3);
        Assert.True(burrow.IsOnBoard());
        // Rocks take the cells that are still empty, so from here on nothing can simply move
        // aside.
        foreach (var tile in game.Context.GetGroup(GameMatcher.Empty))
        {
            GameServices.Entity.CreateCampObject("rock", tile.gridElement.position);
        }

        var large = game.Add("oven", 0, 0);
        // The oven finds no room and must arrive in a bubble instead of being lost.
        Assert.True(large.hasBubble);
        // The lantern gets the place it was dropped on. The burrow has to leave and ends in a
        // bubble, without a cell.
        game.Drop(first, burrow.gridElement.position.X, burrow.gridElement.position.Y);
        Assert.True(first.IsOnBoard() && burrow is { hasBubbled: true, hasGridElement: false });
        game.Drop(first, press.gridElement.position.X, press.gridElement.position.Y);
        // The press must stay on the board this time. It was dropped at column 2 before, so a
        // smaller column shows that it gave way.
        Assert.True(first.IsOnBoard() && press.IsOnBoard() && press.gridElement.position.X < 2);
    }

    [Fact]
    public void ABubbleLetsOutWhatFindsRoomTheLastOneFirst()
    {
        var bubble = GameServices.Entity.CreateCampObject("bubble", Vector2.Zero);
        string[] inside = ["lantern_1", "lantern_2", "lantern_3"];
        foreach (var id in inside)
        {
            GameServices.Entity.CreateCampObject(id, Vector2.Zero, bubble);
        }

        // Leaves two cells empty for three lanterns.
        foreach (var tile in game.Context.GetGroup(GameMatcher.Empty).Skip(2))
        {
            GameServices.Entity.CreateCampObject("rock", tile.gridElement.position);
        }

        bubble.isTapped = true;
        game.Frame();
        // The last two put in come out and fill both cells. The first stays, and its uid is the
        // one left in the bubble.
        Assert.Equal([false, true, true], inside.Select(id => game.Context.GetEntitiesWithId(id).Single().IsOnBoard()));
        Assert.Single(bubble.bubble.objectUids);

        // Destroying the last one inside leaves the bubble empty, and an empty bubble must go as
        // well.
        game.Context.GetEntitiesWithId("lantern_1").Single().isDestroyed = true;
        game.Frames(2);
        Assert.False(bubble.isEnabled);
    }

    [Fact]
    public void ASaleTakesTheObjectAndPaysOnce()
    {
        var entity = game.Add("lantern_1", 0, 0);
        var gold = GameServices.Wallet.GetCurrency("gold");
        entity.isSellObject = true;
        // Three frames rather than one, so that a second payment would show in the gold.
        game.Frames(3);
        Assert.False(entity.isEnabled);
        Assert.Null(game.At(0, 0));
        Assert.Equal(gold + ConfigManager.GetConfigEntity("lantern_1")!.objectConfig.sellCost, GameServices.Wallet.GetCurrency("gold"));
        // The player entity must be alone again: nothing that the sale may have created in that
        // context is left behind.
        Assert.Single(game.Contexts.player.Entities);
    }

    [Fact]
    public void WithAFullPurseNothingIsSoldAndNothingSoundsSold()
    {
        var entity = game.Add("lantern_1", 0, 0);
        GameServices.Wallet.SetCurrency("gold", GameServices.Wallet.GetCurrencyLimit("gold"));
        var sounds = new List<string>();
        game.Sound.Played += (clip, _, _) => sounds.Add(clip.Path);
        entity.isSellObject = true;
        game.Frames(3);
        Assert.True(entity.isEnabled);
        Assert.DoesNotContain(Constants.Audio.Clip.OBJECT_SOLD, sounds);

        // The same request now goes through and is heard. This shows that the silence before came
        // from the refusal and not from a missed sound.
        GameServices.Wallet.SetCurrency("gold", 0);
        entity.isSellObject = true;
        game.Frames(3);
        Assert.Contains(Constants.Audio.Clip.OBJECT_SOLD, sounds);
    }

    /// <summary>The finds come out with the chest's own content, and only the first time.</summary>
    [Fact]
    public void ADoubleTapOpensAChestWithTheFindsOfItsLevel()
    {
        var chest = game.Add("chest_first", 0, 0);
        chest.AddCollectedDrops(new() { ["battery"] = 1 });
        chest.isDoubleTapped = true;
        game.Frames(5);
        Assert.False(chest.isEnabled);
        // The battery is the drop added above, the burrow is the chest's own content. Each must
        // come out once.
        Assert.Single(game.Context.GetEntitiesWithId("battery"));
        Assert.Single(game.Context.GetEntitiesWithId("burrow"));
    }

    [Fact]
    public void AKindIsDiscoveredOnce()
    {
        var gems = GameServices.Wallet.GetCurrency("gem");
        // Two of a kind appear in the same frame and a third one later. One gem in all and one
        // entry each for kind and chain show that neither way counts twice.
        game.Add("tree_2", 0, 0);
        game.Add("tree_2", 1, 0);
        game.Frames(3);
        game.Add("tree_2", 2, 0);
        game.Frames(3);
        Assert.Equal(gems + 1, GameServices.Wallet.GetCurrency("gem"));
        var book = game.Contexts.player.playerDataEntity!.discoveryBook;
        Assert.Equal(["tree_2", "Lamp trees"], [.. book.discoveredObjects, .. book.discoveredChains]);
    }

    /// <summary>What is shown while the object is held is what happens when it is let go.</summary>
    [Theory]
    [InlineData(2, 0, "lantern_1", "merge")] // beside the two
    [InlineData(0, 0, "lantern_1", "merge")] // onto one of the two
    [InlineData(0, 2, "lantern_1", "swap")] // onto another kind
    [InlineData(2, 2, "lantern_1", "")] // dead
    [InlineData(2, 1, "fruit_2", "swap")] // onto a machine, which is fed from its window
    public void MarksTellWhatADropWouldDo(int x, int y, string kind, string mark)
    {
        game.Add("lantern_1", 0, 0);
        game.Add("lantern_1", 1, 0);
        game.Add("rock", 0, 2);
        game.Tile(new Vector2Int(2, 2)).AddDeadTile(1, 1);
        game.Add("press", 2, 1);
        var held = game.Add(kind, 3, 0);
        var home = held.gridElement.position;
        game.PickUp(held);
        game.Hold(held, game.Grid.Presenter.GetWorldPosition(new Vector2Int(x, y)));
        // The two lanterns on the board are marked, not the held one, so a merge shows 2 marks and
        // a swap 1.
        Assert.Equal(mark == "merge" ? 2 : 0, game.Context.GetGroup(GameMatcher.PossibleMerge).Count);
        Assert.Equal(mark == "swap" ? 1 : 0, game.Context.GetGroup(GameMatcher.PossibleSwap).Count);

        game.Release(held);
        Assert.Equal(mark == "merge", held.hasProcessMerge);
        // A swap moves the object to its new cell at once. A merge has only been started at this
        // point, so the object is still booked at home, as it is after a drop on dead ground.
        Assert.Equal(mark == "swap", held.gridElement.position != home);
        Assert.Empty(game.Context.GetGroup(GameMatcher.AnyOf(GameMatcher.PossibleMerge, GameMatcher.PossibleSwap)));
    }
}
