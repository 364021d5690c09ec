/*
 * Checks what moves and zooms the camera: screen size, bounds, wheel, fingers, mouse, keys, focus,
 * the stored view and held objects. Input goes in through the stage's pointers, keyboard and
 * display, or straight into components of the camera entity, and takes effect when the world runs
 * a frame. Place is then compared with the expected position. The world is built with a
 * FocusSystem, which the focus test needs to steer the camera and to give it back.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Input;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Time;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

public sealed class CameraTests : IDisposable
{
    private readonly ViewWorld world = new(static contexts => new FocusSystem(contexts));

    private Vector2 Place => world.CameraEntity.camera.comp.Position;

    /// <summary>
    /// The reference is 1125 / 2436 = .4618. A screen of 1080 / 2400 = .45 is narrower, so the size
    /// grows by .4618 / .45 = 1.0263 and the visible width stays the same. Wider screens keep a
    /// factor of 1.
    /// </summary>
    [Theory]
    [InlineData(1080, 2400, 1.0263f)]
    [InlineData(1536, 2048, 1f)]
    [InlineData(1125, 2436, 1f)]
    public void NarrowScreensKeepTheWidth(int width, int height, float factor)
    {
        world.Stage.Display.Resize(width, height);
        world.CameraEntity.SetZoom(1.5f);
        world.Frame();

        Assert.Equal(Constants.Camera.CAMERA_DEFAULT_SIZE * 1.5f * factor, world.CameraEntity.camera.comp.Size, 1e-3f);
    }

    /// <summary>
    /// Going 2 beyond a limit of 10 yields only about .4, alike on both sides, with direction
    /// naming the side. With a limit of 0 nothing is let through.
    /// </summary>
    [Theory]
    [InlineData(12f, 10f, 1f, 10.3959f)]
    [InlineData(-12f, -10f, -1f, -10.3959f)]
    [InlineData(5f, 0f, 1f, 0f)]
    public void TheBoundsGiveLessAndLess(float value, float limit, float direction, float expected) =>
        Assert.Equal(expected, CameraBoundsSystem.RubberBand(value, limit, direction, .5f), 1e-3f);

    [Fact]
    public void TheViewStaysWithinTheBounds()
    {
        var half = world.CameraEntity.camera.comp.HalfExtent;
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -1f, -40f, 1f, 40f);
        Request(30f, 100f, isFlex: false);
        // The bounds are 2 wide, less than the view, so X is centred on 0 whatever was asked. Y
        // stops where the view's upper edge touches 40.
        Assert.Equal(new Vector2(0f, 40f - half.Y), Place);

        Request(0f, 100f, isFlex: true);
        // A flexible request may overshoot the edge, but by no more than 20 although it asks for
        // far more.
        Assert.InRange(Place.Y, 40f - half.Y, 60f - half.Y);

        Request(0f, 12f, isFlex: true);
        // Inside the bounds the flexible way must not bend the position.
        Assert.Equal(12f, Place.Y);
    }

    [Fact]
    public void ZoomingOutAtTheEdgeShowsNothingBeyondIt()
    {
        var camera = world.CameraEntity;
        camera.ReplaceCameraBounds(0f, 0f, -60f, -60f, 60f, 60f);
        camera.SetZoom(1f);
        world.Frame();
        Request(100f, 100f, isFlex: false);
        // Twice the zoom doubles the half extent, so a view resting at the edge has to move
        // inwards. Two frames are allowed for size and position to settle.
        camera.SetZoom(2f);
        world.Frame();
        world.Frame();
        Assert.Equal(new Vector2(60f) - camera.camera.comp.HalfExtent, Place);
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(2f)]
    public void AViewThatIsTurnedToTheEdgeComesToRestThere(float zoom)
    {
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -60f, -60f, 60f, 60f);
        // The centre can never reach the corner (60, 60), as half the view would lie outside. The
        // move has to end at 60 minus the half extent.
        world.CameraEntity.ReplaceCameraTarget(new Vector2(60f, 60f), zoom, .5f, Easing.Functions.QuadraticEaseOut);
        var farthest = 0f;
        // Forty frames of 1/60 second make .67 seconds, longer than the move of .5.
        for (var i = 0; i < 40; i++)
        {
            world.Frame();
            farthest = MathF.Max(farthest, Place.Y);
        }

        Assert.Equal(60f - world.CameraEntity.camera.comp.HalfExtent.Y, Place.Y, .01f);
        // The end alone would not show a view that ran past the edge and came back, so the
        // farthest point counts too.
        Assert.Equal(Place.Y, farthest, .1f);
    }

    [Fact]
    public void TheWheelKeepsWhatLiesUnderThePointer()
    {
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -500f, -500f, 500f, 500f);
        var (camera, pointer) = (world.CameraEntity.camera.comp, new Vector2(300f, 1700f));
        // The world point is taken before the first turn and compared after the fourth, so small
        // errors of each turn would add up here.
        var place = camera.ScreenToWorld(pointer);
        for (var i = 0; i < 4; i++)
        {
            world.Stage.Pointers.Scroll(pointer, -1f);
            world.Frame();
        }

        Assert.True(world.CameraEntity.orthographic.zoom > 1.3f);
        Assert.Equal(0f, Vector2.Distance(place, camera.ScreenToWorld(pointer)), 1e-3f);
    }

    [Fact]
    public void TheGrabbedPointStaysUnderTheFingerAndTheViewGlidesOut()
    {
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -500f, -500f, 500f, 500f);
        var (camera, pointers, start) = (world.CameraEntity.camera.comp, world.Stage.Pointers, new Vector2(500f, 900f));
        var grabbed = camera.ScreenToWorld(start);
        pointers.Press(1, start);
        world.Frame();
        for (var i = 1; i <= 10; i++)
        {
            pointers.Move(1, start + new Vector2(20f * i, 0f));
            world.Frame();
            // Checked in every frame, since a view that lags behind the finger could still end at
            // the right place.
            Assert.Equal(grabbed.X, camera.ScreenToWorld(start + new Vector2(20f * i, 0f)).X, 1e-3f);
        }

        var before = Place.X;
        pointers.Lift(1, start + new Vector2(200f, 0f));
        world.Play(2f);
        // The finger went right, so the view goes on to the left after the lift. It must travel at
        // least .5 and at most 3 units and then stand still.
        Assert.InRange(before - Place.X, .5f, 3f);
        var rest = Place.X;
        world.Frame();
        Assert.Equal(rest, Place.X, 1e-3f);
    }

    /// <summary>Also when a lesson keeps the thing on the ground.</summary>
    [Fact]
    public void AFingerOnAThingNeverMovesTheView()
    {
        world.AddBoard(4, 4);
        var point = world.PointOf(world.Add("tree_1", 1, 1));
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -60f, -60f, 60f, 60f);
        // With dragging forbidden the tree is not carried, and the movement must not fall through
        // to the view instead.
        world.Contexts.input.DisableDragging();
        var before = Place;
        world.Stage.Pointers.Press(1, point);
        world.Frame();
        world.Stage.Pointers.Move(1, point + new Vector2(200f, 0f));
        Frames(2);
        world.Stage.Pointers.Lift(1, point + new Vector2(200f, 0f));
        Frames(2);
        Assert.Equal(before, Place);
    }

    [Fact]
    public void TheMousesOtherButtonsPullTheViewOverThingsAndNotBeyondItsBounds()
    {
        world.AddBoard(4, 4);
        var point = world.PointOf(world.Add("tree_1", 1, 1));
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -60f, -60f, 60f, 60f);
        var (camera, way) = (world.CameraEntity.camera.comp, new Vector2(30f, 50f));
        var grabbed = camera.ScreenToWorld(point);
        // Two pulls before one frame must add up: twice (15, 25) is (30, 50), the whole way by
        // which the grabbed point moves on the screen.
        world.Stage.Pointers.Pull(way / 2f);
        world.Stage.Pointers.Pull(way / 2f);
        world.Frame();
        Assert.True(Vector2.Distance(grabbed, camera.ScreenToWorld(point + way)) < 1e-3f);

        for (var i = 0; i < 100; i++)
        {
            world.Stage.Pointers.Pull(new Vector2(-500f, 0f));
            world.Frame();
        }

        var edge = Place;
        // The pulls to the left add up to 50000 pixels, far more than the bounds allow. The excess
        // must not be kept, or this short pull back would have no visible effect.
        world.Stage.Pointers.Pull(way);
        world.Frame();
        Assert.True(Place.X < edge.X);
    }

    [Fact]
    public void ArrowKeysMoveTheViewWhileNothingElseDoes()
    {
        world.CameraEntity.ReplaceCameraBounds(0f, 0f, -500f, -500f, 500f, 500f);
        var keyboard = world.Stage.Keyboard;
        keyboard.Hold(Key.Right, isDown: true);
        keyboard.Hold(Key.Up, isDown: true);
        world.Play(.5f);
        Assert.True(Place is { X: > 3f, Y: > 3f }, $"{Place}");

        // Losing the focus has to release the keys, which are never let go here. The second that
        // follows leaves time for the view to slow down.
        world.Stage.LoseFocus();
        world.Play(1f);
        var rest = Place;
        world.Frame();
        Assert.Equal(rest, Place);

        keyboard.Hold(Key.Left, isDown: true);
        // Left is held, but the disabled input must keep it from moving the view.
        world.Contexts.input.isInputDisabled = true;
        world.Play(.5f);
        Assert.Equal(rest, Place);
    }

    [Fact]
    public void AFocusComesBackToWhereThePlayerWasAlsoWithAnotherOnTheWay()
    {
        Request(3f, 4f, isFlex: false);
        world.CameraEntity.SetZoom(1.4f);
        world.Context.SetFocus(new Vector3(20f, 20f, 0f), .5f, .5f);
        // Stops within the first focus, so that the second one replaces it on the way.
        world.Play(.3f);
        Assert.True(world.Contexts.input.isInputDisabled);

        world.Context.ReplaceFocus(new Vector3(-20f, 0f, 0f), .5f, .5f);
        world.Frame();
        // One frame of 3 seconds must end exactly on the focus, neither beyond it nor already on
        // the way back.
        world.Frame(3f);
        Assert.Equal((new Vector2(-20f, 0f), .5f), (Place, world.CameraEntity.orthographic.zoom));

        world.Play(1.2f);
        // The view returns to where it was before the first focus, not to where the second one
        // interrupted it. Input and camera lock are released with it.
        Assert.Equal((new Vector2(3f, 4f), 1.4f), (Place, world.CameraEntity.orthographic.zoom));
        Assert.False(world.Contexts.input.isInputDisabled);
        Assert.False(world.CameraEntity.hasCameraLocked);
    }

    /// <summary>
    /// Text that cannot be read, or a position that is not a number, gives the start position (1,
    /// 2) and zoom 1.75 as a whole. A readable zoom out of range is only cut, here from 90 to 3.
    /// </summary>
    [Theory]
    [InlineData("", 1f, 2f, 1.75f)]
    [InlineData("{\"cameraPosition\":{\"x\":3.5,\"y\":12},\"zoom\":1.4}", 3.5f, 12f, 1.4f)]
    [InlineData("{\"cameraPosition\":{\"x\":3,\"y\":4},\"zoom\":90}", 3f, 4f, 3f)]
    [InlineData("{\"cameraPosition\":{\"x\":\"NaN\",\"y\":4},\"zoom\":1}", 1f, 2f, 1.75f)]
    [InlineData("no json", 1f, 2f, 1.75f)]
    [InlineData("null", 1f, 2f, 1.75f)]
    public void TheCampIsSeenAsItWasLeft(string stored, float x, float y, float zoom)
    {
        var settings = new StoredSettings();
        settings.SetText("camera", stored);
        var scene = world.Stage.Add("Camp");
        scene.Add(new CampCamera(new Box(new Vector2(-30f), new Vector2(30f)), new Vector2(1f, 2f), settings));
        world.Frame();
        Assert.Equal((new Vector2(x, y), zoom), (Place, world.CameraEntity.orthographic.zoom));

        world.CameraEntity.ReplaceCameraTarget(new Vector2(9f, 8f), 1f, .1f, Easing.Functions.Linear);
        world.Play(.2f);
        // The view is written to the settings when the scene is destroyed, so the text is read
        // after that.
        scene.Destroy();
        Assert.Equal("{\"cameraPosition\":{\"x\":9,\"y\":8},\"zoom\":1}", settings.GetText("camera"));
    }

    /// <summary>Panels lie over the upper fifth of the window, buttons over the lower tenth.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(3f)]
    public void TheFarthestLandComesOutFromUnderThePanels(float zoom)
    {
        world.Stage.Display.Resize(600, 1200);
        world.Stage.Add("Camp").Add(new CampCamera(new Box(new Vector2(-40f), new Vector2(40f)), Vector2.Zero, new StoredSettings()));
        world.CameraEntity.SetZoom(zoom);
        Frames(4);
        Request(0f, 100f, isFlex: false);
        // Viewport Y grows upwards, so the land's upper edge has to come below .8. The view must
        // therefore pass the end of the land by more than a fifth of its own height, at either
        // zoom.
        Assert.True(world.CameraEntity.camera.comp.WorldToViewport(new Vector2(0f, 40f)).Y < .8f);
        Request(0f, -100f, isFlex: false);
        Assert.True(world.CameraEntity.camera.comp.WorldToViewport(new Vector2(0f, -40f)).Y > .09f);
    }

    /// <summary>Also while somebody pulls at its edge, with a new size in every frame.</summary>
    [Fact]
    public void AWindowThatHasItsOldSizeAgainShowsTheSamePlace()
    {
        var scene = world.Stage.Add("Camp");
        scene.Add(new CampCamera(new Box(new Vector2(-20f), new Vector2(20f)), Vector2.Zero, new StoredSettings()));
        world.Stage.Display.Resize(600, 1200);
        Frames(4);
        Request(6f, 5f, isFlex: false);
        // The fixed seed repeats the same sizes in every run.
        var (before, random) = (Place, new Random(1));
        for (var i = 0; i < 60; i++)
        {
            world.Stage.Display.Resize(random.Next(300, 3000), random.Next(480, 2000));
            // Runs 0 to 4 frames, so some sizes are replaced before a frame has seen them and
            // others have time to settle.
            Frames(i % 5);
        }

        world.Stage.Display.Resize(600, 1200);
        Frames(4);
        // Exact equality: the place has to be remembered, because positions corrected for other
        // sizes would drift.
        Assert.Equal(before, Place);

        // A place chosen later must take over from the remembered one, or the view would jump back
        // to (6, 5).
        Request(2f, 3f, isFlex: false);
        world.Stage.Display.Resize(1200, 600);
        Frames(4);
        world.Stage.Display.Resize(600, 1200);
        Frames(4);
        Assert.Equal(new Vector2(2f, 3f), Place);
    }

    [Fact]
    public void AHeldObjectAtTheEdgeMovesTheView()
    {
        world.AddBoard(4, 4);
        var tree = world.Add("tree_1", 1, 1);
        tree.isPickUp = true;
        tree.AddDragging(world.Stage.Display.Size / 2f);
        world.Frame();
        var before = Place;
        tree.ReplaceDragging(world.Stage.Display.Size * new Vector2(.98f, .8f));
        Frames(12);
        // The finger is at the edge for 12 frames, about .2 seconds, and the view still waits, so
        // that passing over the edge does not move it.
        Assert.Equal(before, Place);
        Frames(12);
        Assert.True(Place.X > before.X);
        // The finger is .02 of the window away from the right edge but .2 from the upper one, so X
        // has to move farther than Y.
        Assert.True(Place.Y > before.Y && Place.Y - before.Y < Place.X - before.X, "Towards the finger.");
    }

    public void Dispose() => world.Dispose();

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            world.Frame();
        }
    }

    private void Request(float x, float y, bool isFlex)
    {
        // Goes past the input and sets the position directly. With isFlex false the bounds are
        // hard, otherwise the view may overshoot them. The frame applies the request.
        world.CameraEntity.ReplaceCameraPosition(new Vector3(x, y, Constants.Camera.DEFAULT_POSITION.Z), isFlex);
        world.Frame();
    }
}
