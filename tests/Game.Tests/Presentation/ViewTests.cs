/*
 * Checks how entities get, change and lose their views, from prefabs and merging to tiles, fog,
 * bubbles, effects and obstacle borders. Tests change components on entities, then call
 * world.Frame for a single step or world.Play for a stretch of time, and read the resulting nodes.
 * A change is not expected in the view until one of these has run. AddView and AddTile only
 * prepare entities, so the caller must run a frame before using the view.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;
using Quorvel.UI;
using SkiaSharp;

namespace Quorvel.Game.Tests.Presentation;

public sealed class ViewTests : IDisposable
{
    private readonly ViewWorld world = new();

    [Fact]
    public void OneBadTemplateCostsTheOthersNothing()
    {
        // All three ask for their view in the same frame, so a failure that stopped the work could
        // leave the good one without a view.
        var (bad, empty, good) = (AddView("Prefabs/Nothing"), AddView(""), AddView("Prefabs/Tiles/CampTile"));
        good.AddId("Prefabs/Tiles/ground_1");
        world.Frame();

        Assert.True(good.hasView);
        Assert.False(bad.hasView || empty.hasView);
        Assert.Contains(world.Errors, static error => error.StartsWith("Prefab not found! Prefabs/Nothing", StringComparison.Ordinal));
    }

    [Fact]
    public void AViewCanGoAndComeBack()
    {
        world.AddBoard(3, 3);
        var tree = world.Add("tree_1", 1, 1);
        var first = tree.view.controller.gameObject;
        tree.isDestroyView = true;
        world.Frame();
        // The request to destroy takes the prefab off along with the view and then clears itself,
        // which is why a prefab can simply be added again below. The old node is only checked to
        // be inactive.
        Assert.False(tree.hasView || tree.hasPrefab || tree.isDestroyView || first.Active);

        tree.AddPrefab("Prefabs/Objects/BaseCampObject");
        world.Frame();
        Assert.Equal(tree.position.value, tree.view.controller.position);
    }

    [Fact]
    public void WhatWouldMergeLeansOverAndBack()
    {
        world.AddBoard(5, 5);
        var (tree, target) = (world.Add("tree_1", 1, 1), world.Add("tree_1", 3, 3));
        target.ReplacePosition(tree.position.value + new Vector3(2f, 0f, 0f));
        tree.AddPossibleMerge(target);
        var container = tree.view.controller.gameObject.Find("Raised/Container")!;
        world.Play(.5f);
        // The target is 2 units to the right. After half a second the container has moved .6 that
        // way and grown to 1.15 of its size.
        Assert.Equal((.6f, 1.15f), (MathF.Round(container.Position.X, 2), MathF.Round(container.Scale.X, 2)));

        tree.RemovePossibleMerge();
        // A single frame is enough to come back: position and scale are reset exactly, with no
        // slow return.
        world.Frame();
        Assert.Equal((Vector3.Zero, Vector2.One), (container.Position, container.Scale));
    }

    [Fact]
    public void ATileTurnsGreenWhenItsBarIsFull()
    {
        world.AddBoard(3, 3);
        var tile = AddTile(1, 1);
        tile.AddDeadTile(5, 5);
        world.Frame();
        tile.ReplaceDeadTile(3, 5);
        world.Play(.3f);
        var view = tile.view.controller.gameObject;
        // The label counts what is healed, not what is left: with 3 of 5 still to go it reads
        // "2/5".
        Assert.Equal("2/5", view.GetInChildren<Label>()!.Text);

        tile.RemoveDeadTile();
        // When the component goes, the look follows later. At .2 seconds the ground is still the
        // dead one, at .35 it is green and the bar reads "5/5", and 1.1 seconds after that no
        // label is found.
        world.Play(.2f);
        Assert.Contains("dead", GroundOf(tile).Name);
        world.Play(.15f);
        Assert.Equal("Camp@ground_1", GroundOf(tile).Name);
        Assert.Equal("5/5", view.GetInChildren<Label>()!.Text);
        world.Play(1.1f);
        Assert.Null(view.GetInChildren<Label>());
    }

    /// <summary>It hangs over its land while that is in view, and else waits at the edge of the screen.</summary>
    [Theory]
    [InlineData(.8f, 0f)]
    [InlineData(2.1f, 0f)]
    [InlineData(.8f, 60f)]
    [InlineData(2.1f, 60f)]
    public void TheMarkerOfTheNextLandIsAlwaysOnTheScreenAndAlwaysOfOneSize(float zoom, float distance)
    {
        world.CameraEntity.SetZoom(zoom);
        var land = world.Context.CreateEntity();
        land.AddLockedLand(1);
        // The land starts from the point the camera looks at, brought to Z 0. A distance of 60
        // moves it far to the right, for the rows where the marker has to wait at the edge.
        land.AddPosition(world.CameraEntity.position.value with { Z = 0f } + new Vector3(distance, 0f, 0f));
        land.AddPrefab("Prefabs/LockedLand");
        world.Play(1f);

        var marker = land.view.controller.gameObject.GetInChildren<KelmButton>()!.Place();
        // The points (0, 0) and (1, 1) are opposite corners of the marker, so if both lie on the
        // display the whole rectangle does.
        var corners = new[] { marker.ScreenPointAt(Vector2.Zero), marker.ScreenPointAt(Vector2.One) };
        Assert.All(corners, corner => Assert.True(new Box(Vector2.Zero, world.Stage.Display.Size).Contains(corner), $"{corner}"));
        // Zoom does not appear in the expected width, so the marker must be as wide at .8 as at
        // 2.1, to within half a unit.
        Assert.Equal(marker.Width * world.Stage.Display.Scale, corners[1].X - corners[0].X, .5f);
    }

    [Fact]
    public void TheFogClearsFromTheMiddleOfTheLand()
    {
        world.AddBoard(7, 1);
        var land = world.Context.CreateEntity();
        land.AddLockedLand(1);
        GameEntity[] tiles = [AddTile(0, 0), AddTile(3, 0), AddTile(6, 0)];
        // The land lies on the first tile, so the three tiles are 0, 3 and 6 cells away from the
        // point where clearing starts.
        land.AddPosition(tiles[0].position.value);
        foreach (var tile in tiles)
        {
            tile.AddLockedTile(1);
        }

        // The fog has to be shown for a frame first, so that removing the locks has something to
        // clear.
        world.Frame();
        foreach (var tile in tiles)
        {
            tile.RemoveLockedTile();
        }

        // One fifth of a second for each unit, and as long to fade.
        var start = world.Stage.Clock.Time;
        // The first tile needs only the .2 seconds of fading. The next takes 1.3, of which 1.1 is
        // waiting, so three cells are about 5.5 units. Tiles are measured from near to far on one
        // running clock; in the other order the near ones would report the time of the farthest.
        Assert.Equal([.2f, 1.3f, 2.4f], tiles.Select(tile => SecondsUntilClear(tile, start)));
    }

    [Fact]
    public void ABubbleShowsEachKindInTurn()
    {
        world.AddBoard(5, 5);
        GameEntity[] inside = [world.Add("tree_1", 0, 0), world.Add("tree_1", 1, 1), world.Add("fruit_1", 2, 2)];
        var bubble = world.Add("bubble", 3, 3);
        bubble.AddBubble([.. inside.Select(static entity => entity.uniqueId.id)]);
        world.Play(.1f);
        // There are two trees and one fruit inside, but only one child is active at a time: first
        // the fruit, and 3 seconds later the tree.
        Assert.Equal(["fruit_1"], Shown());
        world.Play(3f);
        Assert.Equal(["tree_1"], Shown());

        // The children are read anew on each call, so the same function serves before and after
        // the wait.
        IEnumerable<string> Shown() =>
            bubble.view.controller.gameObject.Find("Raised/Container/bubble/Inside")!.Children.Where(static child => child.Active).Select(static child => child.Name);
    }

    [Fact]
    public void ABubbleIsDrawnBehindWhatThePlayerHolds()
    {
        world.AddBoard(5, 5);
        var chest = world.Add("chest", 2, 2);
        chest.isPickUp = true;
        world.Play(1f);
        var place = chest.position.value.Flat() + new Vector2(0f, 1.1f);
        var alone = ColorAt(place);
        // An opaque pixel proves that the chest covers this point. Without that, two empty samples
        // would be equal and the comparison below would say nothing.
        Assert.Equal(255, alone.Alpha);

        // The bubble is put .4 below the sampled point. The pixel must keep its colour, as the
        // held chest is drawn in front.
        world.Add("bubble", 2, 2).ReplacePosition(new Vector3(place - new Vector2(0f, .4f), 0f));
        world.Play(1f);
        Assert.Equal(alone, ColorAt(place));

        SKColor ColorAt(Vector2 point)
        {
            using var picture = new SKBitmap(9, 9);
            using var canvas = new SKCanvas(picture);
            // Draws a square of .1 units around the point into 9 by 9 pixels, of which (4, 4) is
            // the middle one.
            new SceneRenderer().DrawArea(canvas, world.Stage.Root, new Box(point - new Vector2(.05f), point + new Vector2(.05f)), 9, 9);
            return picture.GetPixel(4, 4);
        }
    }

    [Fact]
    public void EffectsEndOnceAndFollow()
    {
        Templates.Add("Test/NoEffect", static () => new SceneNode("NoEffect"));
        var ends = 0;
        // A template that is a bare node gives -1 and uses up no number: the next two effects get
        // 0 and 1.
        Assert.Equal(-1, GameServices.VFX.Play("Test/NoEffect", Vector2.Zero));
        Assert.Equal(0, GameServices.VFX.Play("Prefabs/Effects/TileHealed", Vector2.Zero, () => ends++));
        Assert.Equal(1, GameServices.VFX.Play("Prefabs/Effects/TileHealed", Vector2.Zero, () => ends++));
        GameServices.VFX.Stop(1);
        // Stopping an effect that has already been stopped must do no harm.
        GameServices.VFX.Stop(1);
        world.Play(.9f);
        Assert.Equal(0, ends);

        var followed = world.Context.CreateEntity();
        followed.AddPosition(new Vector3(3f, 4f, 0f));
        GameServices.VFX.Play("Prefabs/Effects/TileHealed", Vector2.Zero, follow: followed);
        world.Frame();
        // The effect was asked for at the origin, so finding it at (3, 4) shows that it took the
        // place of the entity it follows. It was started last, hence Last.
        Assert.Equal(new Vector3(3f, 4f, 0f), world.Context.GetGroup(GameMatcher.VFX).Last().vFX.view.WorldPosition);

        world.Play(2f);
        // Two effects had a callback, but only one call is counted: the stopped effect never
        // reports its end, and the other reports it once.
        Assert.Equal(1, ends);
        Assert.Empty(world.Context.GetGroup(GameMatcher.VFX));
    }

    [Theory]
    [InlineData("0,2", "TopLeftOut Right Bottom BottomRightIn")]
    [InlineData("", "Left Top Right Bottom TopLeftIn TopRightIn BottomRightIn BottomLeftIn")]
    [InlineData("0,1,2,3,4,5,6,7", "")]
    public void ObstaclesHaveBordersWhereTheyEnd(string sides, string shown)
    {
        string[] names =
        [
            "Left", "Top", "Right", "Bottom", "TopLeftIn", "TopRightIn", "BottomRightIn", "BottomLeftIn", "TopLeftOut", "TopRightOut", "BottomRightOut", "BottomLeftOut",
        ];
        var parts = names.Select(static name => new SceneNode(name)).ToArray();
        var tile = new AdjacentTile
        {
            Left = parts[0], Top = parts[1], Right = parts[2], Bottom = parts[3],
            TopLeftIn = parts[4], TopRightIn = parts[5], BottomRightIn = parts[6], BottomLeftIn = parts[7],
            TopLeftOut = parts[8], TopRightOut = parts[9], BottomRightOut = parts[10], BottomLeftOut = parts[11],
        };
        // Turns the digits in the text into eight flags, one for each index. "0,2" sets flags 0
        // and 2, and then only TopLeftOut, Right, Bottom and BottomRightIn stay visible.
        tile.UpdateTile([.. Enumerable.Range(0, 8).Select(side => sides.Contains((char)('0' + side)))]);

        // Both lists are sorted, so only the set of visible parts counts and not the order in
        // which they are named.
        Assert.Equal(
            shown.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(),
            parts.Where(static part => part.Active).Select(static part => part.Name).Order());
    }

    public void Dispose() => world.Dispose();

    private static Sprite GroundOf(GameEntity tile) => tile.view.controller.gameObject.Find("ground_1")!.Get<SpriteRenderer>()!.Sprite!;

    private GameEntity AddView(string template)
    {
        var entity = world.Context.CreateEntity();
        entity.AddPrefab(template);
        return entity;
    }

    private GameEntity AddTile(int x, int y)
    {
        // The tile must already be on the board, so AddBoard comes first. This method only gives
        // that tile an id, neighbours and a prefab.
        var tile = CampBoard.Grid!.Get(CampBoard.Tiles, new Vector2Int(x, y), out var found) ? found : throw new ArgumentException("There is no tile");
        tile.ReplaceId("Prefabs/Tiles/ground_1");
        tile.tile.adjacents = [true, true, true, true];
        tile.AddPrefab("Prefabs/Tiles/CampTile");
        return tile;
    }

    /// <summary>
    /// Runs the world until the tile's cloud is switched off and gives the seconds since start,
    /// rounded to a tenth. The view must exist, and the loop ends only when the renderer is
    /// disabled. If that has already happened, no frame runs and the present time is used.
    /// </summary>
    private float SecondsUntilClear(GameEntity tile, double start)
    {
        var cloud = tile.view.controller.gameObject.Get<SpriteRenderer>()!;
        while (cloud.Enabled)
        {
            world.Frame();
        }

        return MathF.Round((float)(world.Stage.Clock.Time - start), 1);
    }
}
