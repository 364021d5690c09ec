/*
 * Checks how presses, moves and lifts become taps, double taps, carried objects, selection and
 * pinches. The tests feed the stage's pointers and run frames, while the Recorder, a system inside
 * the world, notes the flags that live for one frame and would be gone once Frame returns. Its
 * list is static and shared by the tests, so the constructor clears it, and Dispose resets the
 * switch that makes it fail. Tap and Drag are whole gestures, including the pause after them.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

public sealed class FingerTests : IDisposable
{
    private const int Thumb = 1;
    private const int Other = 2;

    /// <summary>Farther than a tap may move, in pixels, on a screen of 96 dots per inch.</summary>
    private static readonly Vector2 far = new(19f, 0f);

    private readonly ViewWorld world = new(static contexts => new Recorder(contexts));
    private readonly GameEntity tree;

    public FingerTests()
    {
        world.AddBoard(4, 4);
        tree = world.Add("tree_1", 1, 1);
        // Cleared after the world is set up, so entries of earlier tests do not count.
        Recorder.Seen.Clear();
    }

    /// <summary>
    /// The limits are .5 seconds and 18 pixels. The farthest point counts and not the last one: a
    /// finger that went 40 pixels away and came back makes no tap.
    /// </summary>
    [Theory]
    [InlineData(.1f, 0f, 0f, true)]
    [InlineData(.1f, 18f, 18f, true)]
    [InlineData(.5f, 0f, 0f, true)]
    [InlineData(.55f, 0f, 0f, false)]
    [InlineData(.1f, 19f, 19f, false)]
    [InlineData(.1f, 40f, 0f, false)]
    public void ATapIsShortAndStill(float seconds, float farthest, float end, bool isTap)
    {
        var start = world.PointOf(tree);
        world.Stage.Pointers.Press(Thumb, start);
        world.Frame();
        world.Stage.Pointers.Move(Thumb, start + new Vector2(farthest, 0f));
        // The frame after the press has already used 1/60 second of the time.
        world.Play(seconds - (1f / 60f));
        world.Stage.Pointers.Lift(Thumb, start + new Vector2(end, 0f));
        world.Frame();

        Assert.Equal(isTap, Recorder.Seen.Contains("tapped"));
        // The flag lasts one frame, so the next must have removed it.
        world.Frame();
        Assert.False(tree.isTapped);
    }

    [Fact]
    public void WhatCannotBeTappedAnyMoreIsNotTapped()
    {
        world.Stage.Pointers.Press(Thumb, world.PointOf(tree));
        world.Frame();
        // The tree could be tapped when the press came, so the question has to be asked again at
        // the lift.
        tree.isTappable = false;
        world.Stage.Pointers.Lift(Thumb, world.PointOf(tree));
        world.Frame();
        Assert.DoesNotContain("tapped", Recorder.Seen);
    }

    [Fact]
    public void AnObjectIsCarriedFromTheThresholdOnAndPutDownForOneFrame()
    {
        var start = world.PointOf(tree);
        world.Stage.Pointers.Press(Thumb, start);
        world.Frame();
        // .9 of 19 is 17.1 pixels, still below the threshold.
        world.Stage.Pointers.Move(Thumb, start + (.9f * far));
        world.Frame();
        Assert.False(tree.isPickUp);

        world.Stage.Pointers.Move(Thumb, start + far);
        world.Frame();
        Assert.True(tree.isPickUp);
        // The position is that of the finger itself, not the way it has gone.
        Assert.Equal(start + far, tree.dragging.screenPosition);

        // What the player sees is under the finger in the same frame.
        world.Play(.2f);
        world.Stage.Pointers.Move(Thumb, start + (5f * far));
        world.Frame();
        var seen = tree.view.controller.gameObject.Find("Raised")!.WorldPosition;
        var camera = world.CameraEntity.camera.comp;
        Assert.Equal(camera.ScreenToWorld(start + (5f * far)).X, seen.X, .001f);

        world.Stage.Pointers.Lift(Thumb, start + far);
        world.Frame();
        Assert.Contains("put down", Recorder.Seen);
        // Only the Recorder saw the put-down flag. By the end of the same frame dragging, pick-up
        // and put-down are gone together.
        Assert.False(tree.hasDragging || tree.isPickUp || tree.isPutDown);
    }

    /// <summary>The view may already be as far out as it goes.</summary>
    [Theory]
    [InlineData(-3000f, 400f)]
    [InlineData(400f, 5000f)]
    public void WhatIsLetGoOutsideTheWindowStaysInSight(float x, float y)
    {
        var bag = world.Add("gold_bag", 3, 3);
        // Set directly and without a press, as no pointer is needed to bring the bag this far out.
        // After one frame its position must lie inside the viewport.
        bag.ReplaceDragging(new Vector2(x, y));
        world.Frame();
        var seen = world.CameraEntity.camera.comp.WorldToViewport(bag.position.value.Flat());
        Assert.True(seen is { X: > 0f and < 1f, Y: > 0f and < 1f }, $"It lies at {seen}.");
    }

    /// <summary>
    /// A coin over the shoulder of a burrow, a mole in the window's light of one, and one that walks past an orb; a chest that
    /// found its place where a bag lies.
    /// </summary>
    [Theory]
    [InlineData("burrow", "coin", -1.45f, 2.47f, .2f, .5f, true)]
    [InlineData("burrow", "coin", .3f, 2.07f, 0f, .4f, false)]
    [InlineData("burrow", "minion_1", .51f, -.13f, 0f, .4f, true)]
    [InlineData("orb_ground_3", "minion_1", 0f, .2f, 0f, .4f, true)]
    [InlineData("chest_gilded", "gold_bag", 0f, 0f, 0f, .5f, false)]
    [InlineData("chest_gilded", "gold_bag", 0f, 0f, .5f, 0f, true)]
    public void TheTapGoesToWhatIsDrawnInFront(string large, string small, float x, float y, float fingerX, float fingerY, bool isSmall)
    {
        // ToList copies the group first, so marking its members cannot disturb the walk. The frame
        // after it clears them away, and no other thing can catch the press.
        world.Context.GetGroup(GameMatcher.CampObject).ToList().ForEach(static thing => thing.isDestroyed = true);
        world.Frame();
        var (back, other) = (world.Add(large, 1, 0), world.Add(small, 0, 3));
        var place = back.position.value.Flat() + new Vector2(x, y);
        // Added on a free cell and moved afterwards, because the two have to overlap.
        other.ReplacePosition(new Vector3(place, 0f));
        world.Play(.6f);
        world.Stage.Pointers.Press(Thumb, world.CameraEntity.camera.comp.WorldToScreen(place + new Vector2(fingerX, fingerY)));
        world.Frame();
        // The press alone selects, so no lift is needed.
        Assert.Same(isSmall ? other : back, world.Context.selectedCampObjectEntity);
    }

    [Fact]
    public void ADoubleTapCountsOnce()
    {
        // Three taps in .3 seconds hold two pairs. The third must not pair with the second again,
        // so one double tap is noted.
        for (var i = 0; i < 3; i++)
        {
            world.Stage.Pointers.Press(Thumb, world.PointOf(tree));
            world.Play(.05f);
            world.Stage.Pointers.Lift(Thumb, world.PointOf(tree));
            world.Play(.05f);
        }

        Assert.Single(Recorder.Seen, "double-tapped");
    }

    [Fact]
    public void NestedLocksHoldUntilTheLastIsLifted()
    {
        var input = world.Contexts.input;
        input.DisableTapping();
        input.DisableTapping();
        Tap(tree);
        // Two locks and one release: tapping must stay off.
        input.EnableTapping();
        Tap(tree);
        Assert.DoesNotContain("tapped", Recorder.Seen);

        input.EnableTapping();
        // One release more than there were locks, which must not get in the way of the next tap.
        input.EnableTapping();
        Tap(tree);
        Assert.Contains("tapped", Recorder.Seen);

        // This switch blocks taps by itself, although the counted locks are all lifted.
        input.isInputDisabled = true;
        Recorder.Seen.Clear();
        Tap(tree);
        Assert.DoesNotContain("tapped", Recorder.Seen);
    }

    [Fact]
    public void WhatBeginsOnTheInterfaceDoesNotReachTheWorld()
    {
        // Treats every point as interface. Not even the press may be noted, so the list stays
        // empty.
        world.Stage.Pointers.IsOverUi = static _ => true;
        Drag(tree);
        Tap(tree);

        Assert.Empty(Recorder.Seen);
        Assert.False(tree.hasSelectedCampObject);
    }

    [Fact]
    public void SelectionFollowsThePresses()
    {
        var other = world.Add("tree_2", 3, 3);
        Tap(tree);
        // The selection stays after the finger is lifted, and isUp tells that this has happened.
        Assert.True(tree.selectedCampObject.isUp);
        Tap(other);
        Assert.True(other.hasSelectedCampObject);
        Assert.False(tree.hasSelectedCampObject);

        // The corner holds no object. The press clears the selection before any lift.
        world.Stage.Pointers.Press(Thumb, new Vector2(5f, 5f));
        world.Frame();
        Assert.False(world.Context.hasSelectedCampObject);
    }

    [Fact]
    public void AFailingSystemFailsOncePerPressAndLosesNoLaterTouch()
    {
        Recorder.Fails = true;
        world.Stage.Pointers.Press(Thumb, world.PointOf(tree));
        world.Frame();
        Recorder.Fails = false;
        // The finger stays down for several frames. The press must not be handed out again in
        // them, or the error would repeat.
        world.Play(.1f);
        world.Stage.Pointers.Lift(Thumb, world.PointOf(tree));
        world.Play(.1f);

        Assert.Single(world.Errors, static error => error.Contains("failed"));
        // The Recorder notes the press before it throws, so one entry means one delivery.
        Assert.Single(Recorder.Seen, "down");
        // The lift still has to remove the finger after the failure, so that the next tap starts
        // afresh.
        Assert.Empty(world.Contexts.input.GetGroup(InputMatcher.Finger));
        Tap(tree);
        Assert.Equal(2, Recorder.Seen.Count(static seen => seen == "down"));
    }

    [Fact]
    public void ASystemThatHasEndedHearsNoTouch()
    {
        var ended = new Recorder(world.Contexts);
        ended.Initialize();
        ended.TearDown();
        world.Stage.Pointers.Press(Thumb, world.PointOf(tree));
        world.Frame();
        // The world's own Recorder writes to the same list and has noted the press. After
        // clearing, entries could come only from the ended one.
        Recorder.Seen.Clear();
        ended.Execute();
        Assert.Empty(Recorder.Seen);
    }

    [Fact]
    public void ALostFingerDoesNotKeepOutTheNext()
    {
        world.Stage.Pointers.Press(Thumb, world.PointOf(tree));
        world.Frame();
        // The finger vanishes without a lift, and the next press uses the same id.
        world.Stage.LoseFocus();
        world.Frame();
        Tap(tree);
        Assert.Contains("tapped", Recorder.Seen);

        Recorder.Seen.Clear();
        world.Stage.Pointers.Press(Thumb, world.PointOf(tree));
        world.Frame();
        world.Input.Enabled = false;
        // The lift happens while input is switched off, so it goes unheard. The tap after that
        // must work all the same.
        world.Stage.Pointers.Lift(Thumb, world.PointOf(tree));
        world.Play(1f);
        world.Input.Enabled = true;
        Tap(tree);
        Assert.Contains("tapped", Recorder.Seen);
    }

    /// <summary>Another finger bought something, and the camera shows it.</summary>
    [Fact]
    public void WhenInputIsForbiddenTheHeldObjectIsPutDown()
    {
        var start = world.PointOf(tree);
        world.Stage.Pointers.Press(Thumb, start);
        world.Frame();
        world.Stage.Pointers.Move(Thumb, start + far);
        world.Frame();
        Assert.True(tree.isPickUp);

        world.Contexts.input.isInputDisabled = true;
        // Lift and lock fall into the same frame. The tree must be put down nevertheless, or it
        // would stay picked up with no finger left to release it.
        world.Stage.Pointers.Lift(Thumb, start + far);
        world.Frame();
        Assert.Contains("put down", Recorder.Seen);
        world.Contexts.input.isInputDisabled = false;
        // A second object shows that nothing of the first drag is left over.
        Drag(world.Add("tree_2", 3, 3));
        Assert.False(world.Context.isPickUp);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void ASecondFingerOnlyPinches()
    {
        var pointers = world.Stage.Pointers;
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -50f, -50f, 50f, 50f);
        pointers.Press(Thumb, new Vector2(100f, 100f));
        pointers.Press(Other, new Vector2(300f, 100f));
        world.Frame();
        // The fingers come 20 pixels closer, from 200 to 180, which raises the zoom to 1.1 and
        // shows more of the world.
        pointers.Move(Other, new Vector2(280f, 100f));
        world.Frame();
        Assert.Equal(1.1f, world.CameraEntity.orthographic.zoom, 1e-4f);
        // The second finger zooms without causing a press of its own.
        Assert.Single(Recorder.Seen, "down");

        // Far more than the range allows, so the zoom has to stop at the limit.
        pointers.Scroll(new Vector2(200f, 200f), 20f);
        world.Frame();
        Assert.Equal(Constants.Camera.MAX_ZOOM_IN, world.CameraEntity.orthographic.zoom);
    }

    public void Dispose()
    {
        // Static, so it would reach the next test if an assertion failed before the test reset it.
        Recorder.Fails = false;
        world.Dispose();
    }

    private void Tap(GameEntity entity)
    {
        world.Stage.Pointers.Press(Thumb, world.PointOf(entity));
        world.Frame();
        world.Stage.Pointers.Lift(Thumb, world.PointOf(entity));
        // Half a second of rest keeps two taps in a row well apart from the quick ones of a double
        // tap.
        world.Play(.5f);
    }

    private void Drag(GameEntity entity)
    {
        world.Stage.Pointers.Press(Thumb, world.PointOf(entity));
        world.Frame();
        // Moves exactly to the threshold, so the gesture counts as a drag and not as a tap.
        world.Stage.Pointers.Move(Thumb, world.PointOf(entity) + far);
        world.Frame();
        world.Stage.Pointers.Lift(Thumb, world.PointOf(entity) + far);
        world.Play(.5f);
    }

    /// <summary>Writes down what the systems of one frame see.</summary>
    private sealed class Recorder(Contexts contexts) : InputSystem<GameEntity>(contexts)
    {
        /// <summary>
        /// Static because the world creates its Recorder itself and the tests hold no reference to
        /// it.
        /// </summary>
        public static List<string> Seen { get; } = [];

        public static bool Fails { get; set; }

        /// <summary>
        /// Lets the system run in each frame, also without a finger.
        /// </summary>
        protected override bool Filter => true;

        protected override void OnDown(InputEntity entity)
        {
            Seen.Add("down");
            if (Fails)
            {
                throw new InvalidOperationException("A press that nobody can bear");
            }
        }

        /// <summary>
        /// Looks through the camp objects once per frame, while the flags of that frame are still
        /// set. An object with several flags gives an entry for each.
        /// </summary>
        protected override void AfterExecute()
        {
            foreach (var entity in gameContext.GetGroup(GameMatcher.CampObject))
            {
                if (entity.isTapped)
                {
                    Seen.Add("tapped");
                }

                if (entity.isDoubleTapped)
                {
                    Seen.Add("double-tapped");
                }

                if (entity.isPutDown)
                {
                    Seen.Add("put down");
                }
            }
        }
    }
}
