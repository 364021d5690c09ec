/*
 * Plays the last part of the tutorial, where merging three lamps at the final gate builds a
 * lighthouse and starts the closing lesson. The constructor brings a game to the point where just
 * that lesson and the last land are left. A test then opens the gate by giving the player enough
 * power, lets the popups pass with ReadNews, merges the lamps and looks at Step. The tests differ
 * in what comes between: an earlier lighthouse, stray lamps, a flight to a level, a pause, or no
 * lamps at all.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Camp;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Tutorial;

/// <summary>The end of the way, for a player who has been taught everything else and has all lands but the last.</summary>
public sealed class EndingTests : IDisposable
{
    private const int ForgeGate = 6;
    private const string Lamp = "lantern_4";
    private const string Lighthouse = "lantern_5";

    private readonly PopupGame game = new();

    public EndingTests()
    {
        foreach (var group in TutorialStepID.Group.All.Where(static group => group != TutorialStepID.Group.LIGHTHOUSE))
        {
            AppServices.Tutorial.SetGroupCompleted(group);
        }

        GameServices.Tutorial.Start();
        AppServices.Tutorial.Initialize();
        // Opens lands 1 to 5 by hand, so that land 6 stays shut until a test gives the power for
        // it.
        for (var land = 1; land < ForgeGate; land++)
        {
            var fog = game.Camp.Context.GetEntityWithLockedLand(land)!;
            fog.isUnlockable = fog.isUnlock = true;
        }

        ReadNews();
    }

    /// <summary>
    /// Null unless a lesson is running. The node is read only while teaching, which is what the
    /// null-forgiving operator relies on.
    /// </summary>
    private static string? Step => GameServices.Tutorial.IsTeaching ? AppServices.Tutorial.CurrentStepNode!.id : null;

    public void Dispose() => game.Dispose();

    /// <summary>Lamps are also found elsewhere, so a lighthouse may stand before the gate is open. Those that wait there still want their merge.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMergeOfALighthouseAtTheOpenGateEndsTheWayOnce(bool isBuiltBefore)
    {
        if (isBuiltBefore)
        {
            BuildLighthouse();
        }

        // This power is what opens the gate. ReadNews then has to clear the popups about the new
        // land before the lamps are counted and merged.
        game.Player.ReplacePower(CampRules.PowerFor(ForgeGate));
        ReadNews();
        Assert.Contains(ForgeGate, game.Player.unlockedLands.indices);
        Assert.Null(Step);
        MergeLampsOfTheGate();
        ReadNews();
        Assert.Equal(TutorialStepID.Step.LIGHTHOUSE_1, Step);
        var buttons = new List<Button>();
        game.Ui.TutorialCanvas.CollectInChildren(buttons, includeInactive: false);
        Assert.Single(buttons).Click();
        // If a lighthouse was built before, two stand here now. The highest creation index picks
        // the one from the merge, and the view must rest on that one.
        var newest = game.Camp.Context.GetEntitiesWithId(Lighthouse).MaxBy(static entity => entity.creationIndex)!;
        Assert.Equal(newest.position.value, game.Camp.Context.focus.position);
        game.Camp.Frames(30);
        Assert.Equal((null, true), (Step, AppServices.Tutorial.IsGroupCompleted(TutorialStepID.Group.LIGHTHOUSE)));

        // The whole grove is lit, as the page says.
        Assert.NotEmpty(game.Camp.Context.GetGroup(GameMatcher.DeadTile));
        // The healing spreads over time, so the check waits 900 frames before it expects no dead
        // tile and no dead object.
        game.Camp.Frames(900);
        Assert.Empty(game.Camp.Context.GetGroup(GameMatcher.DeadTile));
        Assert.DoesNotContain(game.Camp.Objects, static entity => entity.isDeadObject);

        var orb = GameServices.Entity.CreateCampObject("orb_ground_1", default(Vector2Int));
        Assert.Contains("experience", ObjectDescription.GetObjectDescription(ConfigManager.GetConfigEntity(orb)!, orb), StringComparison.Ordinal);

        // What is still to be made stays in sight.
        var panels = new List<UnseenPanel>();
        Stage.Current.Root.CollectInChildren(panels, includeInactive: false);
        Assert.Single(panels).Node.GetInChildren<Button>()!.Click();
        game.Camp.Frames(30);
        Assert.True(game.Ui.PopupLayer.IsActive(ChainInfoPopup.Id));

        // Entering the camp again must not start the lesson a second time, though a living
        // lighthouse still stands there.
        game.Camp.Enter();
        ReadNews();
        Assert.Null(Step);
        Assert.Contains(game.Camp.Objects, static entity => entity is { isDeadObject: false, id.value: Lighthouse });
    }

    /// <summary>The news of the land is still to come, and other lamps stand about.</summary>
    [Fact]
    public void AMergeRightAfterTheGateOpensEndsTheWayToo()
    {
        // Copied to a list before any lamp is created, so that the first, middle and last cell are
        // taken from the same set of empty cells.
        var empty = game.Camp.Context.GetGroup(GameMatcher.Empty).Select(static cell => cell.gridElement.position).ToList();
        ReadNews();
        var others = new[] { empty[0], empty[empty.Count / 2], empty[^1] }.Select(static cell => GameServices.Entity.CreateCampObject(Lamp, cell)).ToList();
        ReadNews();
        game.Player.ReplacePower(CampRules.PowerFor(ForgeGate));
        // Waits at most 600 frames, in steps of 10. ReadNews can't be used here, as it would
        // answer the popup and run on past the moment under test.
        for (var i = 0; i < 60 && !game.Ui.PopupLayer.IsActive(NewAreaUnlockedPopup.Id); i++)
        {
            game.Camp.Frames(10);
        }

        game.Camp.Frames(60);
        game.Press(NewAreaUnlockedPopup.Id, "SHOW");
        // Six lamps are the three strays and the three that come with the gate. The wait ends with
        // the sixth, or after 1200 frames.
        for (var i = 0; i < 200 && CountLamps() < 6; i++)
        {
            game.Camp.Frames(6);
        }

        MergeLampsOfTheGate(others);
        ReadNews();
        Assert.Equal(TutorialStepID.Step.LIGHTHOUSE_1, Step);
    }

    [Fact]
    public void WhoFliesOffBeforeTheNewsFindsTheEndAtHome()
    {
        game.Player.ReplacePower(CampRules.PowerFor(ForgeGate));
        ReadNews();
        MergeLampsOfTheGate();
        // Goes frame by frame to stop right when the lighthouse appears. Larger steps could let
        // its news open before the player leaves.
        for (var i = 0; i < 600 && !TutorialHelper.IsInCamp(Lighthouse); i++)
        {
            game.Camp.Frame();
        }

        game.Camp.Frames(5);
        // Proves that news is still waiting at takeoff. Without this the test could pass without
        // ever leaving too early.
        Assert.False(game.Ui.PopupQueue.IsEmpty());
        game.Camp.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Camp.Frames(120);
        // Opening and hiding popups in the level gives the waiting news a chance to come up at the
        // wrong place. The step must still be null afterwards.
        game.Open(SettingsPopup.Open);
        game.Ui.HideAllPopups();
        game.Camp.Frames(30);
        Assert.Equal((GameState.Level, null), (game.Camp.Context.gameState.currentState, Step));

        game.Camp.Enter();
        ReadNews();
        Assert.Equal(TutorialStepID.Step.LIGHTHOUSE_1, Step);
    }

    [Fact]
    public void WhoStopsAtTheOpenGateIsShownTheLastMerge()
    {
        // The same 600 idle frames are spent before and after the gate opens, so the open gate is
        // what makes the difference for the hint.
        game.Camp.Frames(600);
        Assert.Null(game.Ui.TutorialCanvas.GetInChildren<HintHand>());
        game.Player.ReplacePower(CampRules.PowerFor(ForgeGate));
        ReadNews();
        game.Camp.Frames(600);
        Assert.Equal("merge lantern_4", game.Ui.TutorialCanvas.GetInChildren<HintHand>()?.Gesture.Text);
    }

    [Fact]
    public void NoLighthouseIsBuiltBeforeTheLastFogIsGone()
    {
        var empty = game.Camp.Context.GetGroup(GameMatcher.Empty).Select(static cell => cell.gridElement.position).ToHashSet();
        // Looks for a cell with two more empty ones to its right, which makes a row of three.
        var start = empty.First(cell => empty.Contains(cell + new Vector2Int(1, 0)) && empty.Contains(cell + new Vector2Int(2, 0)));
        // Takes the row out of the set, so that the third lamp starts on some other cell and has
        // to be dragged in.
        empty.ExceptWith([start, start + new Vector2Int(1, 0), start + new Vector2Int(2, 0)]);
        GameServices.Entity.CreateCampObject(Lamp, start);
        GameServices.Entity.CreateCampObject(Lamp, start + new Vector2Int(1, 0));
        var last = GameServices.Entity.CreateCampObject(Lamp, empty.First());
        game.Camp.Drop(last, start.X + 2, start.Y);
        ReadNews();
        // The lamp lies where it was dropped and completes the row, so the drop itself worked and
        // only the merge was held back.
        Assert.Equal(start + new Vector2Int(2, 0), last.gridElement.position);
        Assert.DoesNotContain(game.Camp.Objects, static entity => entity is { isDeadObject: false, id.value: Lighthouse });
    }

    /// <summary>A closed game may have missed the merge.</summary>
    [Fact]
    public void WithoutLampsToMergeTheNextVisitEndsTheWay()
    {
        BuildLighthouse();
        game.Player.ReplacePower(CampRules.PowerFor(ForgeGate));
        ReadNews();
        // With the lamps gone no merge can happen any more. The lighthouse built earlier has to be
        // enough when the camp is entered again.
        foreach (var lamp in game.Camp.Objects.Where(static entity => entity is { isDeadObject: false, id.value: Lamp }))
        {
            lamp.isDestroyed = true;
        }

        game.Camp.Enter();
        ReadNews();
        Assert.Equal(TutorialStepID.Step.LIGHTHOUSE_1, Step);
    }

    private int CountLamps() => game.Camp.Objects.Count(static entity => entity is { isDeadObject: false, id.value: Lamp });

    /// <summary>
    /// Puts a lighthouse down without a merge and makes sure that this alone starts no lesson.
    /// </summary>
    private void BuildLighthouse()
    {
        GameServices.Entity.CreateCampObject(Lighthouse, game.Camp.Context.GetGroup(GameMatcher.Empty).First().gridElement.position);
        ReadNews();
        Assert.Null(Step);
    }

    /// <summary>Those that are alive when the fog goes are enough.</summary>
    private void MergeLampsOfTheGate(params IEnumerable<GameEntity> others)
    {
        // Lamps the test placed itself are left out, and exactly three must remain. Sorting by X
        // makes the second one the middle of them.
        var lamps = game.Camp.Objects.Where(static entity => entity is { isDeadObject: false, id.value: Lamp }).Except(others).OrderBy(static lamp => lamp.gridElement.position.X).ToList();
        Assert.Equal(3, lamps.Count);
        var beside = lamps[1].gridElement.position;
        // The first lamp is dropped one cell below the middle one: if that stands at (4, 7), the
        // drop goes to (4, 6).
        game.Camp.Drop(lamps[0], beside.X, beside.Y - 1);
    }

    /// <summary>Reads and closes all that wants to be seen. After a new land, more comes only once the player has touched something.</summary>
    private void ReadNews()
    {
        // Ends after six rounds of 65 frames without a popup, or as soon as a step shows. A popup
        // sets the count to 0 and the loop raises it to 1, so five more quiet rounds are enough
        // after that.
        for (var quiet = 0; quiet < 6 && Step is null; quiet++)
        {
            Stage.Current.Pointers.Press(0, default);
            game.Camp.Frames(5);
            Stage.Current.Pointers.Lift(0, default);
            game.Camp.Frames(60);
            foreach (var (id, popup) in game.Ui.PopupLayer.GetPopups())
            {
                if (!popup.SceneObject.ActiveInHierarchy)
                {
                    continue;
                }

                quiet = 0;
                // This popup is answered with its button instead of being hidden, so that the view
                // travels to the new land as it would for a player.
                if (id == NewAreaUnlockedPopup.Id)
                {
                    game.Press(id, "SHOW");
                }
                else
                {
                    game.Ui.HidePopup(id);
                }
            }
        }
    }
}
