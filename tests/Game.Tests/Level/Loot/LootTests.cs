/*
 * Plays small drawn levels to check what fallen guards leave behind, when the drone takes or
 * refuses a find, and how a healer gets the fallen up again. Each test builds its own LevelWorld,
 * fells a guard through Kill or makes a find through GameServices.Entity, then runs frames and
 * reads the entities. Give needs a drop that already exists, because it only renames it and moves
 * it to the drone. Frames count as sixtieths of a second, so waits of 30 or 70 are about half a
 * second and a little over one.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level.Loot;

public sealed class LootTests
{
    [Fact]
    public void AFallenGuardDropsOneFindWhichTheDroneTakesHome()
    {
        // The wall row at y = 2 parts the drone at (0, 3) from the guard at (1, 0).
        using var world = new LevelWorld("@...\n####\n....\n.v..");
        Kill(world, world.Standing[0]);
        var drop = Assert.Single(world.Context.GetGroup(GameMatcher.Drop));
        // Wherever the find comes down, its cell must be free of walls, or the drone could not
        // fetch it.
        Assert.True(world.Grid.IsEmpty(LevelBoard.Obstacles, world.Grid.CellAt(drop.animationEndPoint.position), new(1, 1)));

        Give(world, drop, "drop_apple");
        Assert.True(drop.isCollected);
        Assert.Equal(new Dictionary<string, int> { ["fruit_1"] = 3 }, world.Context.campRewards.dropItems);
        Assert.Equal(1, world.Context.levelSession.data.takenPowerups["drop_apple"]);
    }

    [Fact]
    public void TheFirstLevelOfAllHasNoFinds()
    {
        using var world = new LevelWorld("@...\n####\n....\n.v..");
        world.Context.levelSession.data.isDropsActive = false;
        Kill(world, world.Standing[0]);
        Assert.Empty(world.Context.GetGroup(GameMatcher.Drop));
    }

    [Fact]
    public void RepairsAreTakenOnlyWhenTheyHelp()
    {
        using var world = new LevelWorld("@...");
        // A find made directly has no end point yet, so the test adds one at the place where it
        // already lies.
        var drop = GameServices.Entity.CreateDropItem(world.At(3, 0), "drop_repair");
        drop.AddAnimationEndPoint(drop.position.value);
        Give(world, drop, "drop_repair");
        Assert.False(drop.isCollected || drop.isCollect);

        world.Drone.ReplaceHealth(10, 8);
        world.Frames(30);
        // The refusal was 2 frames after Give moved the find, so by now only about 32 have passed;
        // the next 40 carry it beyond 60.
        Assert.False(drop.isCollected, "A refused find can be taken a second later.");
        world.Frames(40);
        Assert.True(drop.isCollected);
        Assert.Equal(10, world.Drone.health.value);
    }

    [Fact]
    public void ARepairIsNotRefusedInTheMomentOfVictory()
    {
        using var world = new LevelWorld("@...\n####\n...v", "goal_clear");
        // The refusal is a floating text, so this test needs the UI scene to read it from.
        var ui = UiScene.Create(Stage.Current);
        var drop = GameServices.Entity.CreateDropItem(world.At(3, 2), "drop_repair");
        drop.AddAnimationEndPoint(drop.position.value);
        Give(world, drop, "drop_repair");
        Assert.Equal(["Health is full!"], Said());

        // Back to its place three cells from the drone, and two seconds for the first message to
        // go, so that a later text can only come from the victory.
        drop.ReplacePosition(new Vector3(world.At(3, 2), 0));
        world.Frames(120);
        Assert.Empty(Said());
        Kill(world, world.Standing[0]);
        world.Until(() => world.Context.levelSessionEntity is { hasLevelCompleted: true, levelCompleted.isWin: true }, 1);
        // One more frame, so that a text made in the frame of the win would be seen as well.
        world.Frame();
        Assert.Empty(Said());

        IEnumerable<string> Said() => ui.Node.Find("_FloatingTextManager/WorldLayer")!.Children.Select(static text => text.GetInChildren<Label>()!.Text);
    }

    [Fact]
    public void NothingThatLiesOnAKeyHidesIt()
    {
        using var world = new LevelWorld("@...");
        var place = world.At(3, 0);
        GameServices.Entity.CreateKey(place);
        var drop = GameServices.Entity.CreateDropItem(place, "drop_coin");
        drop.AddAnimationEndPoint(drop.position.value);
        var fallen = GameServices.Entity.CreateDeadEnemy("standard_enemy", place, 30, null);
        world.Frames(70);
        var color = LevelWorld.ColorAt(place);
        // With drop and body hidden only the key is left at that point; the same colour before and
        // after means that it was on top.
        drop.view.controller.gameObject.Active = fallen.view.controller.gameObject.Active = false;
        Assert.Equal(LevelWorld.ColorAt(place), color);
    }

    [Fact]
    public void AFirstAiderGetsAFallenGuardUpWhoThenHasNothingMoreToDrop()
    {
        using var world = new LevelWorld("""
            ...H...
            .......
            .......
            ...^@..
            """);
        // Far off the board, the drone can neither be seen nor disturb the healer on his round.
        world.Put(world.Drone, new Vector2(50, 50));
        var (guard, healer) = (world.Standing.First(guard => !guard.isHealer), world.Standing.First(guard => guard.isHealer));
        // 270 is downwards, from the healer in the top row to the guard who will fall in the
        // bottom row.
        healer.ReplaceRotation(270);
        healer.SendEnemyFSMEvent(EnemyStateEvents.Finished);
        world.Drone.ReplaceAlertRadius(0);
        Kill(world, guard);
        world.Until(() => world.Context.GetGroup(GameMatcher.RevivedEnemy).Count == 1, 90);
        Assert.Empty(world.Context.GetGroup(GameMatcher.DeadEnemy));

        // Counted after the first fall, so whatever that one left is included and only a second
        // find would change the number.
        var drops = world.Context.GetGroup(GameMatcher.Drop).Count;
        Kill(world, world.Standing.First(guard => guard.isRevivedEnemy));
        Assert.Equal(drops, world.Context.GetGroup(GameMatcher.Drop).Count);
        // Joined into one text, so that a failure shows the messages themselves.
        Assert.Equal("", string.Join("\n", world.Errors));
    }

    [Fact]
    public void AFirstAiderReachesTheFallenAlsoWhenAColleagueIsCalledThereFirst()
    {
        using var world = new LevelWorld("""
            >.........
            ......^...
            H.........
            ########.#
            ########@#
            """);
        var (fallen, healer) = (world.Standing.MaxBy(guard => guard.position.value.X)!, world.Standing.First(guard => guard.isHealer));
        var place = fallen.position.value;
        world.Drone.ReplaceAlertRadius(0);
        Kill(world, fallen);
        // False sorts before true, so the colleague gets the call first and the healer last, which
        // is the order under test.
        foreach (var guard in world.Standing.OrderBy(guard => guard.isHealer))
        {
            guard.ReplaceSeekTarget(place);
            guard.SendEnemyFSMEvent(EnemyStateEvents.Seek);
        }

        world.Until(() => world.Context.GetGroup(GameMatcher.RevivedEnemy).Count == 1, 5);
    }

    [Fact]
    public void AFirstAiderReachesWhoLiesAtTheEdgeOfACell()
    {
        using var world = new LevelWorld("""
            H.......
            ......^.
            ......@.
            """);
        var (fallen, healer) = (world.Standing.First(guard => !guard.isHealer), world.Standing.First(guard => guard.isHealer));
        // A cell is 1 wide, so .42 from its middle leaves .08 to the edge both ways. He is moved
        // before he is felled, so that he falls right there.
        var place = fallen.position.value + new Vector3(.42f, .42f, 0f);
        world.Put(fallen, new Vector2(place.X, place.Y));
        world.Drone.ReplaceAlertRadius(0);
        Kill(world, fallen);
        world.Put(world.Drone, new Vector2(50, 50));
        healer.ReplaceSeekTarget(place);
        healer.SendEnemyFSMEvent(EnemyStateEvents.Seek);
        world.Until(() => world.Context.GetGroup(GameMatcher.RevivedEnemy).Count == 1, 15);
    }

    private static void Kill(LevelWorld world, GameEntity guard)
    {
        // Goes through damage, as a hit does, so that the find and the body follow from the game's
        // own systems; two frames let them do so.
        guard.AddDamage(Vector2.UnitX, world.Drone, 1);
        world.Frames(2);
    }

    /// <summary>Lays the find at the drone's feet as if it had come down there.</summary>
    private static void Give(LevelWorld world, GameEntity drop, string id)
    {
        // Whatever the guard happened to drop, the test goes on with the find it names.
        drop.ReplaceId(id);
        world.Frames(70);
        drop.ReplacePosition(world.Drone.position.value);
        world.Frames(2);
    }
}
