/*
 * Checks the daily wins: a tier can be skipped for gems and its reward then claimed from the list,
 * and an open offer to skip closes when the day changes. The game reads the time from the static
 * TimeUtils.Clock, which the second test replaces and has to put back.
 */
using Quorvel.Framework.Core;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class DailyWinsTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ASkippedTierIsClaimedInTheList()
    {
        // Exactly the price of the skip, so the purse must end at 0 and claiming must cost nothing
        // more.
        GameServices.Wallet.SetCurrency("gem", 5);
        game.Open(DailyLevelGoalsPopup.Open);
        Assert.Contains("0 of 1 wins to the next reward", game.Read(DailyLevelGoalsPopup.Id));
        Assert.DoesNotContain("CLAIM", game.Read(DailyLevelGoalsPopup.Id));

        game.Press(DailyLevelGoalsPopup.Id, "<sprite name=skip>\n<sprite name=\"gem\">5");
        game.Camp.Frames(30);
        game.Press(SkipTierPopup.Id, "<sprite name=\"gem\">5");
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive(SkipTierPopup.Id));

        // Counted after the skip and before the claim, so the three new seeds can only be owed to
        // what happens from CLAIM on.
        var seeds = CountSeeds();
        game.Press(DailyLevelGoalsPopup.Id, "CLAIM");
        game.Camp.Frames(200);
        Assert.Equal(seeds + 3, CountSeeds());
        Assert.Contains("Daily wins", game.Read(DailyLevelGoalsPopup.Id));
        Assert.DoesNotContain("CLAIM", game.Read(DailyLevelGoalsPopup.Id));
        Assert.Equal(0, GameServices.Wallet.GetCurrency("gem"));
    }

    [Fact]
    public void NobodyPaysForATierOfYesterday()
    {
        GameServices.Wallet.SetCurrency("gem", 50);
        game.Player.dailyLevelGoals.wins = 1;
        game.Open(() => SkipTierPopup.Open("tier_2"));
        Assert.True(game.Ui.IsActive(SkipTierPopup.Id));
        // The day turns while the popup is already open, so it has to notice the change by itself.
        TimeUtils.Clock = new Tomorrow();
        try
        {
            game.Camp.Frames(100);
            Assert.False(game.Ui.IsActive(SkipTierPopup.Id));
        }
        finally
        {
            // The clock is static and would stay a day ahead for later tests; finally restores it
            // even when the assertion fails.
            TimeUtils.Clock = TimeProvider.System;
        }
    }

    private int CountSeeds() => game.Camp.Objects.Count(entity => entity is { id.value: "tree_1", isDeadObject: false });

    private sealed class Tomorrow : TimeProvider
    {
        /// <summary>
        /// Builds on the running system time, so the clock still moves, just one day ahead.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddDays(1);
    }
}
