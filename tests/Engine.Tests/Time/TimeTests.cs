/*
 * Checks routines, tweens, easing curves and clips by running a stage for a counted number of
 * frames. xUnit builds a new instance for each test, so every test starts with a fresh stage at
 * frame 0. Run advances it by sixtieths of a second, which lets times be read as frames: half a
 * second is 30.
 */
using System.Collections;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Engine.Tests.Time;

public class TimeTests
{
    private readonly Stage stage = new();

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            stage.Step(1f / 60f);
            // Waits for the end of the frame resume here, not in Step.
            stage.EndFrame();
        }
    }

    [Fact]
    public void WaitsResumeWhenTheirOwnTimeHasPassed()
    {
        var log = new List<string>();
        stage.Clock.TimeScale = .5f;
        stage.Routines.Start(Steps("zero", Wait.Seconds(0)));
        stage.Routines.Start(Steps("scaled", Wait.Seconds(.5f)));
        stage.Routines.Start(Steps("real", Wait.RealSeconds(.5f)));
        stage.Routines.Start(Steps("end", Wait.EndOfFrame));
        stage.Routines.Start(Steps("nested", Steps("inner", Wait.RealSeconds(.25f))));

        // Start runs each routine up to its first wait at once, and a nested one starts as soon as
        // it is yielded.
        Assert.Equal(["zero 0", "scaled 0", "real 0", "end 0", "nested 0", "inner 0"], log);
        log.Clear();
        Run(61);
        // At half speed .5 scaled seconds take 60 frames, while .5 real seconds take 30. The outer
        // routine goes on in the same frame 15 in which its inner one ends. A wait of zero still
        // costs one frame.
        Assert.Equal(["zero 1", "end 1", "inner 15", "nested 15", "real 30", "scaled 60"], log);

        IEnumerator Steps(string name, object wait)
        {
            log.Add($"{name} {stage.Clock.Frame}");
            yield return wait;
            log.Add($"{name} {stage.Clock.Frame}");
        }
    }

    [Fact]
    public void StoppingRunsTheCleanUpOfEveryNestedRoutineAndNothingMore()
    {
        var log = new List<string>();
        var owner = stage.Add("owner");
        var child = new SceneNode("child") { Parent = owner };
        var outer = stage.Routines.Start(Outer(), child);
        Run(2);
        // Switching off the parent stops the child's routine, and switching it on again does not
        // revive it. Clean-up runs from the inside out.
        owner.Active = false;
        owner.Active = true;
        Run(2);

        Assert.False(outer.IsRunning);
        Assert.Equal(["inner cleaned", "outer cleaned"], log);
        owner.Active = false;
        // With an inactive owner the routine is over from the start, and its clean-up blocks add
        // no lines.
        Assert.False(stage.Routines.Start(Outer(), child).IsRunning);
        Assert.Equal(2, log.Count);

        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
                log.Add("never");
            }
            finally
            {
                log.Add("outer cleaned");
            }
        }

        IEnumerator Inner()
        {
            try
            {
                yield return Wait.Seconds(100);
            }
            finally
            {
                log.Add("inner cleaned");
            }
        }
    }

    [Fact]
    public void ARoutineMayStopItself()
    {
        Routine? self = null;
        var steps = 0;
        self = stage.Routines.Start(Steps());
        Run(5);
        Assert.Equal(2, steps);
        Assert.False(self.IsRunning);

        IEnumerator Steps()
        {
            while (true)
            {
                steps++;
                // During Start self is still null, so the first pass goes on; the second pass, in
                // frame 1, stops the routine, which leaves steps at 2.
                self?.Stop();
                yield return null;
            }
        }
    }

    [Fact]
    public void ATweenSetsItsStartAtOnceItsEndExactlyAndCompletesOnce()
    {
        var value = -1f;
        var completed = 0;
        stage.Tweens.Value(null, 2, 5, .5f, v => value = v).Delay(.5f).OnComplete(() => completed++);
        Assert.Equal(2, value);
        Run(30);
        // The delay of 30 frames has just passed. 15 more frames are half the duration, giving
        // 3.5, and another 15 reach the end.
        Assert.Equal(2, value, 3);
        Run(15);
        Assert.Equal(3.5f, value, 2);
        Run(15);
        Assert.Equal(5, value);
        // Frames after the end must not complete the tween again.
        Run(10);
        Assert.Equal(1, completed);
    }

    [Theory]
    [InlineData(false, 0.5f, 0)]
    [InlineData(true, 1f, 1)]
    public void CancellingKeepsTheValueOrJumpsToTheEnd(bool complete, float expected, int completions)
    {
        var key = new object();
        var value = 0f;
        var completed = 0;
        stage.Tweens.Value(key, 0, 1, 1, v => value = v).OnComplete(() => completed++);
        // Has another key and is due only after 120 frames, so the 100 would show up if cancelling
        // by key completed it too.
        stage.Tweens.Call(2, () => completed += 100, new object());
        Run(30);
        stage.Tweens.CancelAll(key, complete);
        Run(30);
        Assert.Equal(expected, value, 3);
        Assert.Equal(completions, completed);
    }

    [Fact]
    public void RealTimeTweensRunWhileTheGameStandsStill()
    {
        var (game, real) = (0f, 0f);
        stage.Clock.TimeScale = 0;
        stage.Tweens.Value(null, 0, 1, .5f, v => game = v);
        stage.Tweens.Value(null, 0, 1, .5f, v => real = v).InRealTime();
        Run(31);
        // Half a second is 30 real frames, with one to spare; the scaled tween never leaves its
        // start.
        Assert.Equal((0f, 1f), (game, real));
    }

    [Fact]
    public void EveryCurveLeadsFromZeroToOneWithoutAJump()
    {
        foreach (var function in Enum.GetValues<Easing.Functions>())
        {
            var previous = Easing.Interpolate(0, function);
            Assert.Equal(0, previous);
            for (var i = 1; i <= 1000; i++)
            {
                var value = Easing.Interpolate(i / 1000f, function);
                // Steps of a thousandth may change the value by less than .06, which allows steep
                // curves but catches pieces that do not meet.
                Assert.True(Math.Abs(value - previous) < .06f, $"{function} jumps from {previous} to {value} at {i / 1000f}");
                previous = value;
            }

            Assert.Equal(1, previous);
            // NaN, which 0f / 0f gives, counts as the end of the curve.
            Assert.Equal(1, Easing.Interpolate(float.NaN, function));
        }

        Assert.Equal(.25f, Easing.Interpolate(.5f, Easing.Functions.QuadraticEaseIn), 5);
        Assert.Equal(.875f, Easing.Interpolate(.5f, Easing.Functions.CubicEaseOut), 5);
        // Curves may leave the range from 0 to 1 on the way; only their ends are fixed.
        Assert.True(Easing.Interpolate(.2f, Easing.Functions.BackEaseIn) < 0);
        Assert.True(Easing.Interpolate(.2f, Easing.Functions.ElasticEaseOut) > 1);
    }

    [Fact]
    public void ClipsPlayInTurnAndALoopGivesWayToTheQueue()
    {
        var node = stage.Add("node");
        var arm = new SceneNode("arm") { Parent = node };
        var player = node.Add(new ClipPlayer(
            new Clip("in", .5f, false, new ClipTrack("arm", ClipProperty.X, new ClipKey(0, 0, Easing.Functions.Linear), new ClipKey(.5f, 10))),
            new Clip("idle", 1f, true, new ClipTrack("arm", ClipProperty.Rotation, new ClipKey(0, 0), new ClipKey(1, 90)))));

        player.Play("in");
        player.Queue("idle");
        Run(15);
        // 15 frames are .25 seconds, half of the linear clip from 0 to 10.
        Assert.Equal(5, arm.Position.X, 2);
        Run(100);
        // The looping clip moves only the rotation, so X keeps the last value of the clip before
        // it.
        Assert.Equal(10, arm.Position.X);
        Assert.InRange(arm.Rotation, 1, 89);
        player.Queue("in");
        Run(65);
        // The loop finishes its round before it gives way, so the rotation rests on its last key
        // while "in" moves the arm again.
        Assert.Equal(90, arm.Rotation);
        Assert.InRange(arm.Position.X, .1f, 9.9f);
        Run(60);
        Assert.False(player.IsPlaying);
    }
}
