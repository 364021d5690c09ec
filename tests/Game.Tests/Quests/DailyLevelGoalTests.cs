/*
 * Drives the daily level goals of a whole game under a clock that the tests set by hand. Claims
 * and skips are sent as commands on new player entities and take effect in the frames that follow;
 * wins are written straight into the goals component. The tests then cross midnight with the game
 * running, paused, minimised or closed, and look at wins, claimed rewards, gems and objects. The
 * clock is static state, so it is set before the game is built and put back in Dispose.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

public sealed class DailyLevelGoalTests : IDisposable
{
    /// <summary>
    /// An hour before midnight, so two hours more lead to 01:00 on the next day.
    /// </summary>
    private readonly Clock clock = new() { Now = new DateTimeOffset(2031, 5, 6, 23, 0, 0, TimeSpan.Zero) };
    private CampGame game;

    public DailyLevelGoalTests()
    {
        TimeUtils.Clock = clock;
        game = new CampGame();
        game.AddBoard(9, 9);
        // 70 frames are a little more than a second, enough for the check of the day, which runs
        // once a second, to have happened before a test begins.
        game.Frames(70);
    }

    private PlayerEntity Player => game.Contexts.player.playerDataEntity!;

    /// <summary>
    /// Looked up anew at each use, so it follows game when a test restarts it.
    /// </summary>
    private DailyLevelGoalsComponent Goals => Player.dailyLevelGoals;

    public void Dispose()
    {
        // Put back before anything here can fail, or later tests would run on the halted clock.
        TimeUtils.Clock = TimeProvider.System;
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>The first tier gives three seeds, and with the boost two piles of coins.</summary>
    [Theory]
    [InlineData(false, false, 3, 0)]
    [InlineData(true, false, 0, 0)]
    [InlineData(true, true, 0, 2)]
    public void AClaimPaysOnce(bool isVIPClaim, bool hasPass, int seeds, int piles)
    {
        Goals.wins = 1;
        if (hasPass)
        {
            Player.AddVIPBoost(long.MaxValue);
        }

        // Both commands are waiting in the same frame, and only the first may pay. Without the
        // boost a VIP claim pays nothing, yet its commands must be gone as well.
        for (var i = 0; i < 2; i++)
        {
            game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", isVIPClaim);
        }

        game.Frames(3);
        Assert.Equal((seeds, piles), (Count("tree_1"), Count("coin_pile")));
        Assert.Equal(hasPass, Goals.isVIPRewardClaimed["tier_1"]);
        Assert.Empty(game.Contexts.player.GetGroup(PlayerMatcher.ClaimDailyLevelGoalCmd));
    }

    [Fact]
    public void WhoLeavesInTheMomentOfClaimingCanClaimLater()
    {
        Goals.wins = 1;
        // Without a camp session there is nowhere to put the seeds, so the claim must leave the
        // tier open and not mark it as paid.
        game.Context.RemoveCampSession();
        game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", false);
        game.Frames(2);
        Assert.True(DailyLevelGoalHelper.CanClaim("tier_1", isVIP: false));
        Assert.Equal(0, Count("tree_1"));
    }

    /// <summary>
    /// The first tier costs 5 gems: with 4 nothing happens and the 4 stay, with 5 the skip counts
    /// as one win.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 4)]
    [InlineData(5, 1, 0)]
    public void ATierIsSkippedForGems(int gems, int wins, int left)
    {
        GameServices.Wallet.SetCurrency("gem", gems);
        game.Contexts.player.CreateEntity().AddSkipDailyLevelGoalCmd("tier_1");
        game.Frame();
        Assert.Equal((wins, left), (Goals.wins, GameServices.Wallet.GetCurrency("gem")));
    }

    /// <summary>Also in a level that waits for the player; one that was begun before midnight and is won after it counts for the new day.</summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(2, false)]
    [InlineData(-30, true)] // turned back by hand
    public void ANewDayBeginsAtMidnightAndTakesWhatWasNotClaimed(int hours, bool isInCamp)
    {
        Goals.wins = 1;
        if (!isInCamp)
        {
            game.Context.RemoveCampSession();
            // Game time stands still here, so the new day has to be noticed by the clock alone.
            Stage.Current.Clock.TimeScale = 0f;
        }

        // From 23:00, 2 hours lead to 01:00 on the next day and -30 hours to 17:00 on the day
        // before. Either is another date, and so begins a new day.
        clock.Now += TimeSpan.FromHours(hours);
        game.Frames(70);
        Assert.Equal((0, false, 0), (Goals.wins, Goals.isFreeRewardClaimed["tier_1"], Count("tree_1")));
        // A win after the change must outlast another second of checks: the day may begin only
        // once.
        Goals.wins++;
        game.Frames(70);
        Assert.Equal(1, Goals.wins);
    }

    /// <summary>No frame runs while it is minimised, and the save says that all is as of now.</summary>
    [Fact]
    public void AMinimisedGameThatIsClosedOnTheNextDayBeginsThatDayAnew()
    {
        Goals.wins = 1;
        Goals.isFreeRewardClaimed["tier_1"] = true;
        // The game is closed at 08:00 on the new day and opened at 09:00. The save thus bears the
        // new date, though the goals in memory were still those of the old one.
        clock.Now += TimeSpan.FromHours(9);
        new GameController().OnQuit();
        clock.Now += TimeSpan.FromHours(1);
        game = game.Restart();
        Assert.Equal((0, false), (Goals.wins, Goals.isFreeRewardClaimed["tier_1"]));
    }

    /// <summary>The camp was saved on the day before, and is not there to be saved again.</summary>
    [Fact]
    public void AWinAfterMidnightStaysWhenTheGameIsClosedAtItsResult()
    {
        GameServices.Data.SaveAtOnce();
        game.Context.RemoveCampSession();
        clock.Now += TimeSpan.FromHours(2);
        game.Frames(70);
        Goals.wins++;
        new GameController().OnQuit();
        game = game.Restart();
        Assert.Equal(1, Goals.wins);
    }

    /// <summary>The new day is noticed once a second. It leads back to the first tier, whichever was offered.</summary>
    [Theory]
    [InlineData(0, "tier_1", 1, 5)]
    [InlineData(1, "tier_2", 0, 10)]
    public void InTheFirstSecondOfADayNoGemsAreTakenForNothing(int winsBefore, string tier, int wins, int left)
    {
        // With no wins before, tier_1 is still on offer after midnight: 5 of the 10 gems go and
        // one win comes. With one win before, the new day sets wins to 0, tier_2 is no longer on
        // offer, and all 10 gems stay.
        GameServices.Wallet.SetCurrency("gem", 10);
        Goals.wins = winsBefore;
        clock.Now = new DateTimeOffset(clock.Now.UtcDateTime.Date.AddDays(1), TimeSpan.Zero);
        game.Contexts.player.CreateEntity().AddSkipDailyLevelGoalCmd(tier);
        game.Frames(70);
        Assert.Equal((wins, left), (Goals.wins, GameServices.Wallet.GetCurrency("gem")));
    }

    [Fact]
    public void AWinInTheFirstSecondOfADayCountsForThatDay()
    {
        Goals.wins = 1;
        game.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Frames(120);
        GameTerminalCommands.Win();
        // No frame runs between the win and midnight. The 1 expected below is the new win alone:
        // the old one falls away with its day, and 2 would mean that it was kept.
        clock.Now = new DateTimeOffset(clock.Now.UtcDateTime.Date.AddDays(1), TimeSpan.Zero);
        game.Frames(70);
        Assert.True(game.Context.levelSessionEntity!.levelCompleted.isWin);
        Assert.Equal(1, Goals.wins);
    }

    private int Count(string id) => game.Objects.Count(entity => entity.id.value == id);

    /// <summary>
    /// Stands still until a test sets Now; running frames does not move it.
    /// </summary>
    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
