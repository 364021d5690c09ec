using Quorvel.Framework.Core;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

public sealed class DailyLevelGoalTests : IDisposable
{
    private readonly Clock clock = new() { Now = new DateTimeOffset(2031, 5, 6, 23, 0, 0, TimeSpan.Zero) };
    private readonly CampGame game;

    public DailyLevelGoalTests()
    {
        TimeUtils.Clock = clock;
        game = new CampGame();
        game.AddBoard(9, 9);
        game.Frames(70);
    }

    private PlayerEntity Player => game.Contexts.player.playerDataEntity!;

    private DailyLevelGoalsComponent Goals => Player.dailyLevelGoals;

    public void Dispose()
    {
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

        for (var i = 0; i < 2; i++)
        {
            game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", isVIPClaim);
        }

        game.Frames(3);
        Assert.Equal((seeds, piles), (Count("tree_1"), Count("coin_pile")));
        Assert.Equal(hasPass, Goals.isVIPRewardClaimed["tier_1"]);
        Assert.Empty(game.Contexts.player.GetGroup(PlayerMatcher.ClaimDailyLevelGoalCmd));
    }

    /// <summary>Three seeds are nothing to somebody whose grove is full of trees.</summary>
    [Theory]
    [InlineData(2, "tree_1", 3, 1)]
    [InlineData(3, "tree_2", 3, 2)]
    [InlineData(6, "tree_3", 3, 3)]
    public void RewardsGrowWithTheLands(int lands, string tree, int trees, int batteries)
    {
        Goals.wins = 1;
        Player.unlockedLands.indices.AddRange(Enumerable.Range(1, lands));
        game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", false);
        game.Frames(3);
        Assert.Equal((trees, batteries), (Count(tree), Count("battery")));
    }

    [Fact]
    public void WhoLeavesInTheMomentOfClaimingCanClaimLater()
    {
        Goals.wins = 1;
        game.Context.RemoveCampSession();
        game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", false);
        game.Frames(2);
        Assert.True(DailyLevelGoalHelper.CanClaim("tier_1", isVIP: false));
        Assert.Equal(0, Count("tree_1"));
    }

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

    [Theory]
    [InlineData(2)]
    [InlineData(-30)] // turned back by hand
    public void ANewDayHandsOutTheRestAndBeginsAnew(int hours)
    {
        Goals.wins = 1;
        clock.Now += TimeSpan.FromHours(hours);
        game.Frames(200);
        Assert.Equal((0, false, 3), (Goals.wins, Goals.isFreeRewardClaimed["tier_1"], Count("tree_1")));
    }

    /// <summary>A level that was begun before midnight is won after it.</summary>
    [Fact]
    public void ADayEndsInTheCamp()
    {
        Goals.wins = 1;
        Goals.isFreeRewardClaimed["tier_1"] = true;
        var session = game.Context.campSession.data;
        game.Context.RemoveCampSession();
        clock.Now += TimeSpan.FromHours(2);
        game.Frames(70);
        Goals.wins++;
        game.Frames(70);
        Assert.Equal(2, Goals.wins);

        game.Context.SetCampSession(session);
        game.Frames(200);
        Assert.Equal((0, 0, 1), (Goals.wins, Count("tree_1"), Count("coin_jar")));
    }

    private int Count(string id) => game.Objects.Count(entity => entity.id.value == id);

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; }

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
