/*
 * Plays presses, moves, lifts and the escape key on a small stage and checks which buttons hear of
 * them. Buttons made by AddButton write their name into a shared log when clicked, so the log
 * holds who heard and in what order. Points are given from the middle of the screen and turned
 * into display places by OnScreen. Pointer events go through Feed, which runs a frame on both
 * sides of the event, so a test can read the log right after the call.
 */
using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Engine.Tests.Ui;

[Collection("Engine log")]
public class PointerEventTests
{
    private readonly Stage stage = new();
    private readonly RectNode root = new("Root");
    private readonly List<string> log = [];

    public PointerEventTests()
    {
        stage.Display.Resize(1125, 2000);
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
    }

    [Fact]
    public void TheFrontButtonTakesTheClickAndLeavesAreNoObstacle()
    {
        AddButton("back", 0);
        AddButton("front", 0);
        // The veil is added last and covers both buttons, but it has a shape and no hit area, so
        // the click goes through it.
        root.AddRect("Veil", 300, 300).Add(new Shape(new PlainPart(Color.White)));
        Click(Vector2.Zero);
        Assert.Equal(["front"], log);
    }

    [Fact]
    public void GroupsClipsAndSwitchedOffControlsDecideWhoHears()
    {
        AddButton("back", 0);
        var front = AddButton("front", 0);
        var group = front.Node.Add<OpacityGroup>();
        // A group that is not interactable still stands in the way: its button stays silent and
        // the one behind hears nothing either.
        group.Interactable = false;
        Click(Vector2.Zero);
        Assert.Empty(log);

        // Once the group no longer blocks, the same click reaches the button behind it.
        group.BlocksPointers = false;
        Click(Vector2.Zero);
        Assert.Equal(["back"], log);

        // The window spans 275 to 325 and its button 250 to 350. A point at 340 is thus on the
        // button but outside the clip, and must not count as being over the UI.
        var window = root.AddRect("Window", 50, 50).At(Corner.Center, 300);
        window.Add(new ClipArea());
        AddButton("clipped", 0).Node.Parent = window;
        Assert.True(IsOverUi(new Vector2(300, 0)));
        Assert.False(IsOverUi(new Vector2(340, 0)));
    }

    [Fact]
    public void EscapePressesTheNewestWayOutThatAFingerCouldReach()
    {
        AddButton("old", -300).Node.Add<EscapeKey>();
        var hidden = AddButton("new", 300).Node;
        hidden.Add<EscapeKey>();
        PressEscape();
        // The cover lies on top of the newer button and has no escape key of its own, so the press
        // falls to the older one. Later the newer one is inactive, which has the same result.
        var cover = AddButton("cover", 300);
        PressEscape();
        cover.Node.Destroy();
        hidden.Active = false;
        PressEscape();
        Assert.Equal(["new", "old", "old"], log);

        void PressEscape()
        {
            stage.Keyboard.Press(Key.Escape);
            stage.Step(.02f);
        }
    }

    [Fact]
    public void AKeyThatIsHeldPressesOnce()
    {
        AddButton("menu", 0).Node.Add<EscapeKey>();
        stage.Keyboard.Press(Key.Escape);
        // Both presses arrive before the one step, and the repeat must not add a second click.
        stage.Keyboard.Press(new KeyPress(Key.Escape, IsRepeat: true));
        stage.Step(.02f);
        Assert.Equal(["menu"], log);
    }

    [Fact]
    public void ReleasingElsewhereOrLosingThePointerIsNoClick()
    {
        AddButton("a", 0);
        AddButton("b", 300);
        Press(Vector2.Zero);
        Lift(new Vector2(300, 0));
        Assert.Empty(log);

        Press(Vector2.Zero);
        // Lifting all pointers ends the press without a click, though the pointer was still over
        // the button.
        stage.Pointers.LiftAll();
        stage.Step(.02f);
        Assert.Empty(log);
    }

    [Fact]
    public void AButtonThatShrinksUnderTheFingerIsClickedAtItsEdgeToo()
    {
        var button = AddButton("a", 0);
        // The button reaches to 50 and, once scaled, to 45. Lifting at 49 is outside what is drawn
        // by then but within what was pressed, so it counts; lifting at 60 is outside both.
        Press(new Vector2(49, 0));
        button.Node.Scale = new Vector2(.9f);
        Lift(new Vector2(49, 0));
        Assert.Equal(["a"], log);

        Press(new Vector2(44, 0));
        Lift(new Vector2(60, 0));
        Assert.Single(log);
    }

    [Fact]
    public void AListTakesOverAPressThatDrags()
    {
        var list = AddList();
        // The row sits at the top of the content and spans 100 to 200, so the press at 150 lands
        // on it. The drag then belongs to the list and the lift is no click.
        AddButton("row", 0).Node.Parent = list.Content;
        ((RectNode)list.Content.Children[0]).At(Corner.Top);

        Press(new Vector2(0, 150));
        Move(new Vector2(0, 250));
        Assert.Equal(100, list.Offset, 1f);
        Lift(new Vector2(0, 250));
        Assert.Empty(log);

        // Five seconds in which the list runs on by itself after the lift, beyond the 100 it was
        // dragged.
        Run(300);
        Assert.InRange(list.Offset, 110, list.Range);
        list.Offset = 9999;
        // The range is content less window, 1000 - 400, and a larger offset is cut to it.
        Assert.Equal(600, list.Offset);
    }

    [Fact]
    public void AListStaysWhereAFingerHeldIt()
    {
        var list = AddList();
        Press(new Vector2(0, 50));
        Move(new Vector2(0, 150));
        // Half a second at rest before the lift uses up the speed of the drag, so the list does
        // not run on afterwards.
        Run(30);
        Lift(new Vector2(0, 150));
        Run(300);
        Assert.Equal(100, list.Offset, 1f);
    }

    [Fact]
    public void AHandlerThatFailsKeepsNoOneElseFromHearing()
    {
        using var errors = new EngineLogCapture();
        AddButton("fails", 0).Clicked += () => throw new InvalidOperationException("broken");
        AddButton("works", 300);
        Click(Vector2.Zero);
        Click(new Vector2(300, 0));
        // The name is logged before the exception because AddButton attached its handler first.
        // The failure costs one line in the engine log and leaves the next click working.
        Assert.Equal(["fails", "works"], log);
        Assert.Single(errors.Lines);
    }

    private ScrollArea AddList()
    {
        var window = root.AddRect("Window", 400, 400);
        window.Add(new HitArea());
        return window.Add(new ScrollArea(window.AddRect("Content", 400, 1000).At(Corner.Top)));
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            stage.Step(1 / 60f);
        }
    }

    private Button AddButton(string name, float x)
    {
        var node = root.AddRect(name, 100, 100).At(Corner.Center, x);
        node.Add(new HitArea());
        var button = node.Add<Button>();
        button.Clicked += () => log.Add(name);
        return button;
    }

    /// <summary>Points are seen from the middle of the screen.</summary>
    private Vector2 OnScreen(Vector2 point) => (stage.Display.Size / 2f) + point;

    private bool IsOverUi(Vector2 point)
    {
        stage.Step(.02f);
        return stage.Pointers.IsOverUi(OnScreen(point));
    }

    private void Click(Vector2 point)
    {
        Press(point);
        Lift(point);
    }

    private void Press(Vector2 point) => Feed(() => stage.Pointers.Press(1, OnScreen(point)));

    private void Move(Vector2 point) => Feed(() => stage.Pointers.Move(1, OnScreen(point)));

    private void Lift(Vector2 point) => Feed(() => stage.Pointers.Lift(1, OnScreen(point)));

    /// <summary>
    /// The frame before takes in what the test has just changed in the scene; the frame after deals
    /// with the event. Press, move and lift therefore fall into frames of their own.
    /// </summary>
    private void Feed(Action action)
    {
        stage.Step(.02f);
        action();
        stage.Step(.02f);
    }
}
