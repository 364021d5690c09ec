/*
 * Plays the daily quest panel inside a running camp and checks it by the words on its rows. The
 * constructor builds the UI scene, enters the game and destroys the daily quests it finds, so that
 * tests see just the quests they add. Add brings a quest in, Press clicks a row found by one of
 * its labels, and Read joins the labels of the active rows. Frames run between a change and the
 * reading, because the panel needs them to catch up.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class QuestPanelTests : IDisposable
{
    private readonly CampGame game = new();

    public QuestPanelTests()
    {
        UiScene.Create(Stage.Current);
        game.Enter();
        game.Contexts.player.playerDataEntity!.ReplaceDailyQuests(9999f);
        foreach (var quest in Quests)
        {
            quest.Destroy();
        }

        game.Frames(60);
    }

    private IEnumerable<QuestEntity> Quests => game.Contexts.quest.GetGroup(QuestMatcher.DailyQuest);

    public void Dispose() => game.Dispose();

    [Fact]
    public void AQuestComesIsDoneIsClaimedAndMakesRoomForTheNext()
    {
        var quest = Add("merge_1");
        Assert.Equal("Merge 15 trees, any size. 0/15", Read());
        // This changes the data in place; handing the same object back through ReplaceQuest is
        // what makes the change known.
        quest.quest.data.current = 15;
        quest.ReplaceQuest(quest.quest.data);
        game.Frames(5);
        Assert.Equal("CLAIM", Read());

        Press("CLAIM");
        game.Frames(90);
        Assert.Equal("Merge 30 more trees. 0/30", Read());
        Assert.Contains(game.Objects, entity => entity.id.value == "coin_pile");
    }

    [Fact]
    public void FoldedRowsStayFolded()
    {
        Add("merge_1");
        Add("pick_1");
        Press("Merge 15 trees, any size.");
        game.Frames(30);
        Assert.Equal("Have trees picked 15 times. 0/15", Read());
        game.Enter();
        game.Frames(60);
        Assert.Equal("Have trees picked 15 times. 0/15", Read());
        // One entry for each row in the order shown: merge_1 is folded (true), pick_1 is open
        // (false).
        Assert.Equal("[true,false]", AppServices.Settings.GetText("questui"));

        Press("Have trees picked 15 times.");
        // No frame runs between the press and this, so the second fold must be in the settings
        // once the panel is destroyed.
        Stage.Current.Root.Destroy();
        Assert.Equal("[true,true]", AppServices.Settings.GetText("questui"));
    }

    private QuestEntity Add(string id)
    {
        var quest = game.Contexts.quest.RequestQuest(id);
        quest.isDailyQuest = true;
        game.Frames(60);
        return quest;
    }

    private List<UIQuestElement> Rows()
    {
        var rows = new List<UIQuestElement>();
        Stage.Current.Root.CollectInChildren(rows, includeInactive: false);
        return rows;
    }

    /// <summary>
    /// Title and counter are separate labels, here joined by a space: "Merge 15 trees, any size."
    /// and "0/15". Press relies on that, as it looks for a whole label.
    /// </summary>
    private string Read() => string.Join(' ', Rows().SelectMany(TextsOf));

    private static IEnumerable<string> TextsOf(UIQuestElement row)
    {
        var labels = new List<Label>();
        row.Node.CollectInChildren(labels, includeInactive: false);
        return labels.Select(label => label.Text);
    }

    /// <summary>The button with the text, or the one that folds the row with it.</summary>
    private void Press(string text)
    {
        var buttons = new List<Button>();
        Rows().First(row => TextsOf(row).Contains(text)).Node.CollectInChildren(buttons, includeInactive: false);
        (text == "CLAIM" ? buttons[0] : buttons[^1]).Click();
    }
}
