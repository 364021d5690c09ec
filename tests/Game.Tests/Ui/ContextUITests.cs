/*
 * Checks the interface that hangs over camp objects: when it is shown, put away and reused, where
 * it can be touched and which state it displays. The constructor sets up the pool, the templates,
 * the camera and the UI scene before it initializes the four systems, and only then adds a camp.
 * Tests create objects with Add, change their components or shift them with Move, and let Frame
 * run the systems. What came of it is read from the children of ContextUIParent through Shown, so
 * a change is visible only after a frame.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.Ui;

public sealed class ContextUITests : IDisposable
{
    private readonly GameWorld world = new();
    private readonly Feature systems = new();

    public ContextUITests()
    {
        // The pool is static, so every test starts with a new one. The checks that the same node
        // comes back then speak only of nodes made within that test.
        SceneObjectPool.Instance = new SceneObjectPool();
        ContextUITemplates.Register();
        Stage.Current.Display.Resize(1125, 2436);
        MainCamera.Create(Stage.Current);
        UiScene.Create(Stage.Current);
        foreach (var system in (ISystem[])[new CameraSystems(world.Contexts), new GameEventSystems(world.Contexts), new CampObjectUISystem(world.Contexts), new ContextUISystem(world.Contexts)])
        {
            systems.Add(system);
        }

        systems.Initialize();
        world.AddCamp(30, 10);
        Frame();
    }

    /// <summary>
    /// The list is empty only if a node leaves this parent when it is put away; switching it off
    /// would not be enough for the tests that expect nothing here.
    /// </summary>
    private static IReadOnlyList<SceneNode> Shown => UIManager.Instance!.ContextUIParent.Children;

    public void Dispose()
    {
        Stage.Current.Quit();
        world.Dispose();
    }

    /// <summary>A tenth of the screen beyond each edge still counts.</summary>
    [Fact]
    public void WhatLeavesTheScreenIsPutAwayAndUsedAgain()
    {
        var tree = Add("tree_3", 0);
        Move(tree, 1.05f);
        var node = Assert.Single(Shown);
        // The screen runs from 0 to 1 and the margin ends at 1.1, so 1.05 was still inside it and
        // 1.11 is just outside.
        Move(tree, 1.11f);
        Assert.Empty(Shown);
        Move(tree, .5f);
        Assert.Same(node, Assert.Single(Shown));

        // Assigned and taken back within one frame, the first interface must never appear. The two
        // nodes expected are the one the tree already had and the default one.
        tree.AssignUi(GeneratorContextUI.Path);
        tree.DeassignUi(GeneratorContextUI.Path);
        tree.AssignUi(DefaultSelectedContextUI.Path);
        Frame();
        Assert.Equal(2, Shown.Count);
        tree.isDestroyed = true;
        Frame();
        Assert.Empty(Shown);
        Assert.False(tree.hasContextUI);
    }

    [Fact]
    public void AMachineInABubbleOffersNothing()
    {
        var press = Add("press", 0);
        Move(press, .5f);
        Assert.Single(Shown);
        press.AddBubbled("");
        Frame();
        Assert.Empty(Shown);
        press.RemoveBubbled();
        Frame();
        Assert.Single(Shown);
    }

    /// <summary>What stands around takes the taps beside it. One without work is drawn smaller.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ABubbleIsTouchedWhereItIsDrawn(int products)
    {
        var press = Add("press", 0);
        press.generator.actionStorage.AddRange(Enumerable.Range(0, products));
        Frame();
        var bubble = Shown[0].Get<GeneratorContextUI>()!.Player.Place();
        // These are the middles of the four edges in shares of the bubble's area. For the right
        // edge, going .95 of the way from the middle gives x = .975, still inside, and 1.05 gives
        // 1.025, just outside.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0f, .5f), (1f, .5f), (.5f, 0f), (.5f, 1f)])
        {
            var (middle, edge) = (new Vector2(.5f), new Vector2(x, y));
            Assert.True(IsTouched(Vector2.Lerp(middle, edge, .95f)));
            Assert.False(IsTouched(Vector2.Lerp(middle, edge, 1.05f)));
        }

        bool IsTouched(Vector2 place) => Stage.Current.Pointers.IsOverUi(bubble.ScreenPointAt(place));
    }

    /// <summary>The marker goes and comes while the camera stands still.</summary>
    [Fact]
    public void ABubbleGivesWayToTheMarkerOfTheNextLandWhileThatIsThere()
    {
        PresentationTemplates.Register();
        var land = world.Contexts.game.CreateEntity();
        land.AddLockedLand(1);
        land.AddPosition(Vector3.Zero);
        var marker = SceneObjectPool.Instance.GetObject("Prefabs/LockedLand");
        (marker.Parent, marker.Active) = (Stage.Current.Root, true);
        marker.Get<LockedLandViewController>()!.Show(land);
        var press = Add("press", 0);
        Wait();
        // Three units below the marker the bubble reaches into it, which is what makes its content
        // step aside.
        press.ReplacePosition(marker.Position - new Vector3(0f, 3f, 0f));
        Wait();
        var content = Shown[0].Get<GeneratorContextUI>()!.Content;
        Assert.False(content.Active);

        // Disabling input takes the marker away while neither the press nor the camera moves, so
        // the bubble cannot rely on movement to notice the change.
        world.Contexts.input.isInputDisabled = true;
        Wait();
        Assert.True(content.Active);
        world.Contexts.input.isInputDisabled = false;
        Wait();
        Assert.False(content.Active);

        void Wait()
        {
            // The content may need some frames to change, so half a second passes at the 1/60
            // second that Frame steps.
            for (var i = 0; i < 30; i++)
            {
                Frame();
            }
        }
    }

    [Fact]
    public void InterfaceStaysOverItsObjectWhenTheCameraMovesOrZooms()
    {
        var tree = Add("tree_3", 0);
        Move(tree, .5f);
        var node = (Engine.Ui.RectNode)Shown[0];
        Assert.Equal((0f, 1f), (MathF.Round(node.AnchoredPosition.X), node.Scale.X));
        var camera = world.Contexts.game.cameraEntity!;
        camera.ReplaceCameraPosition(camera.position.value + Vector3.UnitX, false);
        camera.SetZoom(2);
        Frame();
        Frame();
        // The camera went one unit to the right, so the node goes left: 2436 / (4 * 8.33) is about
        // 73.1, rounded to -73. A zoom of 2 halves the scale. Both are compared as one tuple, with
        // the position rounded to hide small errors.
        Assert.Equal((MathF.Round(-node.Parent!.Stage!.Display.Height / (4 * 8.33f)), .5f), (MathF.Round(node.AnchoredPosition.X), node.Scale.X));
    }

    /// <summary>
    /// One fruit is too few for the press and two are enough. A finished product comes before a run
    /// that still goes on, and an idle wishing_well has no state at all.
    /// </summary>
    [Theory]
    [InlineData("press", 0, false, null, "not_ready_to_start")]
    [InlineData("press", 0, false, 1, "not_ready_to_start")]
    [InlineData("press", 0, false, 2, "ready_to_start")]
    [InlineData("press", 0, true, 2, "generating_p")]
    [InlineData("press", 1, true, 0, "ready_to_collect")]
    [InlineData("wishing_well", 0, true, null, "generating_o")]
    [InlineData("wishing_well", 0, false, null, "")]
    public void ABubbleShowsWhatThereIsToDo(string id, int products, bool isRunning, int? food, string state)
    {
        var generator = Add(id, 0);
        generator.generator.actionStorage.AddRange(Enumerable.Range(0, products));
        if (isRunning)
        {
            generator.AddGenerating(30, 10);
        }

        // Null leaves the component off altogether, while 0 adds it with an empty list. The fruits
        // start at x = 2, clear of the machine at 0.
        if (food is { } count)
        {
            generator.AddGeneratorRequirementProgression(new() { ["fruit_2"] = [.. Enumerable.Range(2, count).Select(x => Add("fruit_2", x))] });
        }

        Frame();
        // The fruits may have nodes of their own here. OfType drops the nulls that nodes without a
        // GeneratorContextUI give, and Single insists on exactly one bubble.
        var ui = Shown.Select(node => node.Get<GeneratorContextUI>()).OfType<GeneratorContextUI>().Single();
        Assert.Equal(state, ui.state.CurrentState ?? "");
    }

    [Fact]
    public void ABubbleThatWasPutAwayComesBackWithNothingButItsState()
    {
        var press = Add("press", 0);
        Move(press, .5f);
        var bubble = Assert.Single(Shown);
        var before = Look(bubble);
        Move(press, 2f);
        Assert.Empty(Shown);
        Move(press, .5f);
        Assert.Same(bubble, Assert.Single(Shown));
        Assert.Equal(before, Look(bubble));

        // Writes the active part of the tree as nested names. An inactive node adds nothing, so a
        // child left switched on or off after reuse changes the string.
        static string Look(SceneNode node) => node.Active ? $"{node.Name}({string.Concat(node.Children.Select(Look))})" : "";
    }

    [Fact]
    public void AMachineThatLacksOneOfItsPartsIsNotReady()
    {
        var oven = Add("oven", 0);
        // One of the two kinds is delivered first, so a check that is content with any single part
        // would already call the oven ready here.
        GeneratorRequirementProgressionSystem.CheckProgression(oven, Add("fruit_3", 3));
        Frame();
        var ui = Shown[0].Get<GeneratorContextUI>()!;
        Assert.Equal("not_ready_to_start", ui.state.CurrentState);
        GeneratorRequirementProgressionSystem.CheckProgression(oven, Add("wax_3", 4));
        Frame();
        Assert.Equal("ready_to_start", ui.state.CurrentState);
    }

    [Fact]
    public void AHomeShowsTheNextSleeper()
    {
        var home = Add("burrow", 0);
        Frame();
        var ui = Shown[0].Get<HomeContextUI>()!;
        // With an empty queue neither the bar nor the bell may be active; the negated "or" covers
        // both.
        Assert.False(ui.barContainer.Active || ui.bellButton.Node.Active);
        for (var i = 0; i < 3; i++)
        {
            var minion = GameServices.Entity.CreateCampObject("minion_1", Vector2.Zero);
            minion.ReplaceHarvester(1);
            home.home.queue.Add(minion.uniqueId.id);
        }

        // 45 seconds for each of four points of stamina.
        home.ReplaceHome(home.home.queue, 22.5f);
        Frame();
        // One point is there and 22.5 of 45 seconds are half of the next, so the bar stands at 1.5
        // / 4 = .375. The missing 2.5 points take 112.5 seconds, shown as 01m 52s. The "3" is the
        // length of the queue.
        Assert.Equal((true, "3", .375f, "01m 52s"), (ui.bellButton.Node.Active, ui.countText.Text, ui.bar.Value, ui.timerText.Text));
    }

    [Fact]
    public void AReusedBarForgetsItsLastObject()
    {
        var tree = Add("tree_3", 0);
        tree.AddAssignedHarvester(Add("tree_1", 5), false);
        Frame();
        var ui = Shown[0].Get<HarvestingContextUI>()!;
        Assert.True(ui.icon.Active);
        tree.RemoveAssignedHarvester();
        Frame();
        tree.isDestroyed = true;
        Frame();

        var next = Add("tree_4", 1);
        next.AddAssignedHarvester(tree, false);
        Frame();
        // Only if the second tree gets the very same component does the rest of the test say
        // anything about reuse.
        Assert.Same(ui, Shown[0].Get<HarvestingContextUI>());
        // A second of frames lets anything still running from the first tree take effect before
        // the icon and the bar are checked.
        for (var i = 0; i < 60; i++)
        {
            Frame();
        }

        Assert.True(ui.icon.Active && !ui.barContainer.Active);
    }

    private static GameEntity Add(string id, int x) => GameServices.Entity.CreateCampObject(id, new Engine.Vector2Int(x, 0));

    /// <summary>
    /// Places the entity at a share of the screen's width, at half its height, as the camera sees
    /// it now. It also runs a frame, so the interface has already reacted on return.
    /// </summary>
    private void Move(GameEntity entity, float viewportX)
    {
        var camera = world.Contexts.game.camera.comp;
        entity.ReplacePosition(new Vector3(camera.ViewportToWorld(new Vector2(viewportX, .5f)), 0));
        Frame();
    }

    /// <summary>
    /// The stage steps before the systems run, so what the systems change reaches the stage's own
    /// step only in the next call.
    /// </summary>
    private void Frame()
    {
        Stage.Current.Step(1 / 60f);
        systems.Execute();
        systems.Cleanup();
    }
}
