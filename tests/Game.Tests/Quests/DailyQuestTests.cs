using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

public sealed class DailyQuestTests : IDisposable
{
    private CampGame game = new();

    public DailyQuestTests() => game.AddBoard(9, 9);

    private IEnumerable<QuestEntity> Quests => game.Contexts.quest.GetGroup(QuestMatcher.DailyQuest);

    private PlayerEntity Player => game.Contexts.player.playerDataEntity!;

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>Every part of the game is open from the first frame on, as in saves from before there were quests.</summary>
    [Fact]
    public void TheFirstChainComesOnceAndThenThreeEachDay()
    {
        for (var step = 1; step <= 6; step++)
        {
            game.Frame();
            Assert.Equal($"first_{step}", Assert.Single(Quests).id.value);
            Claim();
        }

        game.Frames(3);
        AssertThreeNew();
        Restart();
        AssertThreeNew();
    }

    [Fact]
    public void WhatIsDoneStaysWhenTheDayIsOver()
    {
        BeginDays();
        var kept = Quests.First();
        var (id, uid) = (kept.id.value, kept.uniqueId.id);
        kept.quest.data.isComplete = true;
        var others = Quests.Skip(1).ToList();
        others[0].quest.data.current = 1;
        Restart(secondsAway: 30 * 3600);
        game.Frame();
        game.Frame();

        Assert.Equal(3, Quests.Select(quest => quest.id.value).Distinct().Count());
        Assert.Equal((id, uid), (Quests.First().id.value, Quests.First().uniqueId.id));
        Assert.All(Quests.Skip(1), quest => Assert.Equal(0, quest.quest.data.current));
        Assert.InRange(Player.dailyQuests.remainingTime, 86390, 86400);
    }

    /// <summary>A clock that was turned back, by hand or on a journey, neither ends the day nor makes it longer.</summary>
    [Theory]
    [InlineData(3600, 82800)]
    [InlineData(-3600, 86400)]
    [InlineData(-30 * 86400, 86400)]
    public void ADayGoesOnWhateverTheClockShows(int secondsAway, float left)
    {
        BeginDays();
        var quests = Quests.Select(static quest => quest.uniqueId.id).Order().ToList();
        Restart(secondsAway);
        game.Frames(2);
        Assert.Equal(quests, Quests.Select(static quest => quest.uniqueId.id).Order());
        Assert.InRange(Player.dailyQuests.remainingTime, left - 10, left);
    }

    [Fact]
    public void ProgressOutlivesTheEndOfTheGame()
    {
        game.Frame();
        Claim();
        game.Frame();
        for (var i = 0; i < 2; i++)
        {
            game.Add("tree_1", 1 + i, 0);
        }

        game.Drop(game.Add("tree_1", 8, 8), 3, 0);
        game.Frames(40);
        Restart();
        var quest = Assert.Single(Quests);
        Assert.Equal(("first_2", 3), (quest.id.value, quest.quest.data.current));
        Assert.Equal(["Lamp trees"], quest.mergeTracker.chainIds!);
    }

    /// <summary>The first chain asks for a bottle that may have been pressed and sold already. Later quests ask for new things.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void AFirstQuestCountsWhatWasMadeBefore(bool isLater, bool isComplete)
    {
        game.Frame();
        Player.discoveryBook.discoveredObjects.Add("juice_bottle");
        if (isLater)
        {
            Player.AddDailyQuests(1000f);
        }

        var quest = game.Contexts.quest.RequestQuest("first_6");
        quest.isDailyQuest = true;
        game.Frames(2);
        Assert.Equal(isComplete, quest.quest.data.isComplete);
    }

    [Fact]
    public void AChainEndsWithAQuestThatComesAgain()
    {
        game.Frame();
        Player.AddDailyQuests(1000f);
        Quests.Single().Destroy();
        game.Contexts.quest.RequestQuest("merge_7").isDailyQuest = true;
        game.Frame();
        Quests.Single().quest.data.current = 40f;
        Claim();
        game.Frames(2);
        Assert.Equal(("merge_7", 0f), (Assert.Single(Quests).id.value, Quests.Single().quest.data.current));
    }

    private void BeginDays()
    {
        game.Frame();
        for (var step = 1; step <= 6; step++)
        {
            Claim();
            game.Frame();
        }

        game.Frames(3);
        AssertThreeNew();
    }

    private void Claim() => Quests.Single().isCollectQuest = true;

    private void AssertThreeNew()
    {
        Assert.Equal(3, Quests.Select(quest => quest.id.value).Distinct().Count());
        Assert.All(Quests, quest => Assert.True(ConfigManager.GetConfigEntity(quest.id.value)!.questConfig.isChainStart));
    }

    private void Restart(int secondsAway = 0)
    {
        GameServices.Data.SaveQuests(flush: true);
        Assert.Empty(game.Errors);
        game = game.Restart(secondsAway);
        game.AddBoard(9, 9);
    }
}
