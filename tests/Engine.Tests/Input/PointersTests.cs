/*
 * Feeds presses, moves and lifts into the pointers of a stage and writes down which events come
 * out. Input is only taken note of when it arrives; the events are raised as the stage steps, so
 * the number of steps between two inputs decides what is heard. The collection keeps these tests
 * apart from others that use the shared log, which one of them redirects.
 */
using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Tests.Input;

[Collection("Engine log")]
public class PointersTests
{
    private readonly Stage stage = new();
    private readonly List<string> heard = [];

    public PointersTests()
    {
        var pointers = stage.Pointers;
        pointers.Pressed += finger => heard.Add($"press {finger.Id}");
        pointers.Held += finger => heard.Add($"hold {finger.Id}");
        pointers.Lifted += finger => heard.Add($"lift {finger.Id}");
        pointers.Tapped += finger => heard.Add($"tap {finger.TapCount}");
    }

    [Fact]
    public void AQuickClickStillTouchesForAFrame()
    {
        Click(new Vector2(10f, 10f));
        stage.Step(1f / 60f);
        // Press and lift came before the same frame, but the lift waits for the next one, so that
        // code which looks once a frame sees the finger.
        Assert.Equal(["press 1"], heard);
        stage.Step(1f / 60f);
        Assert.Equal(["press 1", "lift 1", "tap 1"], heard);
    }

    /// <summary>
    /// At 60 frames a second, 5 frames are a twelfth of a second and 30 are half a second. Too far
    /// or too late, and the count starts again at 1.
    /// </summary>
    [Theory]
    [InlineData(0f, 5, "tap 1, tap 2")]
    [InlineData(100f, 5, "tap 1, tap 1")]
    [InlineData(0f, 30, "tap 1, tap 1")]
    public void TapsCountTogetherWhenNearInTimeAndPlace(float distance, int framesBetween, string expected)
    {
        Click(Vector2.Zero);
        Step(framesBetween);
        Click(new Vector2(distance, 0f));
        Step(3);
        Assert.Equal(expected, string.Join(", ", heard.Where(fact => fact.StartsWith("tap", StringComparison.Ordinal))));
    }

    [Fact]
    public void ADragIsNoTap()
    {
        stage.Pointers.Press(1, Vector2.Zero);
        Step(2);
        stage.Pointers.Move(1, new Vector2(50f, 0f));
        Step(1);
        // Lifted where it was pressed. It is no tap even so, since the way in between counts and
        // not only the two ends.
        stage.Pointers.Lift(1, Vector2.Zero);
        Step(1);
        Assert.Equal(["press 1", "hold 1", "hold 1", "lift 1"], heard);
    }

    [Fact]
    public void LostFocusLiftsEveryFinger()
    {
        stage.Pointers.Press(1, Vector2.Zero);
        stage.Pointers.Press(2, Vector2.One);
        Step(1);
        // Like a single lift, this is heard with the next step, in the order of the presses.
        stage.Pointers.LiftAll();
        Step(1);
        Assert.Empty(stage.Pointers.Fingers);
        Assert.Equal(["press 1", "press 2", "lift 1", "lift 2"], heard);
    }

    [Fact]
    public void AFailingListenerKeepsNoFingerDown()
    {
        using var errors = new EngineLogCapture();
        // Added after the listener of the constructor, which therefore still writes its line
        // before this one throws.
        stage.Pointers.Lifted += static _ => throw new InvalidOperationException();
        Click(Vector2.Zero);
        Step(2);
        Click(Vector2.Zero);
        Step(2);
        // A finger that stayed down would swallow the second press. The exceptions do not leave
        // Step but end up in the log, one for each click.
        Assert.Equal(2, heard.Count(fact => fact == "press 1"));
        Assert.Equal(2, errors.Lines.Count);
    }

    private void Click(Vector2 position)
    {
        stage.Pointers.Press(1, position);
        stage.Pointers.Lift(1, position);
    }

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            stage.Step(1f / 60f);
        }
    }
}
