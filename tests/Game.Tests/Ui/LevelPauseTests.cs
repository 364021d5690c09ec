/*
 * Checks the question that Escape brings up in a level: it stops the clock, and every way out of
 * it must set the clock going again. The constructor enters a level and lets 180 frames pass, so
 * each test starts in the middle of play. PressEscape then asks, or goes on if the question is
 * already open. A time scale of 1 at the end is the sign that nothing has left the level standing.
 */
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class LevelPauseTests : IDisposable
{
    private readonly PopupGame game = new();

    public LevelPauseTests()
    {
        game.Camp.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Camp.Frames(180);
    }

    public void Dispose() => game.Dispose();

    /// <summary>Escape stops the level, and Escape goes on with it.</summary>
    [Fact]
    public void TimeStandsWhileThePlayerIsAsked()
    {
        PressEscape();
        // Read only after the frames within PressEscape, when the clock already stands; frames
        // that go on from here must not move it.
        var time = Stage.Current.Clock.Time;
        game.Camp.Frames(30);
        Assert.Equal(time, Stage.Current.Clock.Time);
        PressEscape();
        Assert.True(Stage.Current.Clock.Time > time);
        Assert.True(game.Camp.Context.levelSessionEntity!.isLevelActive);
    }

    /// <summary>The player may be away for hours, with the window open.</summary>
    [Fact]
    public void EnergyAndNewQuestsComeWhileThePlayerIsAsked()
    {
        GameServices.Wallet.SetCurrency(Constants.Currencies.ENERGY, 0);
        // One second is missing to the next point of energy. The level's clock stands, so this and
        // the quests can only advance by time that the pause does not stop.
        game.Player.ReplaceEnergy(GeneralVariablesConfig.Instance.energyRefillDuration - 1f);
        game.Player.ReplaceDailyQuests(1000f);
        PressEscape();
        game.Camp.Frames(90);
        Assert.Equal(1, GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY));
        Assert.InRange(game.Player.dailyQuests.remainingTime, 998f, 999f);
    }

    /// <summary>A purchase may fail just then.</summary>
    [Fact]
    public void AMessageInPlaceOfTheQuestionDoesNotStopTheLevelForGood()
    {
        PressEscape();
        // The message takes the place of the open question, so the question is never answered, and
        // closing the message has to free the clock.
        game.Open(() => GenericPopup.ShowGenericPopup("Late", "news", "OK"));
        game.Press(GenericPopup.Id, "OK");
        game.Camp.Frames(30);
        Assert.Equal(1f, Stage.Current.Clock.TimeScale);
    }

    /// <summary>A lesson's page has stopped the level already, and lies over any question.</summary>
    [Fact]
    public void APageThatIsReadAfterTheGameWasPutAwayLeavesNoQuestionBehind()
    {
        var page = Stage.Current.Add("Page").Add(new SetTimescale());
        page.Showed("");
        // The game is put away and taken up again while the page already holds the time; a
        // question raised here would still be there after the page has gone.
        Stage.Current.SetPaused(true);
        Stage.Current.SetPaused(false);
        page.Destroyed();
        game.Camp.Frames(30);
        Assert.Equal((1f, false), (Stage.Current.Clock.TimeScale, game.Ui.IsActive(GenericPopup.Id)));
    }

    /// <summary>It takes some frames from the last strike to the result.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NobodyIsAskedWhetherToLeaveALevelThatIsDecided(int frames)
    {
        // The cases step 0 to 4 frames after the win, so Escape falls on each moment before the
        // result might be up.
        GameTerminalCommands.Win();
        game.Camp.Frames(frames);
        PressEscape();
        Assert.True(game.Camp.Context.levelSessionEntity!.hasLevelCompleted);
        Assert.Equal((1f, false), (Stage.Current.Clock.TimeScale, game.Ui.IsActive(GenericPopup.Id)));
        Assert.True(game.Ui.IsActive(LevelCompletedPopup.Id));
    }

    [Fact]
    public void WhoGoesHomeLosesOnlyTheEnergy()
    {
        PressEscape();
        game.Press(GenericPopup.Id, "Go home");
        game.Camp.Frames(90);
        Assert.Equal(GameState.Camp, game.Camp.Context.gameState.currentState);
        Assert.False(game.Ui.IsActive(LevelCompletedPopup.Id));
        // The level counts as played but not as completed.
        Assert.Equal((1, 0), (game.Player.metrics.data.playedLevelCount, game.Player.metrics.data.completedLevelCount));
        Assert.Equal(1f, Stage.Current.Clock.TimeScale);
    }

    private void PressEscape()
    {
        Stage.Current.Keyboard.Press(Key.Escape);
        // The frames give the popup time to open or close before a test looks.
        game.Camp.Frames(30);
    }
}
