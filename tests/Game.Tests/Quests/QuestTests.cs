/*
 * Puts small quests of its own beside the game's config and plays the deeds they ask for in a real
 * camp. Start requests a quest by id and gives the systems two frames to set it up; Do turns a
 * phrase such as "merge tree_1" into entities and changes on the board. The tests then let frames
 * pass and read the progress, or claim the quest and look at what follows it. The config must be
 * loaded before a quest is requested, which the constructor sees to.
 */
using Quorvel.Engine;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Quests;

public sealed class QuestTests : IDisposable
{
    /// <summary>
    /// Goals of 9 are out of reach for a single deed, so those quests stay open. Only chain_1, with
    /// a goal of 0, is complete as soon as it is set up.
    /// </summary>
    private const string Quests = """
        {
          "tap": { "QuestConfig": { "type": "DoubleTapTracker", "data": { "tags": ["Chest"] }, "goal": 9 } },
          "merge": { "QuestConfig": { "type": "MergeTracker", "data": { "chainIds": ["Lamp trees"] }, "goal": 9 } },
          "pick": { "QuestConfig": { "type": "HarvestTracker", "data": { "objectIds": ["tree_3"] }, "goal": 9 } },
          "earn": { "QuestConfig": { "type": "CurrencyTracker", "data": { "currencyId": "gold" }, "goal": 9 } },
          "get": { "QuestConfig": { "type": "ObjectObtainedTracker", "data": { "objectIds": ["tree_2"] }, "goal": 9 } },
          "wait": { "QuestConfig": { "type": "TimeTracker", "goal": 9 } },
          "chain_1": { "QuestConfig": { "type": "TimeTracker", "goal": 0, "nextQuestId": "chain_2", "rewardAction": "reward_first_1" } },
          "chain_2": { "QuestConfig": { "type": "TimeTracker", "goal": 9 } }
        }
        """;

    private readonly CampGame game = new();

    public QuestTests()
    {
        ConfigManager.LoadJSON(Quests);
        game.AddBoard(6, 6);
    }

    private QuestContext Context => game.Contexts.quest;

    /// <summary>
    /// Errors are not checked here, since one test expects one; those that allow none say so
    /// themselves.
    /// </summary>
    public void Dispose() => game.Dispose();

    /// <summary>
    /// A merge of three counts 3 for the merge quest but 1 for the quest to obtain, as it yields a
    /// single tree_2. Currency counts in whole units: 2.9 gives 2 and .5 gives 0.
    /// </summary>
    [Theory]
    [InlineData("tap", "double tap chest", 1)]
    [InlineData("tap", "double tap tree_1", 0)]
    [InlineData("merge", "merge tree_1", 3)]
    [InlineData("merge", "merge lantern_1", 0)]
    [InlineData("pick", "pick tree_3", 1)]
    [InlineData("pick", "pick tree_4", 0)]
    [InlineData("earn", "earn 2.9", 2)]
    [InlineData("earn", "earn .5", 0)]
    [InlineData("get", "merge tree_1", 1)]
    [InlineData("get", "heal tree_2", 1)]
    [InlineData("get", "add tree_1", 0)]
    public void AQuestCountsWhatItAsksFor(string id, string what, float count)
    {
        var quest = Start(id);
        Do(what);
        game.Frames(30);
        Assert.Equal(count, quest.quest.data.current);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TwoQuestsOfOneKindAreTwo()
    {
        var (first, second) = (Start("merge"), Start("merge"));
        Assert.NotEqual(first.uniqueId.id, second.uniqueId.id);
        Assert.NotSame(first.mergeTracker, second.mergeTracker);
        // Emptied for the first quest only. Were the tracker's data shared, the second would stop
        // counting too, and 3 would become 0.
        first.mergeTracker.chainIds = [];
        Do("merge tree_1");
        Assert.Equal((0, 3), (first.quest.data.current, second.quest.data.current));
    }

    [Fact]
    public void AClaimPaysOnceAndTheChainGoesOn()
    {
        var quest = Start("chain_1");
        quest.isDailyQuest = true;
        Assert.True(quest.quest.data.isComplete);
        // A single frame has to remove the claimed quest and set up the next one, which takes over
        // the mark of a daily quest.
        quest.isCollectQuest = true;
        game.Frame();
        Assert.False(quest.isEnabled);
        var next = Context.GetGroup(QuestMatcher.Quest).Single(other => other.id.value == "chain_2");
        Assert.Equal((true, 0), (next.isDailyQuest, next.quest.data.current));
        // Time for the reward to reach the board; the claim alone does not put it there.
        game.Frames(90);
        Assert.Equal(3, game.Objects.Count(entity => entity.id.value == "orb_ground_1"));
    }

    [Fact]
    public void WhoLeavesTheCampInTheMomentOfClaimingCanClaimLater()
    {
        var quest = Start("chain_1");
        // With no camp to receive the reward, the claim is taken back: the quest lives on, neither
        // marked for collecting nor collected.
        game.Context.RemoveCampSession();
        quest.isCollectQuest = true;
        game.Frame();
        Assert.True(quest is { isEnabled: true, isCollectQuest: false, quest.data.isCollected: false });
    }

    [Fact]
    public void AnUnknownQuestIsReportedAndForgotten()
    {
        // No config has this id, so the request must go, with one error, rather than be tried
        // again each frame.
        var request = Context.RequestQuest("nobody");
        game.Frame();
        Assert.False(request.isEnabled);
        Assert.Single(game.Errors);
    }

    private QuestEntity Start(string id)
    {
        var quest = Context.RequestQuest(id);
        game.Frames(2);
        return quest;
    }

    private void Do(string what)
    {
        // Split at the last space, because a verb may have two words: "double tap chest" gives
        // "double tap" and "chest".
        var (verb, noun) = (what[..what.LastIndexOf(' ')], what[(what.LastIndexOf(' ') + 1)..]);
        switch (verb)
        {
            case "double tap": game.Add(noun, 1, 1).isDoubleTapped = true; break;
            case "pick":
                var plant = game.Add(noun, 1, 1);
                plant.isHarvestable = false;
                plant.AddHarvestCompleted(game.Add("minion_egg", 0, 0), false);
                break;
            case "earn": GameServices.Wallet.AddCurrency("gold", float.Parse(noun)); break;
            case "add": game.Add(noun, 1, 1); break;
            // The object is put on a dead tile and given two frames before the tile is healed. The
            // quest ends at 1, so placing and healing together count once.
            case "heal":
                var tile = game.Tile(new Vector2Int(1, 1));
                tile.AddDeadTile(1, 1);
                game.Add(noun, 1, 1);
                game.Frames(2);
                tile.RemoveDeadTile();
                break;
            case "merge":
                game.Add(noun, 1, 0);
                game.Add(noun, 1, 1);
                // The third object comes from (5, 5) to (1, 2), in line with those at (1, 0) and
                // (1, 1), and that drop sets off the merge.
                game.Drop(game.Add(noun, 5, 5), 1, 2);
                game.Frames(30);
                break;
            default: throw new ArgumentException(what);
        }
    }
}
