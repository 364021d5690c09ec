/*
 * Checks the words that float up over camp objects when a tap is refused or a merge pays out. Each
 * test puts objects into a PopupGame, sets the tap flag or merge command on an entity by hand and
 * steps frames so that the game's systems answer it. The result is read through Texts, which sees
 * active labels only, so a text that has already been put away no longer counts.
 */
using System.Numerics;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

/// <summary>What rises over the things of the camp in words.</summary>
public sealed class CampTextTests : IDisposable
{
    private readonly PopupGame game = new();

    private List<string> Texts
    {
        get
        {
            var labels = new List<Label>();
            game.Ui.Node.Find("_FloatingTextManager")?.CollectInChildren(labels, includeInactive: false);
            return [.. labels.Select(static label => label.Text)];
        }
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("burrow", "Needs 2x2 free tiles")]
    [InlineData("coin", "Needs a free tile")]
    public void ABubbleThatStaysClosedSaysWhatItNeeds(string id, string text)
    {
        // ToList takes a snapshot, because putting a rock on a tile can change the group of empty
        // tiles while the loop runs.
        foreach (var tile in game.Camp.Context.GetGroup(GameMatcher.Empty).ToList())
        {
            GameServices.Entity.CreateCampObject("rock", tile.gridElement.position);
        }

        var bubble = GameServices.Entity.CreateCampObject(id, Vector2.Zero);
        game.Camp.Frames(2);
        bubble.isTapped = true;
        game.Camp.Frames(2);
        Assert.Contains(text, Texts);
    }

    [Theory]
    [InlineData("", "There is no minion yet!")]
    [InlineData("asleep asleep", "All minions are asleep!")]
    [InlineData("asleep busy", "All minions are busy!")]
    public void WhoCallsInVainHearsWhy(string minions, string text)
    {
        // The empty string yields no entries, so that case runs without a minion. "asleep busy"
        // makes two unavailable minions of which one sleeps, and the answer must then be the one
        // for busy.
        foreach (var state in minions.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var minion = GameServices.Entity.CreateCampObject("minion_1", Vector2.Zero);
            minion.isAvailable = false;
            if (state == "asleep")
            {
                minion.AddSleeping("home");
            }
        }

        var bush = GameServices.Entity.CreateCampObject("bush", Vector2.Zero);
        game.Camp.Frame();
        bush.isDoubleTapped = true;
        game.Camp.Frames(2);
        Assert.Contains(text, Texts);
    }

    [Fact]
    public void EachThreeOfAMergeTellTheirExperience()
    {
        AppServices.Tutorial.SetGroupCompleted(TutorialStepID.Group.FIRSTLOOTOPEN);
        var seeds = Enumerable.Range(0, 6).Select(static _ => GameServices.Entity.CreateCampObject("tree_2", Vector2.Zero)).ToList();
        seeds[0].AddInitiateMergeCmd(seeds[1..]);
        game.Camp.Frames(25);
        // Six trees merge as two threes, so the text must stand there twice, not once for the
        // whole command.
        Assert.Equal(2, Texts.Count(static text => text == "+3"));
    }
}
