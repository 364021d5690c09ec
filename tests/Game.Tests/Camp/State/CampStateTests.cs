/*
 * Enters the real camp, saves it, closes it and opens it again, and checks that objects, tiles,
 * rewards and player figures survive. Restart saves and flushes, replaces the game by its
 * successor and enters the camp; Describe, taken before and after, tells whether the objects are
 * the same. Tests that alter the save or the configuration in between call the game's own Restart
 * and Enter themselves. Others set a reward, enter the camp again and follow where the chest lands
 * and what the camera does.
 */
using System.Numerics;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class CampStateTests : IDisposable
{
    /// <summary>
    /// Restart puts a new game in this field, so Dispose looks at the errors of the last one only.
    /// </summary>
    private CampGame game = new();

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ANewCampIsAsItsMapShowsIt()
    {
        game.Enter();
        var map = CampTileMapLoader.Load()!;
        Assert.Equal(6, game.Context.GetGroup(GameMatcher.LockedLand).Count);
        foreach (var tile in game.Context.GetGroup(GameMatcher.Tile))
        {
            var cell = tile.gridElement.position;
            var drawn = map.tiles[cell.X, cell.Y];
            Assert.Equal((drawn.deadIndex > 0, drawn.fogIndex > 0), (tile.hasDeadTile, tile.hasLockedTile));
            if (map.objects[cell.X, cell.Y] is { } id)
            {
                // An object under fog is drawn on the map but must not be found on the board yet.
                Assert.Equal(drawn.fogIndex > 0 ? null : id, game.At(cell.X, cell.Y)?.id.value);
            }
        }
    }

    [Fact]
    public void TheCampComesBackAsItWasLeft()
    {
        game.Enter();
        // Describe covers objects and not tiles, so the state of these two is compared separately
        // after the restart.
        var deadTiles = game.Context.GetGroup(GameMatcher.AllOf(GameMatcher.DeadTile).NoneOf(GameMatcher.LockedTile))
            .Where(tile => !game.Grid.Get(CampBoard.Objects, tile.gridElement.position, out _)).ToArray();
        var (healed, touched) = (deadTiles[0], deadTiles[1]);
        var (living, half) = (healed.gridElement.position, touched.gridElement.position);
        healed.RemoveDeadTile();
        healed.AddMossGeneration(3, 500);
        touched.ReplaceDeadTile(touched.deadTile.requiredOrbs - 1, touched.deadTile.requiredOrbs);
        var before = Describe();

        Restart();
        Assert.Equal(before, Describe());
        // The timer was saved at 3 and may run on a little while the camp opens, hence a range and
        // not a fixed number.
        Assert.True(game.Tile(living) is { hasDeadTile: false, mossGeneration: { timer: >= 3 and < 60, duration: 500 } });
        Assert.Equal(game.Tile(half).deadTile.requiredOrbs - 1, game.Tile(half).deadTile.remainingOrbs);
    }

    [Fact]
    public void TheMelodyRestsAfterAMinuteWithoutATouch()
    {
        game.Enter();
        Wait(59);
        Assert.Equal(Constants.Audio.Clip.CAMP_BACKGROUND, game.Sound.Music?.Path);
        Wait(2);
        Assert.Equal(Constants.Audio.Clip.CAMP_BACKGROUND_QUIET, game.Sound.Music?.Path);
        Stage.Current.Pointers.Press(0, default);
        game.Frame();
        Assert.Equal(Constants.Audio.Clip.CAMP_BACKGROUND, game.Sound.Music?.Path);

        void Wait(int seconds)
        {
            // Ten frames of a tenth make a second, so the two waits end at 59 and 61 seconds, on
            // either side of the minute.
            for (var i = 0; i < seconds * 10; i++)
            {
                game.Frame(.1f);
            }
        }
    }

    /// <summary>Whenever the window is closed, the next start finds the same camp and the reward that was on its way.</summary>
    [Fact]
    public void NothingIsLostWhileTheGameChangesItsState()
    {
        game.Enter();
        var count = CountSaved() + 1;
        game.Context.SetCampRewards("chest_first", new() { ["tree_1"] = 2 });
        game.Context.ChangeStateWithTransition(GameState.Camp, .1f);
        for (var frame = 0; frame < 40; frame++)
        {
            game.Frame();
            // The reward counts as one whether it is still a stored reward or already an object in
            // the camp. One less would mean it was lost in the change, one more that it was saved
            // twice.
            Assert.Equal(count, CountSaved());
        }

        Assert.Equal(GameState.Camp, game.Context.gameState.currentState);
        Restart();
        Assert.Equal(2, Assert.Single(game.Context.GetGroup(GameMatcher.CollectedDrops)).collectedDrops.drops["tree_1"]);
    }

    [Theory]
    [InlineData(4, 5)]
    [InlineData(20, 4)]
    [InlineData(5, 21)]
    public void WhatWasWonLandsWhereThePlayerLooks(int x, int y)
    {
        game.Enter();
        AppServices.Tutorial.SetStepCompleted(TutorialStepID.Step.FIRSTLOOTOPEN_1);
        foreach (var land in game.Context.GetGroup(GameMatcher.LockedLand))
        {
            land.isUnlock = true;
        }

        game.Frames(300);
        GameTerminalCommands.HealAllUnlockedTiles();
        game.Frames(300);
        var camera = game.Context.cameraEntity!;
        // The camera moves in the plane and keeps its own Z.
        camera.ReplacePosition(game.Tile(new(x, y)).position.value with { Z = camera.position.value.Z });
        game.Context.SetCampRewards("chest_first", []);
        // Entering again is what brings the reward set above into the camp.
        game.Enter();
        game.Frames(60);

        var way = Assert.Single(game.Objects, static thing => thing.id.value == "chest_first").position.value - camera.position.value;
        var view = camera.camera.comp.HalfExtent;
        Assert.True(MathF.Abs(way.X) < view.X && MathF.Abs(way.Y) < view.Y, $"{way} in {view}");
    }

    [Fact]
    public void WhatWasWonOutOfViewIsShownForAMoment()
    {
        game.Enter();
        // TheViewStaysOnTheFirstChest calls Teach in place of this step, and there the view does
        // not return.
        AppServices.Tutorial.SetStepCompleted(TutorialStepID.Step.FIRSTLOOTOPEN_1);
        var camera = game.Context.cameraEntity!;
        camera.ReplacePosition(game.Tile(new(5, 21)).position.value with { Z = camera.position.value.Z });
        game.Enter();
        var start = camera.position.value;
        game.Context.SetCampRewards("chest_first", []);
        game.Enter();

        game.Frames(60);
        var chest = Assert.Single(game.Objects, static thing => thing.id.value == "chest_first");
        Assert.True(camera.camera.comp.WorldToViewport(chest.position.value.Flat()) is { X: > .1f and < .9f, Y: > .1f and < .9f });

        // After 180 frames in all the camera must be back at exactly the place it was moved to
        // before the reward.
        game.Frames(120);
        Assert.Equal(start, camera.position.value);
    }

    [Fact]
    public void TheViewStaysOnTheFirstChest()
    {
        CampGame.Teach(TutorialStepID.Group.FIRSTLOOTOPEN);
        game.Enter();
        var camera = game.Context.cameraEntity!;
        camera.ReplacePosition(game.Tile(new(5, 21)).position.value with { Z = camera.position.value.Z });
        game.Context.SetCampRewards("chest_first", []);
        game.Enter();
        // As long as both waits of the test before, by which time that view had already gone back.
        game.Frames(180);
        var chest = Assert.Single(game.Objects, static thing => thing.id.value == "chest_first");
        Assert.True(camera.camera.comp.WorldToViewport(chest.position.value.Flat()) is { X: > .1f and < .9f, Y: > .1f and < .9f });
    }

    [Fact]
    public void WhatWasWonHidesBehindNoHouse()
    {
        game.Enter();
        AppServices.Tutorial.SetStepCompleted(TutorialStepID.Step.FIRSTLOOTOPEN_1);
        var house = GameServices.Entity.CreateCampObject("burrow", game.Tile(new(17, 5)).position.value.Flat());
        var behind = house.gridElement.position + new Vector2Int(1, 2);
        // The cell behind the house is cleared and checked to be empty, so the chest could land
        // there, right under the camera. The test means something only if that cell is open.
        if (game.At(behind.X, behind.Y) is { } thing)
        {
            thing.isDestroyed = true;
        }

        game.Frames(2);
        Assert.True(game.Tile(behind).isEmpty);
        var camera = game.Context.cameraEntity!;
        camera.ReplacePosition(game.Tile(behind).position.value with { Z = camera.position.value.Z });
        game.Context.SetCampRewards("chest_first", []);
        game.Enter();
        game.Frames(60);
        var chest = Assert.Single(game.Objects, static thing => thing.id.value == "chest_first");
        Stage.Current.Add("Fingers").Add(new InputController());
        // The finger presses a little above the foot of the chest, and the chest itself must be
        // what gets selected.
        Stage.Current.Pointers.Press(0, camera.camera.comp.WorldToScreen(chest.position.value.Flat() + new Vector2(0f, .4f)));
        game.Frame();
        Assert.True(chest.hasSelectedCampObject);
    }

    /// <summary>A merge that was not complete has not happened, also not to the dead object that took part.</summary>
    [Fact]
    public void AMergeCutShortLeavesItsObjects()
    {
        game.Enter();
        var dead = game.Context.GetGroup(GameMatcher.DeadObject).First(MergeRules.CanMerge);
        var cells = game.Context.GetGroup(GameMatcher.Empty).Select(tile => tile.gridElement.position).Take(2).ToArray();
        var objects = cells.Select(cell => game.Add(dead.id.value, cell.X, cell.Y)).ToArray();
        game.Frame();
        var before = Describe();
        // The command names its partners, so the three need not stand side by side.
        objects[0].AddInitiateMergeCmd([dead, objects[1]]);
        game.Frames(5);
        // Proves that the save below falls into the middle of the merge, with the dead object
        // already lifted off the board.
        Assert.True(objects[0].hasProcessMerge && !dead.IsOnBoard());

        Restart();
        Assert.Equal(before, Describe());
    }

    /// <summary>One object cannot be read, nor the record of living ground. Everything else comes back.</summary>
    [Fact]
    public void ADamagedSaveLosesNoMoreThanItMust()
    {
        game.Enter();
        var bubble = GameServices.Entity.CreateCampObject("bubble", new Vector2(30, 10));
        GameServices.Entity.CreateCampObject("lantern_1", Vector2.Zero, bubble);
        var before = Describe();
        GameServices.Data.SaveCampData(flush: true);
        var store = GameServices.Data.DB;
        var objects = store.Get<List<JsonElement>>(DataService.OBJECTS, []);
        // The bubble's id object is turned into a plain number, so that this one entry no longer
        // fits its type. The assertion below makes sure the text was found and replaced.
        var damaged = JsonSerializer.Serialize(objects).Replace($"\"UniqueId\":{{\"id\":\"{bubble.uniqueId.id}\"}}", "\"UniqueId\":7");
        Assert.Contains(":7", damaged);
        store.Set(DataService.OBJECTS, damaged);
        store.Set(DataService.UNLOCKED_TILES, "7");
        // Switched off before the restart, so that the game on its way out does not write good
        // data over the damage.
        GameServices.Data.DisablePersistency = true;
        store.Flush();

        // The helper would save the camp again and insist on no errors, so it cannot be used here.
        game = game.Restart();
        game.Enter();
        Assert.Equal(before, Describe());
        // The lantern is inside a bubble again, and there is exactly one, although the record of
        // the old bubble could not be read.
        Assert.Equal("lantern_1", Assert.Single(game.Context.GetGroup(GameMatcher.Bubbled)).id.value);
        Assert.Single(game.Context.GetGroup(GameMatcher.Bubble));
        Assert.NotEmpty(game.Errors);
        // These errors were expected; left in place they would fail Dispose.
        game.Errors.Clear();
    }

    /// <summary>An update asks less of the dead ground, and other things for a machine.</summary>
    [Fact]
    public void ASaveGoesOnWithTheFiguresOfAnUpdate()
    {
        game.Enter();
        // More than 2, so that the lowered figure below is still at least 1.
        var tile = game.Context.GetGroup(GameMatcher.DeadTile).First(tile => !tile.hasLockedTile && tile.deadTile.requiredOrbs > 2);
        var (cell, required) = (tile.gridElement.position, tile.deadTile.requiredOrbs);
        tile.ReplaceDeadTile(required - 1, required);
        GameServices.Entity.CreateCampObject("press", new Vector2(30, 10));
        GameServices.Data.SaveCampData(flush: true);
        GameServices.Data.DB.Flush();

        game = game.Restart();
        var orbs = ConfigManager.GetConfigEntity("dead_tile_config")!.deadTileConfig.requiredOrbs;
        // The new figures must be in place before Enter loads the save. With 5 required, the tile
        // is saved at 4 of 5, the configuration now says 3, and it comes back as 3 of 3: what
        // remains may not exceed what is required.
        Array.Fill(orbs, required - 2);
        ConfigManager.GetConfigEntity("press")!.generatorConfig.inputRequirements = new() { ["moss"] = 2 };
        game.Enter();
        Assert.Equal((required - 2, required - 2), (game.Tile(cell).deadTile.remainingOrbs, game.Tile(cell).deadTile.requiredOrbs));

        var press = Assert.Single(game.Context.GetEntitiesWithId("press"));
        Assert.Equal([new("moss", 2)], press.generator.requirements!);
    }

    [Fact]
    public void TimeAwayCountsOnce()
    {
        game.Enter();
        var tile = game.Context.GetGroup(GameMatcher.Empty).First();
        tile.ReplaceMossGeneration(0, 5000);
        var cell = tile.gridElement.position;
        Restart(secondsAway: 1000);
        var timer = game.Tile(cell).mossGeneration.timer;
        Assert.InRange(timer, 1000, 1100);
        // The 1000 seconds were added on entering. Added a second time, they would carry the timer
        // far past the 100 allowed here.
        CampGameStateSystem.AddOfflineTime();
        Assert.InRange(game.Tile(cell).mossGeneration.timer, timer, timer + 100);
    }

    /// <summary>Early builds won levels without playing them.</summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void OnlyWinsInLevelsThatWerePlayedCount(bool hasPlayed, int wins)
    {
        game.Enter();
        var metrics = game.Contexts.player.playerDataEntity!.metrics;
        // Three wins with no attempt on record are dropped to 0. A single recorded attempt, at
        // whatever level, is enough here to keep all three.
        metrics.data.playedLevelCount = metrics.data.completedLevelCount = 3;
        if (hasPlayed)
        {
            metrics.data.levelAttempts["tutorial_level"] = 1;
        }

        // Restart asks for the camp data to be saved, so the player data is saved here first.
        GameServices.Data.SavePlayerData(flush: true);
        Restart();
        Assert.Equal(wins, game.Contexts.player.playerDataEntity!.metrics.data.completedLevelCount);
    }

    /// <summary>Objects and rewards in the save of this moment.</summary>
    private static int CountSaved()
    {
        GameServices.Data.SavePlayerData(flush: true);
        var store = GameServices.Data.DB;
        return store.Get<List<JsonElement>>(DataService.OBJECTS, []).Count + (store.HasKey(DataService.CAMP_REWARDS) ? 1 : 0);
    }

    private void Restart(int secondsAway = 0)
    {
        GameServices.Data.SaveCampData(flush: true);
        GameServices.Data.DB.Flush();
        // Checked before the old game is given up, as Dispose will not see its errors.
        Assert.Empty(game.Errors);
        game = game.Restart(secondsAway);
        game.Enter();
    }

    /// <summary>
    /// One sorted line per object with a grid element, so the order of loading does not matter and
    /// two equal objects still count as two. Unique ids are left out.
    /// </summary>
    private string Describe() => string.Join('\n', game.Objects.Where(entity => entity.hasGridElement)
        .Select(entity => $"{entity.id.value} {entity.gridElement.position} {entity.IsOnBoard()} {entity.isDeadObject}").Order());
}
