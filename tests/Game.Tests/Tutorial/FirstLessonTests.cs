/*
 * Follows a new player through the early lessons and checks which step is on screen and which
 * groups count as taught. Each test builds its own PopupGame, initializes the tutorial and marks
 * groups as completed to reach the lesson it is about. Go then moves between camp and level and
 * answers the current step, while events such as a discovery are dispatched by hand where playing
 * up to them would take too long.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Tutorial;

public sealed class FirstLessonTests
{
    [Fact]
    public void WhoPlaysFirstIsTaughtToMergeWhenHeComesBack()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        // The elements are evaluated from left to right, so this is one journey: camp, level and
        // camp again. The merge lesson gives way to the one in the level and returns, as nothing
        // was merged in between.
        string?[] steps = [Go(game, GameState.Camp), Go(game, GameState.Level), Go(game, GameState.Camp)];
        Assert.Equal([TutorialStepID.Step.MERGE_SEEDS, TutorialStepID.Step.INGAME_STEP_1, TutorialStepID.Step.MERGE_SEEDS], steps);

        TutorialEvents.OnDiscovery.Dispatch(new Dictionary<string, object> { ["id"] = "tree_2" });
        // The list holds this one group only. The lesson in the level was shown but not finished,
        // so it must not count.
        Assert.Equal([TutorialStepID.Group.GAME_START], AppServices.Tutorial.TutorialData.completedGroup);
    }

    [Fact]
    public void WhoMergedBehindAnotherHintIsNotTaughtToMerge()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        // With the level lesson done and a chest in the camp, the chest is explained first, and
        // the merge happens while that other step is on screen.
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.INGAME);
        GameServices.Entity.CreateCampObject("chest_first", GameServices.Tutorial.GetTutorialLootPosition());
        Assert.Equal(TutorialStepID.Step.FIRSTLOOTOPEN_1, Go(game, GameState.Camp));

        TutorialEvents.OnDiscovery.Dispatch(new Dictionary<string, object> { ["id"] = "tree_2" });
        // The discovery completes its group in the background and leaves the step on screen alone.
        Assert.Equal(TutorialStepID.Step.FIRSTLOOTOPEN_1, Go(game, GameState.Camp));
        Assert.Contains(TutorialStepID.Group.GAME_START, AppServices.Tutorial.TutorialData.completedGroup);

        // Nothing is done yet, so nothing was taught about claiming.
        Assert.DoesNotContain(TutorialStepID.Group.DAILYQUESTS_2, AppServices.Tutorial.TutorialData.completedGroup);
    }

    /// <summary>Whoever follows the hand merges them without a word.</summary>
    [Fact]
    public void TheFirstGroundThatHealsAfterTheFirstRewardIsExplained()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.INGAME);
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.FIRSTLOOTOPEN);
        var quest = game.Camp.Contexts.quest.RequestQuest("first_1");
        quest.isDailyQuest = true;
        // The quest lives through one frame as an open daily quest before it is completed, so the
        // game sees it change.
        game.Camp.Frame();
        quest.quest.data.isComplete = true;
        Assert.Equal(TutorialStepID.Step.DAILYQUESTS_COLLECT_REWARD, Go(game, GameState.Camp));

        GameTerminalCommands.Discover("burrow");
        game.Camp.Add("burrow", 4, 4);
        // Claiming the reward ends the lesson before, which has to be over before the healed
        // ground can be explained.
        quest.isCollectQuest = true;
        game.Camp.Frames(60);
        // Picks dead ground outside the locked lands and heals it by 99.
        game.Camp.Context.GetGroup(GameMatcher.DeadTile.NoneOf(GameMatcher.LockedTile)).First().AddHealTile(99, true);
        game.Camp.Frames(120);
        Assert.Equal(TutorialStepID.Step.MERGING_POPUP_1, AppServices.Tutorial.CurrentStepNode?.id);

        // The window before the outpost may have hidden the words all the time.
        Go(game, GameState.Level);
        // The step was on screen, yet leaving for a level must not mark its group as taught.
        // Otherwise the words would never come again.
        Assert.DoesNotContain(TutorialStepID.Group.MERGINGVIDEO, AppServices.Tutorial.TutorialData.completedGroup);
    }

    /// <summary>Not before the view has come back from there. A first sight often comes with the power for the land, and closes before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewLandWithAMachineIsFollowedByTheLessonAboutIt(bool hasDiscovery)
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        GameServices.Tutorial.Start();
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.GAME_START);
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.INGAME);
        var land = game.Camp.Context.GetEntityWithLockedLand(1)!;
        land.isUnlockable = true;
        game.Open(() => NewAreaUnlockedPopup.Queue(land));
        // Plays the closing of a discovery popup while the land's own popup is still waiting. The
        // lesson must take neither this as its cue nor come sooner for it.
        if (hasDiscovery)
        {
            TutorialEvents.OnPopupClosed.Dispatch(new Dictionary<string, object> { ["id"] = NewDiscoveryPopup.Id });
        }

        game.Camp.Frames(60);
        game.Press(NewAreaUnlockedPopup.Id, "SHOW");
        game.Camp.Frames(60);
        // The view is still away at the new land 60 frames after the button, so no step may show
        // yet. It is expected within the next 600 frames.
        Assert.Null(AppServices.Tutorial.CurrentStepNode);

        game.Camp.Frames(600);
        Assert.Equal(TutorialStepID.Step.OGENERATORS_POPUP_1, AppServices.Tutorial.CurrentStepNode?.id);
    }

    /// <summary>The card of what was tapped in the camp lies under the popup, where nothing has to give way to it.</summary>
    [Fact]
    public void WordsAboutAPopupStayBelowItWhateverWasTappedBefore()
    {
        using var game = new PopupGame();
        AppServices.Tutorial.Initialize();
        GameServices.Tutorial.Start();
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.GAME_START);
        game.Camp.Add("burrow", 4, 4);
        GameServices.Wallet.SetCurrency("upgrade_point", 4);
        // Four upgrade points make the tutorial point to the button first. Only opening the popup
        // leads on to the words whose place is measured below.
        Assert.Equal(TutorialStepID.Step.DRONEUPGRADES_BUTTON_PROMPT, Go(game, GameState.Camp));

        game.Open(DronePopup.Open);
        game.Camp.Frames(120);
        Assert.Equal(TutorialStepID.Step.DRONEUPGRADES_POPUP, AppServices.Tutorial.CurrentStepNode?.id);
        var paper = (RectNode)game.Ui.TutorialCanvas.Find(TutorialStepID.Step.DRONEUPGRADES_POPUP + "/Words/Hint")!;
        // Measured before the burrow is selected, to be compared once the card is there.
        var place = paper.AnchoredPosition;

        game.Camp.Objects.First(entity => entity.id.value == "burrow").AddSelectedCampObject(false);
        game.Camp.Frames(120);
        // Without this check the last one would also pass if no card had come up at all.
        Assert.NotNull(TutorialPlace.Find("object_card"));
        Assert.Equal(place, paper.AnchoredPosition);
    }

    /// <summary>Answers the step that is on screen then.</summary>
    private static string? Go(PopupGame game, GameState state)
    {
        game.Camp.Context.ChangeStateWithTransition(state, -1);
        game.Camp.Frames(300);
        return AppServices.Tutorial.CurrentStepNode?.id;
    }
}
