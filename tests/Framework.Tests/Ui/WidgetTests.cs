/*
 * Drives single widgets on a small stage: bars, lists, buttons, toggles, states, feature locks and
 * tooltips. The constructor hangs a canvas under the stage root, a test adds its widget there, and
 * Play steps the stage so that animations and pointer input take effect. Callbacks write to the
 * shared log, which shows order as well as content. Where no Play stands between an action and its
 * check, the effect has to be immediate.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Framework.Tests;

/// <summary>
/// Stage.Current and UiHooks.PlayEffect are static. xUnit runs the tests of one collection one
/// after another, so they do not overwrite each other's stage or sound hook.
/// </summary>
[Collection(GlobalState.Name)]
public sealed class WidgetTests
{
    private readonly Stage stage = Stage.Current = new Stage();
    private readonly RectNode root = new("Root");
    private readonly List<string> log = [];

    public WidgetTests()
    {
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
    }

    [Fact]
    public void ABarReportsValueAndSegment()
    {
        // The limits are running totals, so 10, 20, 30 make three segments of length 10. The value
        // 15 lies 5 into the second one, which gives "value 5 of 10" first and then "limit 0" for
        // the limit just passed.
        var bar = CreateBar([10, 20, 30], 5);
        Assert.Equal(["value 5 of 10"], log);

        log.Clear();
        bar.SetValue(15, isAnimated: false);
        bar.SetValue(25, isAnimated: false);
        Assert.Equal(["value 5 of 10", "limit 0", "value 5 of 10", "limit 1"], log);
    }

    [Fact]
    public void ABarFillsOneSegmentASecondAndNeverShowsNonsense()
    {
        var bar = CreateBar([10, 20, 30], 5);
        // From 5 to 25 is the length of two segments and takes two seconds: 15 is reached after
        // one, and the end comes before 2.1.
        bar.SetValue(25, isAnimated: true);
        Play(1f);
        Assert.Equal(15, bar.Value, .5f);
        Play(1.1f);
        Assert.False(bar.IsAnimating);
        Assert.Equal(25, bar.Value);

        // Without time a way of no length would be nought out of nought.
        stage.Clock.TimeScale = 0f;
        bar.SetValue(25, isAnimated: true);
        Play(.1f);
        Assert.Equal(25, bar.Value);
        Assert.False(bar.IsAnimating);
    }

    [Fact]
    public void AListUsesItsElementsAgainInTheirOldOrder()
    {
        var made = 0;
        // The counter names each new node and also counts the calls of the factory. A final count
        // of 5 proves that the two nodes left over by CreateList(3) were taken again and not made
        // anew.
        var list = root.AddRect("List").Add(new ListController(() => new RectNode($"{made++}")));
        list.CreateList(5);
        list.CreateList(3);
        Assert.Equal(["0", "1", "2"], list.GetElements().Select(element => element.Name));
        Assert.Equal(["0", "1", "2"], list.Node.Children.Where(child => child.Active).Select(child => child.Name));
        list.CreateList(5);
        Assert.Equal(["0", "1", "2", "3", "4"], list.GetElements().Select(element => element.Name));
        Assert.Equal(5, made);
    }

    [Fact]
    public void AHeldButtonRepeats()
    {
        var button = root.AddRect("Button").Add<HoldButton>();
        var count = 0;
        button.onTrigger += () => count++;
        button.OnPointerDown(new PointerEvent());
        Assert.Equal(1, count);
        // The press itself triggers once. The second trigger falls between about .38 and .45
        // seconds, and after that the pace rises to three to five more within .4 seconds. The
        // range leaves room for the frame length.
        Play(.38f);
        Assert.Equal(1, count);
        Play(.06f);
        Assert.Equal(2, count);
        Play(.4f);
        Assert.InRange(count, 5, 7);
        button.OnPointerUp(new PointerEvent());
        var atRelease = count;
        Play(1f);
        Assert.Equal(atRelease, count);
    }

    /// <summary>It may go with an animation, or at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AButtonThatClosesItsPopupIsHeard(bool isGone)
    {
        var sounds = new List<string>();
        UiHooks.PlayEffect = (id, _, _) => sounds.Add(id);
        var popup = root.Add(new OpacityGroup());
        // The click handler blocks the group's input and, when isGone is set, also switches off
        // the root in the same call. The sound must be played once all the same.
        Kit.Button(root, Theme.Gold, "Close", 300, 100, () => (popup.Interactable, root.Active) = (false, !isGone));
        stage.Step(.02f);
        stage.Pointers.Press(1, stage.Display.Size / 2f);
        stage.Pointers.Lift(1, stage.Display.Size / 2f);
        Play(.1f);
        UiHooks.PlayEffect = null;
        Assert.Equal(["tap"], sounds);
    }

    [Fact]
    public void APressedButtonGivesWaySoundsAndComesBackWhole()
    {
        var sounds = new List<string>();
        UiHooks.PlayEffect = (id, _, _) => sounds.Add(id);
        var button = Kit.Button(root, Theme.Gold, "Go", 300, 100, () => log.Add("clicked"));
        stage.Step(.02f);
        var middle = stage.Display.Size / 2f;
        stage.Pointers.Press(1, middle);
        Play(.2f);
        Assert.Equal(.9f, button.Node.Scale.X, .001f);
        stage.Pointers.Lift(1, middle);
        Play(1f);
        Assert.Equal(Vector2.One, button.Node.Scale);

        // A button that is not interactable neither clicks nor sounds, so both lists still hold
        // the single entry of the first press.
        button.Button.Interactable = false;
        stage.Pointers.Press(1, middle);
        stage.Pointers.Lift(1, middle);
        Play(.1f);
        Assert.Equal(["clicked"], log);
        Assert.Equal(["tap"], sounds);

        button.Button.Interactable = true;
        stage.Pointers.Press(1, middle);
        Play(.1f);
        // Switched off in the middle of a press, when the shrinking is under way. No frame runs
        // before the check, so the scale cannot rely on an animation to return to one.
        button.Node.Active = false;
        button.Node.Active = true;
        Assert.Equal(Vector2.One, button.Node.Scale);
        UiHooks.PlayEffect = null;
    }

    [Fact]
    public void ASwitchSlidesOnlyWhileItIsSeen()
    {
        var toggle = Kit.Toggle(root);
        var knob = (RectNode)toggle.Node.Find("Knob")!;
        toggle.SetValue(true);
        // After .05 seconds the knob must be between its ends, which shows that it slides and does
        // not jump.
        Play(.05f);
        Assert.InRange(knob.AnchoredPosition.X, 1, knob.Width - 1);
        Play(.2f);
        Assert.Equal(knob.Width, knob.AnchoredPosition.X);

        toggle.Node.Active = false;
        // Hidden, the toggle has no animation to wait for: the knob is at 0 with no frame in
        // between.
        toggle.SetValue(false);
        Assert.Equal(0, knob.AnchoredPosition.X);
    }

    [Fact]
    public void StatesHideTheOldObjectsBeforeTheyShowTheNew()
    {
        // The first object belongs to both states. Going from claim to finished hides it with the
        // old state and shows it with the new one; in the other order it would end up hidden.
        var (both, claim) = (root.AddRect("Both"), root.AddRect("Claim"));
        var state = root.AddRect("State").Add(new UIState(new UIState.State("claim", both, claim), new UIState.State("finished", both)));
        Assert.Null(state.CurrentState);
        Assert.False(both.Active);
        state.AddExitListener("claim", () => log.Add("leave claim"));
        state.AddEnterListener("finished", () => log.Add("enter finished"));
        state.AddEnterListener("nothing", () => log.Add("never"));

        state.SetState("claim");
        state.SetState("finished");
        // Setting the current state again calls no listener, so the log keeps just two entries.
        state.SetState("finished");
        Assert.Equal(["leave claim", "enter finished"], log);
        Assert.True(both.Active);
        Assert.False(claim.Active);
        // A name without a state of its own is still stored as CurrentState, and the objects of
        // the state before it are hidden.
        state.SetState("nothing");
        Assert.False(both.Active);
        Assert.Equal("nothing", state.CurrentState);
    }

    [Fact]
    public void AFeatureWithoutALockIsOpenAndALockedOneOpensOnce()
    {
        var door = new Door();
        // A finder that returns null means there is no lock, and the feature reports unlocked as
        // soon as its node is added.
        Watch("free", () => null);
        var locked = Watch("locked", () => door);
        Assert.Equal(["free: unlocked", "locked: locked"], log);

        door.Open();
        // Opening the door gives the first "unlocked", and switching the node on again gives the
        // second. The listener is gone by then, so the door could not call it twice.
        locked.Active = false;
        locked.Active = true;
        Assert.Equal(["locked: unlocked", "locked: unlocked"], log[2..]);
        Assert.Empty(door.Listeners);

        RectNode Watch(string name, Func<IFeatureLock?> find)
        {
            var feature = new UIFeatureLock(find);
            feature.OnLocked += () => log.Add($"{name}: locked");
            feature.OnUnlocked += () => log.Add($"{name}: unlocked");
            var node = root.AddRect(name);
            node.Add(feature);
            return node;
        }
    }

    /// <summary>
    /// A tooltip above its spot points down. At a height of .99 there is no room above, so it goes
    /// below and points up. At .02 and .98 across, the preferred side is off the edge as well, and
    /// the pointer shows that the opposite side was taken.
    /// </summary>
    [Theory]
    [InlineData(.5f, .5f, PositionDirection.Top, PaperPointer.Down)]
    [InlineData(.5f, .99f, PositionDirection.Top, PaperPointer.Up)]
    [InlineData(.02f, .5f, PositionDirection.Left, PaperPointer.Left)]
    [InlineData(.98f, .5f, PositionDirection.Right, PaperPointer.Right)]
    public void ATooltipTakesTheFirstSideWithRoom(float x, float y, PositionDirection preferred, PaperPointer pointer)
    {
        TooltipTemplate.Register();
        var manager = root.AddRect("Tooltips").Fill().Add(new UITooltipManager(root));
        manager.Show(new TooltipData { text = "A tap gathers the fruit.", width = 300, preferredDirection = preferred, screenPosition = stage.Display.Size * new Vector2(x, y) });
        Play(.1f);
        var tooltip = (RectNode)manager.Node.Children[0];
        Assert.Equal(new PaperPart(pointer), tooltip.GetInChildren<Shape>()!.Part);

        stage.Pointers.Press(1, Vector2.Zero);
        Play(.1f);
        Assert.False(tooltip.Active);
    }

    private AnimatedProgressBar CreateBar(float[] limits, float value)
    {
        var bar = root.AddRect("Bar").Add(new AnimatedProgressBar(new Bar(Theme.GoldFill)));
        // Subscribed before Initialize, so that the report of the first value reaches the log.
        bar.OnValueChanged += (inside, length) => log.Add($"value {inside:0} of {length:0}");
        bar.OnLimitsChanged += index => log.Add($"limit {index}");
        bar.Initialize(limits, value);
        return bar;
    }

    private void Play(float seconds)
    {
        // The thousandth keeps rounding in the summed floats from adding a frame: .1 seconds are
        // six frames, not seven.
        for (var time = 0f; time < seconds - .001f; time += 1f / 60f)
        {
            stage.Step(1f / 60f);
        }
    }

    private sealed class Door : IFeatureLock
    {
        public List<UnlockedEvent> Listeners { get; } = [];

        public bool IsUnlocked { get; private set; }

        public void AddListener(UnlockedEvent listener) => Listeners.Add(listener);

        public void RemoveListener(UnlockedEvent listener) => Listeners.Remove(listener);

        public void Open()
        {
            IsUnlocked = true;
            // Goes through a copy, because a listener may remove itself while it is called, and a
            // list that changes during its own ForEach throws.
            Listeners.ToList().ForEach(listener => listener());
        }
    }
}
