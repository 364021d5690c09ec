/*
 * Follows the list of daily quests through a whole game: three new ones each day, the countdown to
 * the next three, and what a restart keeps. Tests either take the quests that the game hands out
 * or use SetQuest to leave just one of their choice. Restart saves, puts a new game in the field
 * and lays the board again, so entities held from before belong to the old game. Quests and Player
 * read the field at each use and so follow it.
 */
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

public sealed class DailyQuestTests : IDisposable
{
    private CampGame game = new();

    public DailyQuestTests() => game.AddBoard(9, 9);

    /// <summary>
    /// Read from the group at each use; whoever compares before and after, or destroys quests while
    /// walking them, needs a copy.
    /// </summary>
    private IEnumerable<QuestEntity> Quests => game.Contexts.quest.GetGroup(QuestMatcher.DailyQuest);

    private PlayerEntity Player => game.Contexts.player.playerDataEntity!;

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>As soon as days count, three quests take the place of whatever was on the list, done or not.</summary>
    [Fact]
    public void EachDayBringsThreeNewQuestsAndTakesAllOthers()
    {
        game.Contexts.quest.RequestQuest("first_2").isDailyQuest = true;
        game.Frames(2);
        AssertThreeNew();

        var old = Quests.ToList();
        // Neither a finished quest nor a claimed one may shorten the day's list.
        old[0].quest.data.isComplete = true;
        old[1].isCollectQuest = true;
        game.Frames(2);
        Assert.Equal(3, Quests.Count());

        var yesterday = Quests.Select(static quest => quest.uniqueId.id).ToList();
        // 30 hours are more than the 24 that a day lasts, so the old quests have run out.
        Restart(secondsAway: 30 * 3600);
        game.Frames(2);
        AssertThreeNew();
        Assert.DoesNotContain(Quests, quest => yesterday.Contains(quest.uniqueId.id) || quest.quest.data.isComplete);
        // A full day is 86400 seconds; 10 are allowed for the frames since the start.
        Assert.InRange(Player.dailyQuests.remainingTime, 86390, 86400);
    }

    /// <summary>A clock that was turned back, by hand or on a journey, neither ends the day nor makes it longer.</summary>
    [Theory]
    [InlineData(3600, 82800)]
    [InlineData(-3600, 86400)]
    [InlineData(-30 * 86400, 86400)]
    public void ADayGoesOnWhateverTheClockShows(int secondsAway, float left)
    {
        game.Frames(2);
        var quests = Quests.Select(static quest => quest.uniqueId.id).Order().ToList();
        Restart(secondsAway);
        game.Frames(2);
        Assert.Equal(quests, Quests.Select(static quest => quest.uniqueId.id).Order());
        Assert.InRange(Player.dailyQuests.remainingTime, left - 10, left);
    }

    /// <summary>The countdown on the screen changes once a second, and the last one ends in new quests, not in a time below 0.</summary>
    [Theory]
    [InlineData(10.9f, 0)]
    [InlineData(10.2f, 1)]
    [InlineData(.2f, 0)]
    public void WhoWaitsForNewQuestsHearsOfEachSecond(float left, int calls)
    {
        game.Frames(2);
        var ear = new Ear();
        Player.AddListeners(ear);
        Player.dailyQuests.remainingTime = left;
        game.Frame(.3f);
        Assert.Equal(calls, ear.Calls);
    }

    /// <summary>A frame is short beside a day.</summary>
    [Fact]
    public void TenMinutesAreTenMinutes()
    {
        game.Frames(2);
        // Floats of this size lie 1/128 apart. Taking 1/60 straight from the float would round
        // each step to 2/128, and 36,000 frames would come to 562.5 seconds and not 600. The
        // system has to gather small steps to stay within the .1 allowed below.
        Player.dailyQuests.remainingTime = 86400f;
        var days = new DailyQuestsSystem(game.Contexts);
        for (var i = 0; i < 36_000; i++)
        {
            Stage.Current.Step(1 / 60f);
            days.Execute();
        }

        Assert.Equal(85_800f, Player.dailyQuests.remainingTime, .1f);
    }

    [Fact]
    public void ProgressOutlivesTheEndOfTheGame()
    {
        SetQuest("first_2");
        for (var i = 0; i < 2; i++)
        {
            game.Add("tree_1", 1 + i, 0);
        }

        // Dropped at (3, 0), beside the trees at (1, 0) and (2, 0), it makes three in a row; the
        // merge counts all 3.
        game.Drop(game.Add("tree_1", 8, 8), 3, 0);
        game.Frames(40);
        Restart();
        var quest = Assert.Single(Quests);
        Assert.Equal(("first_2", 3), (quest.id.value, quest.quest.data.current));
        Assert.Equal(["Lamp trees"], quest.mergeTracker.chainIds!);
    }

    /// <summary>The end of the first level asks for the first quest and saves the game at once.</summary>
    [Fact]
    public void AQuestThatWasOnlyAskedForOutlivesTheEndOfTheGame()
    {
        // Destroying the only quest leaves the list empty, and no frame runs before the save, so
        // what is saved is a mere request.
        SetQuest("merge_7").Destroy();
        game.Contexts.quest.RequestQuest("first_1").isDailyQuest = true;
        Restart();
        game.Frame();
        Assert.Equal(("first_1", 0f), (Assert.Single(Quests).id.value, Quests.Single().quest.data.current));
    }

    [Fact]
    public void AChainEndsWithAQuestThatComesAgain()
    {
        var quest = SetQuest("merge_7");
        // Progress to be lost: the claimed quest is followed by a new merge_7 that starts at 0.
        quest.quest.data.current = 40f;
        quest.isCollectQuest = true;
        game.Frames(2);
        Assert.Equal(("merge_7", 0f), (Assert.Single(Quests).id.value, Quests.Single().quest.data.current));
    }

    /// <summary>The only one of the day.</summary>
    private QuestEntity SetQuest(string id)
    {
        // The day's three quests must have come first, or they would later take the place of the
        // one set here.
        game.Frames(2);
        foreach (var quest in Quests.ToList())
        {
            quest.Destroy();
        }

        game.Contexts.quest.RequestQuest(id).isDailyQuest = true;
        game.Frame();
        return Quests.Single();
    }

    private void AssertThreeNew()
    {
        Assert.Equal(3, Quests.Select(quest => quest.id.value).Distinct().Count());
        Assert.All(Quests, quest => Assert.True(ConfigManager.GetConfigEntity(quest.id.value)!.questConfig.isChainStart));
    }

    private void Restart(int secondsAway = 0)
    {
        GameServices.Data.SaveQuests(flush: true);
        // Checked here because Dispose sees only the last game.
        Assert.Empty(game.Errors);
        game = game.Restart(secondsAway);
        game.AddBoard(9, 9);
    }

    private sealed class Ear : IDailyQuestsListener
    {
        public int Calls { get; private set; }

        public void OnDailyQuests(PlayerEntity entity, float remainingTime) => Calls++;
    }
}
