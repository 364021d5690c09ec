/*
 * Checks the hand that shows a resting player the next move, and the view that turns to a move out
 * of sight. Each test builds its own PopupGame, requests a daily quest where one is needed and
 * measures rest in multiples of Patience. What the hand would show is read from the canvas or
 * directly from QuestMoves.Find, which derives the move from the quest and the things in the camp.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class NextMoveHandTests
{
    /// <summary>
    /// Counted in frames: 360 of them, six seconds at 60 a second.
    /// </summary>
    private const int Patience = 6 * 60;

    [Fact]
    public void ANewcomerWhoStopsIsShownTheNextMoveUntilHeGoesOn()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        game.Player.RemoveDailyQuests();
        game.Camp.Contexts.quest.RequestQuest("first_2").isDailyQuest = true;
        // Searches the canvas anew at each call, because the hand comes and goes during the test.
        HintHand? Hand() => game.Ui.TutorialCanvas.GetInChildren<HintHand>();

        game.Camp.Frames(Patience);
        Assert.Equal("Camp@tree_1", Hand()?.Gesture.Picture);

        Stage.Current.Pointers.Press(1, new Vector2(5f, 5f));
        game.Camp.Frame();
        Assert.Null(Hand());

        // The finger is lifted first, so that from here on only the popup can keep the hand away.
        Stage.Current.Pointers.Lift(1, new Vector2(5f, 5f));
        game.Open(SettingsPopup.Open);
        game.Camp.Frames(Patience);
        Assert.Null(Hand());

        game.Ui.HideAllPopups();
        game.Camp.Frames(Patience);
        Assert.NotNull(Hand());

        game.Player.AddDailyQuests(100);
        // Three times the usual wait shows that the hand is gone for good once the player has
        // daily quests, not merely late.
        game.Camp.Frames(3 * Patience);
        Assert.Null(Hand());
    }

    [Fact]
    public void TheViewStaysWhereItIsBehindAPopup()
    {
        // A hand is present from the start here, so the popup alone must keep the view from
        // turning.
        using var game = new PopupGame();
        ((RectNode)game.Ui.TutorialCanvas).AddRect("Hand").Fill().Add(new HintHand(new TutorialGesture("merge")));
        game.Open(SettingsPopup.Open);
        var view = Stage.Current.Camera!.Position;
        game.Camp.Frames(Patience);
        Assert.Equal(view, Stage.Current.Camera.Position);
    }

    [Fact]
    public void TheViewTurnsToAMoveOutOfSightOnlyAfterALongRest()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        game.Player.RemoveDailyQuests();
        game.Camp.Contexts.quest.RequestQuest("first_2").isDailyQuest = true;
        var camera = game.Camp.Context.cameraEntity!;
        // Thirty units up takes the move out of sight, which the check on IsSeen confirms before
        // any waiting begins.
        camera.ReplaceCameraPosition(camera.position.value + new Vector3(0f, 30f, 0f), false);
        game.Camp.Frames(30);
        var view = Stage.Current.Camera!.Position;
        Assert.False(QuestMoves.Find()!.IsSeen);

        // Two waits here and three with the key held make five without a turn, while five after
        // its release do bring one. So a held key counts as activity even where the view cannot
        // move.
        game.Camp.Frames(2 * Patience);
        Assert.Equal(view, Stage.Current.Camera.Position);

        // At the upper end of the land, where the key changes nothing.
        Stage.Current.Keyboard.Hold(Key.Up, true);
        game.Camp.Frames(3 * Patience);
        Assert.Equal(view, Stage.Current.Camera.Position);
        Stage.Current.Keyboard.Hold(Key.Up, false);

        game.Camp.Frames(5 * Patience);
        Assert.NotEqual(view, Stage.Current.Camera.Position);
    }

    /// <summary>What the first quests ask for may be missing: then the hand shows what leads there.</summary>
    [Theory]
    [InlineData("first_2", "", "merge chain Lamp trees")]
    [InlineData("first_3", "orb_ground_1", "double tap chain Life orbs")]
    [InlineData("first_3", "", "merge chain Lamp trees")]
    [InlineData("first_4", "minion_1", "double tap bush")]
    [InlineData("first_4", "minion_egg minion_egg minion_egg", "merge tag Egg")]
    [InlineData("first_4", "", "tap shop_button")]
    [InlineData("first_5", "coin orb_ground_1", "tap chain Coins")]
    [InlineData("first_6", "press fruit_2 fruit_2", "tap press")]
    [InlineData("first_6", "press fruit_2 fruit_1 fruit_1 fruit_1", "merge fruit_1")]
    [InlineData("first_6", "fruit_1 coin fruit_1 coin fruit_1", "merge fruit_1")]
    public void TheHandShowsWhatTheQuestAsksFor(string quest, string things, string move)
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.FIRSTLOOTOPEN);
        // Destroying a quest changes the group, so the loop runs over a copy. Only the requested
        // quest may remain, or another could decide the move.
        foreach (var old in game.Camp.Contexts.quest.GetGroup(QuestMatcher.DailyQuest).ToList())
        {
            old.Destroy();
        }

        game.Camp.Contexts.quest.RequestQuest(quest).isDailyQuest = true;
        foreach (var id in things.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // The nearest free tile is looked up again for each thing, and the frame after each
            // creation lets the tile just used drop out. Staying near the camera keeps the things
            // in view.
            var free = game.Camp.Context.GetGroup(GameMatcher.Empty)
                .MinBy(tile => Vector2.Distance(tile.position.value.Flat(), Stage.Current.Camera!.Position))!;
            GameServices.Entity.CreateCampObject(id, free.position.value.Flat());
            game.Camp.Frame();
        }

        game.Camp.Frames(2);
        Assert.Equal(move, QuestMoves.Find()?.Text);
    }
}
