/*
 * Drops objects onto a small board and checks which ids are left once merging has come to rest. A
 * test lays out its own board through CampGame, places objects by cell, moves one by a drop or by
 * the hand, and steps enough frames for the merge to end before it reads the board. Names joins
 * the remaining ids in sorted order, so such a result does not depend on where things stand. xUnit
 * builds a new instance, and with it a new game, for each case; Dispose shuts that game down first
 * and then fails the case if errors were recorded.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class MergeTests : IDisposable
{
    private readonly CampGame game = new();

    private int Xp => game.Contexts.player.playerDataEntity!.xp.point;

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Each full three of the group give one product and the remainder stays: 5 leaves one tree_2
    /// and two tree_1, 7 leaves two tree_2 and one tree_1.
    /// </summary>
    [Theory]
    [InlineData(2, "tree_1 tree_1")]
    [InlineData(3, "tree_2")]
    [InlineData(4, "tree_1 tree_2")]
    [InlineData(5, "tree_1 tree_1 tree_2")]
    [InlineData(6, "tree_2 tree_2")]
    [InlineData(7, "tree_1 tree_2 tree_2")]
    public void ADropMergesAllThatHangTogether(int count, string result)
    {
        // The row takes cells 0 to count - 2 and the drop closes it at count - 1. The last tree
        // waits at (8, 3), which touches no cell of the row.
        game.AddBoard(9, 4);
        for (var x = 0; x < count - 1; x++)
        {
            game.Add("tree_1", x, 0);
        }

        var xp = Xp;
        game.Drop(game.Add("tree_1", 8, 3), count - 1, 0);
        game.Frames(40);
        Assert.Equal(xp + (count / 3), Xp);
        Assert.Equal(result, Names());
        Assert.Equal(count > 2 ? "tree_2" : "tree_1", game.At(count - 1, 0)?.id.value);
    }

    [Fact]
    public void AProductThatMeetsItsKindMergesOn()
    {
        game.AddBoard(5, 5);
        // The drop on (2, 2) joins the two tree_1 through (1, 2). The tree_2 made there touches
        // (3, 2) and pulls in that pair, and the tree_3 that follows touches (2, 1). So three
        // merges run in the one cell, worth 1, 3 and 10 points.
        foreach (var (id, x, y) in ((string, int, int)[])[("tree_1", 1, 1), ("tree_1", 1, 2), ("tree_2", 3, 2), ("tree_2", 3, 3), ("tree_3", 2, 1), ("tree_3", 2, 0)])
        {
            game.Add(id, x, y);
        }

        var xp = Xp;
        var sounds = new List<string>();
        game.Sound.Played += (clip, _, _) => sounds.Add(clip.Path);
        game.Drop(game.Add("tree_1", 4, 0), 2, 2);
        game.Frames(100);
        Assert.Equal(Constants.Audio.Group.ON_MERGE_LIST.Skip(1), sounds.Where(Constants.Audio.Group.ON_MERGE_LIST.Contains));
        Assert.Equal("tree_4", Names());
        Assert.Equal(3, game.Context.campSession.data.mergeCount);
        Assert.Equal(xp + 1 + 3 + 10, Xp);
    }

    /// <summary>Three coins become a pile beside two others, which merge on at once.</summary>
    [Fact]
    public void WhatIsTappedIsEitherPaidOrMerged()
    {
        game.AddBoard(5, 3);
        (string, double)[] outcomes = [("coin_jar", 0), ("coin_pile coin_pile", 35)];
        // The tap comes a frame later in each round, from 0 to 23 after the drop, and only if the
        // new pile already stands at (2, 0). Either the tap is paid with 35 gold and two piles
        // stay, or all three piles become a jar and no gold comes.
        for (var frame = 0; frame < 24; frame++)
        {
            GameServices.Wallet.SetCurrency("gold", 0);
            foreach (var (id, x, y) in ((string, int, int)[])[("coin", 0, 0), ("coin", 1, 0), ("coin_pile", 3, 0), ("coin_pile", 4, 0)])
            {
                game.Add(id, x, y);
            }

            game.Drop(game.Add("coin", 4, 2), 2, 0);
            game.Frames(frame);
            if (game.At(2, 0) is { id.value: "coin_pile" } product)
            {
                product.isTapped = true;
            }

            game.Frames(100);
            Assert.Contains((Names(), GameServices.Wallet.GetCurrency("gold")), outcomes);
            Assert.All(game.Objects, static thing => Assert.True(thing.isTappable));
            // The next round fills the same cells in the same game, so the board is cleared here
            // and a frame run for the destruction.
            foreach (var thing in game.Objects)
            {
                CampBoard.Lift(thing);
                thing.isDestroyed = true;
            }

            game.Frame();
        }
    }

    [Fact]
    public void DeadNeighboursMergeToo()
    {
        game.AddBoard(5, 2);
        game.Tile(Vector2Int.Zero).AddDeadTile(1, 1);
        var dead = game.Add("tree_1", 0, 0);
        dead.isDeadObject = true;
        dead.isDraggable = false;
        game.Add("tree_1", 1, 0);
        game.Drop(game.Add("tree_1", 4, 1), 2, 0);
        game.Frames(40);
        Assert.Equal("tree_2", Names());
    }

    /// <summary>The third stands beside the second only.</summary>
    [Fact]
    public void ThoseThatNeedNoCellMergeByNearness()
    {
        game.AddBoard(6, 6);
        Vector2 centre = new(3, 5);
        // The minions stand at x 0, 4, 5 and 11. Held at 3, the first is one away from the second
        // and two from the third, which joins through the second; the last is too far off and
        // remains a minion_1.
        var minions = new float[] { -3, 1, 2, 8 }.Select(x => GameServices.Entity.CreateCampObject("minion_1", centre + new Vector2(x, 0))).ToArray();
        game.Frame();
        game.PickUp(minions[0]);
        game.Hold(minions[0], centre);
        Assert.Equal(2, game.Context.GetGroup(GameMatcher.PossibleMerge).Count);
        game.Release(minions[0]);
        game.Frames(40);
        Assert.Equal("minion_1 minion_2", Names());
    }

    /// <summary>The merge makes room for what it pushes aside.</summary>
    [Fact]
    public void OnAFullBoardADropOnAnotherKindMergesToo()
    {
        game.AddBoard(4, 1);
        game.Add("tree_1", 0, 0);
        game.Add("tree_1", 1, 0);
        game.Add("lantern_1", 2, 0);
        game.Drop(game.Add("tree_1", 3, 0), 2, 0);
        game.Frames(40);
        Assert.Equal("lantern_1 tree_2", Names());
        Assert.True(game.Objects.All(entity => entity.IsOnBoard()));
    }

    [Fact]
    public void WhatIsPushedAsideMergesOnlyWhenItIsTouchedAgain()
    {
        game.AddBoard(5, 1);
        game.Add("lantern_1", 0, 0);
        game.Add("lantern_1", 1, 0);
        game.Add("lantern_1", 3, 0);
        // With the rock on 3, cells 2 and 4 are open to the pushed lantern. At 2 it would complete
        // a row of three, and even then no merge may start.
        game.Drop(game.Add("rock", 4, 0), 3, 0);
        game.Frames(60);
        Assert.Equal("lantern_1 lantern_1 lantern_1 rock", Names());
    }

    /// <summary>Two drops in one frame beside the same two objects, and a third while those draw together.</summary>
    [Fact]
    public void NoObjectTakesPartInTwoMerges()
    {
        game.AddBoard(5, 5);
        game.Add("tree_1", 2, 1);
        game.Add("tree_1", 2, 2);
        // Either newcomer would make three with the pair in column 2. isPutDown is set by hand so
        // that both land in the same frame. Of five trees in all, one merge uses three and two
        // must remain.
        foreach (var cell in (Vector2Int[])[new(1, 1), new(3, 2)])
        {
            var entity = game.Add("tree_1", 4, cell.X);
            entity.ReplacePosition(game.Grid.PositionOf(cell));
            entity.isPutDown = true;
        }

        game.Frame();
        var late = game.Add("tree_1", 0, 4);
        late.ReplacePosition(game.Grid.PositionOf(new Vector2Int(2, 3)));
        late.isPutDown = true;
        game.Frames(40);
        Assert.Equal("tree_1 tree_1 tree_2", Names());
    }

    /// <summary>The end of a chain has nothing to become.</summary>
    [Fact]
    public void TheLastOfAChainStaysAsItIs()
    {
        game.AddBoard(5, 1);
        game.Add("tree_5", 0, 0);
        game.Add("tree_5", 1, 0);
        game.Drop(game.Add("tree_5", 4, 0), 2, 0);
        game.Frames(40);
        Assert.Equal("tree_5 tree_5 tree_5", Names());
    }

    /// <summary>A hand that slows down at its end, or not at all, and never rests before it lets go.</summary>
    [Theory]
    [InlineData(4, 18, true)]
    [InlineData(5, 24, true)]
    [InlineData(6, 12, false)]
    [InlineData(6, 4, false)]
    public void AQuickDropLandsWhereTheFingerLetsGo(int cells, int frames, bool isEased)
    {
        game.AddBoard(9, 2);
        Stage.Current.Add("Fingers").Add(new InputController());
        game.Add("lantern_1", cells, 1);
        game.Add("lantern_1", cells + 1, 1);
        var third = game.Add("lantern_1", 0, 0);
        game.Frames(30);
        var (from, to) = (game.Grid.PositionOf(default).Flat(), game.Grid.PositionOf(new Vector2Int(cells, 0)).Flat());
        Vector2 PointAt(float way) => game.Context.camera.comp.WorldToScreen(Vector2.Lerp(from, to, isEased ? MathF.Sin(way * MathF.PI / 2f) : way));
        Stage.Current.Pointers.Press(0, PointAt(0f));
        game.Frame();
        // The last step is left to the lift, so the finger can still jump as it lets go: over 6
        // cells in 4 even frames the last move is at 4.5 and the lift at 6. The drop must count
        // from the lift.
        for (var i = 1; i < frames; i++)
        {
            Stage.Current.Pointers.Move(0, PointAt((float)i / frames));
            game.Frame();
        }

        Stage.Current.Pointers.Lift(0, PointAt(1f));
        game.Frame();
        Assert.True(third.hasProcessMerge);
        game.Frames(40);
        Assert.Equal("lantern_2", game.At(cells, 0)?.id.value);
    }

    private string Names() => string.Join(' ', game.Objects.Select(entity => entity.id.value).Order());
}
