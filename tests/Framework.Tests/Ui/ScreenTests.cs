/*
 * Follows single screens and the popup queue through the cases where order or timing matters.
 * TestScreens builds a UIManager from the given screens, and its Play lets time pass for
 * transitions and delays. The LoggingPopups of a test write to one shared log, so the order of
 * calls can be compared even between popups. The queue also listens to the tutorial, whose steps
 * SetTutorialStep announces.
 */
using Quorvel.Engine.Time;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Framework.Tests;

[Collection(GlobalState.Name)]
public sealed class ScreenTests
{
    private readonly List<string> log = [];

    [Fact]
    public void AnOpenScreenOnlyTakesItsNewProperties()
    {
        var screens = new TestScreens(new LoggingPopup("a", log));
        screens.Manager.ShowPopup("a");
        Assert.Equal(["a: properties", "a: before appear", "a: after appear"], log);

        // Cleared so that only the second call is seen: it passes properties but runs no
        // appearance.
        log.Clear();
        screens.Manager.ShowPopup("a");
        Assert.Equal(["a: properties"], log);
    }

    [Fact]
    public void AnOpenScreenDoesNotAppearAgainWhileTheWholeCanvasIsHidden()
    {
        var manager = new TestScreens(new LoggingPopup("a", log)).Manager;
        manager.ShowPopup("a");
        manager.DisableMainCanvas();
        log.Clear();
        manager.ShowPopup("a");
        Assert.Equal(["a: properties"], log);
    }

    [Fact]
    public void HidingWhileItAppearsFinishesTheAppearanceFirst()
    {
        var screens = new TestScreens(new LoggingPopup("a", log, new DelayTransition(.2f)));
        screens.Manager.ShowPopup("a");
        log.Clear();

        screens.Manager.HidePopup("a");
        // Both lines are there before any time has passed: HidePopup ends the running appearance
        // itself, so the popup always gets its "after appear" before it leaves.
        Assert.Equal(["a: after appear", "a: before disappear"], log);
        screens.Play(.3f);
        Assert.False(screens.Manager.IsActive("a"));
    }

    [Fact]
    public void ShowingWhileItDisappearsClosesItFirstAndLeavesTheOneBelowWithTheLastFocusCall()
    {
        var screens = new TestScreens(new LoggingPopup("below", log), new LoggingPopup("a", log, new DelayTransition(.2f)));
        screens.Manager.ShowPopup("below");
        screens.Manager.ShowPopup("a");
        screens.Play(.3f);
        screens.Manager.HidePopup("a");
        // Drops what the opening and the start of the closing wrote; the .2 second exit is still
        // running when the popup is shown again.
        log.Clear();
        screens.Manager.OnPopupClosed += id => log.Add($"{id}: closed");

        screens.Manager.ShowPopup("a");
        // The popup below loses its focus first. Only then is the old exit finished, which gives
        // the focus back to it, and the closing is reported before the new appearance begins.
        Assert.Equal(["below: lost focus", "a: properties", "a: after disappear", "below: focus", "a: closed", "a: before appear"], log);
        screens.Play(.3f);
        Assert.True(screens.Manager.IsActive("a"));
    }

    [Fact]
    public void AClipThatPlaysWhileTheCanvasIsOffStillOpensTheScreen()
    {
        // Grows from half to full width in .2 seconds.
        var clip = new Clip("grow", .2f, Loops: false, new ClipTrack("", ClipProperty.ScaleX, new ClipKey(0f, .5f), new ClipKey(.2f, 1f)));
        var popup = new LoggingPopup("a", log, new AnimationTransition(clip, clip));
        var screens = new TestScreens(popup);
        screens.Manager.ShowPopup("a");
        Assert.False(popup.IsInteractable);
        screens.Manager.DisableMainCanvas();
        // Only half the length of the clip, yet the popup must be ready and at full size: with the
        // canvas off the appearance does not wait for its clip.
        screens.Play(.1f);
        Assert.True(popup.IsInteractable);
        Assert.Equal(1f, popup.SceneObject.Scale.X);
    }

    [Fact]
    public void AScreenThatWasHiddenWithTheWholeCanvasStillCloses()
    {
        var closed = new List<string>();
        var screens = new TestScreens(new LoggingPopup("a", log, new DelayTransition(.2f)));
        screens.Manager.OnPopupClosed += closed.Add;
        screens.Manager.ShowPopup("a");
        screens.Manager.DisableMainCanvas();
        // Hidden twice on purpose: the calls are counted, so the first EnableMainCanvas below
        // leaves the canvas off and only the second shows it.
        screens.Manager.DisableMainCanvas();
        screens.Manager.HidePopup("a");
        screens.Play(.3f);
        // The exit ends and is reported although the canvas is off.
        Assert.Equal(["a"], closed);

        screens.Manager.EnableMainCanvas();
        Assert.False(screens.Manager.Node.Active);
        screens.Manager.EnableMainCanvas();
        Assert.True(screens.Manager.Node.Active);
        Assert.False(screens.Manager.IsActive("a"));
    }

    [Fact]
    public void APopupHiddenBelowComesBackThoughOthersWentFaster()
    {
        var screens = new TestScreens(
            new LoggingPopup("bottom", log),
            new LoggingPopup("middle", log) { hideOnLostFocus = true },
            new LoggingPopup("top", log, new DelayTransition(.2f)));
        foreach (var id in (string[])["bottom", "middle", "top"])
        {
            screens.Manager.ShowPopup(id);
        }

        screens.Manager.HidePopup("top");
        // "bottom" has no transition and is gone while "top" is still leaving. "middle" must wait
        // for "top" and must not be forgotten when the stack below it changes.
        screens.Manager.HidePopup("bottom");
        Assert.False(screens.Manager.IsActive("middle"));
        screens.Play(.3f);
        Assert.True(screens.Manager.IsActive("middle"));
    }

    [Fact]
    public void AClosedHandlerThatReopensTheSameScreenKeepsItsOwnCloseReport()
    {
        var closings = 0;
        var screens = new TestScreens(new LoggingPopup("a", log, new DelayTransition(.1f)));
        screens.Manager.OnPopupClosed += id =>
        {
            closings++;
            // Only the first report opens and closes the popup again, otherwise this would go on
            // forever. The second closing starts inside the report of the first and must still get
            // one of its own.
            if (closings == 1)
            {
                screens.Manager.ShowPopup(id);
                screens.Manager.HidePopup(id);
            }
        };
        screens.Manager.ShowPopup("a");
        screens.Manager.HidePopup("a");
        screens.Play(.5f);
        Assert.Equal(2, closings);
    }

    [Fact]
    public void UnknownIdsAndWrongPropertiesAreErrorsOnlyWhereTheScreenIsNamed()
    {
        var manager = new TestScreens(new Panel("panel"), new LoggingPopup("popup", log)).Manager;
        // ShowPopup and HidePanel accept only their own kind of screen, so a known ID of the other
        // kind counts as unknown. ShowScreen and HideScreen take both kinds and ignore an ID they
        // don't know, but properties of the wrong type still throw.
        Assert.Throws<KeyNotFoundException>(() => manager.ShowPopup("panel"));
        Assert.Throws<KeyNotFoundException>(() => manager.HidePanel("popup"));
        Assert.Throws<InvalidCastException>(() => manager.ShowScreen("popup", new PanelProperties()));
        manager.ShowScreen("nothing");
        manager.HideScreen("nothing");
        Assert.False(manager.IsActive("nothing"));
    }

    [Fact]
    public void QueuedPopupsOpenOneByOneAndWaitForTheTutorial()
    {
        var manager = new TestScreens(new LoggingPopup("a", log), new LoggingPopup("b", log), new LoggingPopup("c", log)).Manager;
        var queue = manager.PopupQueue;
        // Must come before the entries are added, as the queue would otherwise open "a" at once.
        SetTutorialStep("first");
        queue.Add(new PopupQueueEntry("a"));
        queue.Add(new PopupQueueEntry("b"));
        Assert.False(manager.IsActive("a"));

        SetTutorialStep("");
        Assert.True(manager.IsActive("a"));
        Assert.False(manager.IsActive("b"));

        // Any popup that closes makes room, even over a queued one that is still open.
        manager.ShowPopup("c");
        manager.HidePopup("c");
        Assert.True(manager.IsActive("a"));
        Assert.True(manager.IsActive("b"));
        // Nothing is waiting any more, but the entry opened last still counts until a popup
        // closes.
        Assert.False(queue.IsEmpty());
        manager.HidePopup("b");
        Assert.True(queue.IsEmpty());
    }

    /// <summary>The popup below closes by itself, as the offer of energy does when there is some: while the first news is read, or as it goes.</summary>
    [Theory]
    [InlineData(.3f)]
    [InlineData(.1f)]
    [InlineData(0f)]
    public void NewsOfOneKindIsReadOneAfterTheOther(float readingTime)
    {
        var screens = new TestScreens(new LoggingPopup("offer", log, new DelayTransition(.2f)), new LoggingPopup("news", log, new DelayTransition(.2f)));
        var manager = screens.Manager;
        manager.ShowPopup("offer");
        for (var i = 0; i < 3; i++)
        {
            manager.PopupQueue.Add(new PopupQueueEntry("news"));
        }

        // Longer than the .2 seconds the offer needs to appear, so it is fully open before it is
        // asked to go.
        screens.Play(.3f);
        manager.HidePopup("offer");
        // The offer takes .2 seconds to leave. After .3 it has gone before the first news is
        // closed; after .1 or 0 its exit is still running at that moment.
        screens.Play(readingTime);
        for (var read = 1; read <= 3; read++)
        {
            // Each showing writes one properties line, even on a popup that is already open. A
            // second entry spent on news still being read would therefore show up here as a count
            // that is too high.
            Assert.Equal(read, log.Count(line => line == "news: properties"));
            Assert.True(manager.IsActive("news"));
            manager.HidePopup("news");
            // Enough for one news to leave and the next to appear, at .2 seconds each.
            screens.Play(.5f);
        }

        Assert.True(manager.PopupQueue.IsEmpty());
    }

    [Fact]
    public void ADelayedPopupLetsThePlayerSeeWhatHappenedFirst()
    {
        var screens = new TestScreens(new LoggingPopup("a", log), new LoggingPopup("b", log));
        var queue = screens.Manager.PopupQueue;
        queue.Add(new PopupQueueEntry("a") { Delay = .5f });
        // Another popup that opens and closes during the delay must not bring "a" forward: at .4
        // seconds it is still waiting, at .6 it is open.
        screens.Manager.ShowPopup("b");
        screens.Manager.HidePopup("b");
        screens.Play(.4f);
        Assert.False(screens.Manager.IsActive("a") || queue.IsEmpty());
        screens.Play(.2f);
        Assert.True(screens.Manager.IsActive("a"));

        // A camp that is left takes its news with it.
        screens.Manager.HidePopup("a");
        queue.Add(new PopupQueueEntry("b") { Delay = .5f });
        queue.Clear();
        // Twice the delay, so an entry that had survived Clear would have opened by now.
        screens.Play(1f);
        Assert.False(screens.Manager.IsActive("b"));
    }

    /// <summary>A lesson holds it up until its own end.</summary>
    [Theory]
    [InlineData(false, .3f)]
    [InlineData(true, 1f)]
    public void NewsWaitsAMomentWhateverIsOpen(bool isHeldByLesson, float held)
    {
        var screens = new TestScreens(new LoggingPopup("news", log), new LoggingPopup("shop", log));
        SetTutorialStep(isHeldByLesson ? "step" : "");
        screens.Manager.ShowPopup("shop");
        screens.Manager.PopupQueue.Add(new PopupQueueEntry("news") { Delay = .5f });
        screens.Play(held);
        Assert.False(screens.Manager.IsActive("news"));
        SetTutorialStep("");
        // Long enough for a whole delay, so the news is open whether or not the waiting began
        // during the lesson.
        screens.Play(.7f);
        Assert.True(screens.Manager.IsActive("news"));
    }

    [Fact]
    public void NoNewsOpensWhileTheInterfaceIsHidden()
    {
        var manager = new TestScreens(new LoggingPopup("a", log)).Manager;
        manager.DisableMainCanvas();
        manager.PopupQueue.Add(new PopupQueueEntry("a"));
        Assert.Empty(log);
        // Showing the canvas is enough to start the queue; no time has to pass and no popup has to
        // close.
        manager.EnableMainCanvas();
        Assert.True(manager.IsActive("a"));
    }

    private static void SetTutorialStep(string id) =>
        TutorialStepChanged.Dispatch(id, null);
}
