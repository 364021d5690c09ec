/*
 * Runs short lesson texts through the reader, the compiler and the TutorialService, and checks
 * what is shown and what counts as taught. Start builds a service from the texts, Happen
 * dispatches events by short names, and a listener writes each change of step into a list as
 * "group:step". Progress is kept in memory and outlives the service, so a second Start in the same
 * test plays a game that was closed and opened again.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Tutorial;

/// <summary>Groups as authors write them, and what comes of them when things happen.</summary>
public sealed class TutorialRunTests : IDisposable
{
    /// <summary>
    /// Group A has two steps. It can also end without showing anything if a quest is done first,
    /// and its condition on B lets a test fail a branch.
    /// </summary>
    private const string Hint = """
        group A
        when drone moved
          show one
        when quest done
          end
        step one
        when guard out
          show two
        when ground healed
          if taught B
          end
        step two
        when drone improved
          end
        """;

    /// <summary>
    /// Group B can start with either of two events. The word "keep" makes step three the checkpoint
    /// from which a closed game goes on.
    /// </summary>
    private const string Other = """
        group B
        when drone moved | guard out
          show three
        when quest claimed
          end quietly
        step three
          keep
        when drone improved
          end
        """;

    /// <summary>
    /// Group C can give way: "later" takes it off the screen without counting it as taught, so it
    /// can start again.
    /// </summary>
    private const string Late = """
        group C
        when quest done
          show four
        step four
        when quest claimed
          end
        when drone moved
          later
        """;

    private readonly GameWorld world = new();
    private readonly List<string> shown = [];
    private readonly MemoryPersistency progress = new();

    public TutorialRunTests()
    {
        UiScene.Create(Stage.Current);
        // A dash stands for null: "A:one" is a step, "-:-" an empty screen, and "B:-" a group that
        // is active without a step.
        TutorialStepChanged.AddListener((_, payload) => shown.Add($"{TutorialStepChanged.GroupOf(payload) ?? "-"}:{TutorialStepChanged.StepOf(payload) ?? "-"}"));
    }

    public void Dispose()
    {
        Stage.Current.Quit();
        world.Dispose();
    }

    [Theory]
    [InlineData("nothing is asked twice", "moved out improved moved", "A:one A:two -:- B:three", "A")]
    [InlineData("the first that shows something makes the others deaf", "moved claimed", "A:one", "")]
    [InlineData("a group that shows nothing disturbs nobody", "done out", "B:three", "A")]
    [InlineData("quietly, the screen is taken for a moment", "claimed", "B:- -:-", "B")]
    [InlineData("a condition that fails leads back to the step", "moved healed out", "A:one A:two", "")]
    public void OneGroupAtATimeTeaches(string why, string events, string expected, string completed)
    {
        var service = Start(Other, Hint);
        Happen(events);

        Assert.True(expected == string.Join(' ', shown), $"{why}: {string.Join(' ', shown)}");
        Assert.Equal(completed, string.Join(' ', service.TutorialData.completedGroup));
    }

    [Fact]
    public void AGroupThatGivesWayIsTaughtLater()
    {
        var service = Start(Late, Other);
        // C shows four and gives way on "moved". B is then taught from start to end, and the next
        // "done" brings C back, which "claimed" completes. That is why B stands before C in the
        // list.
        Happen("done moved moved improved done claimed");
        Assert.Equal("C:four -:- B:three -:- C:four -:-", string.Join(' ', shown));
        Assert.Equal(["B", "C"], service.TutorialData.completedGroup);
    }

    [Fact]
    public void AClosedGameGoesOnAtItsCheckpoint()
    {
        Start(Other, Hint);
        Happen("done out");
        // Drops the listeners of the first service, which would otherwise react to the events
        // meant for the second.
        TutorialEventDispatcher.Reset();
        shown.Clear();

        var service = Start(Other, Hint);
        service.ResumeLastCheckpoint();
        // B goes on at step three, so "improved" ends it at once, and no checkpoint is left
        // behind.
        Happen("improved");

        Assert.Equal(["B:three", "-:-"], shown);
        Assert.Equal(["A", "B"], service.TutorialData.completedGroup);
        Assert.Null(service.TutorialData.checkpoint.groupId);
    }

    /// <summary>A step may also name another place to go on from, or say that its group is done for good.</summary>
    [Theory]
    [InlineData("three", "B", "B:three -:-")]
    [InlineData("end", "", "")]
    public void AStepCanSayWhereAClosedGameGoesOn(string stepId, string resumed, string expected)
    {
        Start(Other, Hint);
        // Step one belongs to A, but its view sets the checkpoint to B. The next game therefore
        // goes on in another group than the one that was on screen.
        Templates.Add(StepTutorialNode.Folder + "one", () =>
        {
            var view = new SceneNode("one");
            view.Add(new SetCheckpoint { groupId = "B", stepId = stepId });
            return view;
        });
        Happen("moved");
        TutorialEventDispatcher.Reset();
        shown.Clear();

        var service = Start(Other, Hint);
        Assert.Equal(stepId == "end", service.IsGroupCompleted("B"));
        service.ResumeLastCheckpoint();
        Assert.Equal(resumed, service.TutorialData.checkpoint.groupId ?? "");
        Happen("improved");
        Assert.Equal(expected, string.Join(' ', shown));
    }

    [Fact]
    public void AStepCanCloseAllPopupsAndHearsNothingOfIt()
    {
        // The step would end when the popup closes. As it closes the popup itself on appearing, it
        // must not take that as the player's doing.
        Start("""
            group A
            when drone moved
              show one
            step one
            when popup loading_popup closed
              end
            """);
        Templates.Add(StepTutorialNode.Folder + "one", static () =>
        {
            var view = new SceneNode("one");
            view.Add<CloseAllPopups>();
            return view;
        });
        LoadingPopup.Open();
        Assert.True(UIManager.Instance!.IsPopupOpen);
        Happen("moved");
        Assert.False(UIManager.Instance.IsPopupOpen);
        // An "-:-" after this would mean that the step had heard its own closing and ended.
        Assert.Equal("A:one", string.Join(' ', shown));
    }

    [Fact]
    public void SwitchedOffItCountsAsTaughtAndShowsNothing()
    {
        var service = Start(Other, Hint);
        Happen("moved");
        service.IsTutorialDisabled = true;
        Happen("moved out claimed");
        Assert.Equal((true, true), (service.IsGroupCompleted("A"), service.IsStepCompleted("one")));
        // The answers above come from the switch alone. Nothing is stored, so the lessons are
        // still there once it is turned back.
        Assert.Empty(service.TutorialData.completedGroup);

        shown.Clear();
        service.IsTutorialDisabled = false;
        Happen("moved");
        // The step from before is cleared, and A begins at its first step instead of going on
        // where it was.
        Assert.Equal(["-:-", "A:one"], shown);
    }

    [Fact]
    public void LostProgressBeginsAnew()
    {
        // A stored record may come back with null lists. The service has to start with empty ones
        // instead of failing.
        progress.Save(new TutorialData { completedGroup = null!, completedSteps = null! });
        Start(Other, Hint);
        Happen("moved");
        Assert.Equal(["A:one"], shown);
    }

    [Fact]
    public void WhereThereIsNothingToResumeAllGroupsListenAgain()
    {
        var service = Start(Other, Hint);
        Happen("moved");
        service.TutorialData.checkpoint = default;
        service.ResumeLastCheckpoint();
        Happen("moved");
        // Resuming clears step one although there is no checkpoint, and A then hears "moved" as if
        // for the first time.
        Assert.Equal(["A:one", "-:-", "A:one"], shown);
    }

    private static void Happen(string events)
    {
        foreach (var name in events.Split(' '))
        {
            (name switch
            {
                "moved" => TutorialEvents.OnPlayerMovementStarted,
                "out" => TutorialEvents.OnEnemyKilled,
                "healed" => TutorialEvents.OnTileHealed,
                "improved" => TutorialEvents.OnDroneUpgraded,
                "claimed" => TutorialEvents.OnDailyQuestClaimed,
                _ => TutorialEvents.OnDailyQuestCompleted,
            }).Dispatch();
        }
    }

    private TutorialService Start(params string[] texts)
    {
        var graphs = TutorialContent.Compile(texts.Select(text => TutorialSourceReader.Read("test", text)));
        var service = new TutorialService(progress, () => graphs, new StoredSettings());
        // The locator must be emptied first, as a test may start a second service. The new one is
        // registered before Initialize runs, so that code which looks it up finds this one.
        ServiceLocator.Reset();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService> { [typeof(TutorialService)] = service });
        service.Initialize();
        return service;
    }

    private sealed class MemoryPersistency : ITutorialPersistency
    {
        /// <summary>
        /// Holds the very object it is given, without a copy. Changes made to it later are visible
        /// to the next Load even without a Save.
        /// </summary>
        private TutorialData kept = new();

        public void Save(TutorialData data) => kept = data;

        public TutorialData Load() => kept;
    }
}
