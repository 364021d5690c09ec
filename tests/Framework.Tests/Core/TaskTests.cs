/*
 * Checks scheduled tasks and the frame and pause callbacks of SceneAttachment against a stage that
 * the tests step by hand. Time passes only through Step, so no test waits for a real clock.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Tests.Core;

[Collection(GlobalState.Name)]
public sealed class TaskTests
{
    /// <summary>
    /// Field initializers run in textual order, so the new stage is current before the scheduler is
    /// constructed.
    /// </summary>
    private readonly Stage stage = Stage.Current = new Stage();
    private readonly TaskSchedulerService scheduler = new();

    [Fact]
    public void A_task_waits_in_game_time_and_a_real_time_task_does_not()
    {
        var calls = new List<string>();
        scheduler.ScheduleTask(1500, () => calls.Add("game time"));
        scheduler.ScheduleTaskRealtime(1500, () => calls.Add("real time"));
        var cancel = scheduler.ScheduleTaskRealtime(1500, () => calls.Add("cancelled"));
        cancel();

        // At scale 0 two seconds of steps bring only the real-time task past its 1500 ms; the
        // other needs the steps at scale 1.
        stage.Clock.TimeScale = 0;
        Step(seconds: 2);
        Assert.Equal(["real time"], calls);

        stage.Clock.TimeScale = 1;
        Step(seconds: 2);
        Assert.Equal(["real time", "game time"], calls);
    }

    [Fact]
    public void The_host_passes_on_frames_and_pauses_and_survives_a_new_stage()
    {
        var calls = new List<string>();
        Action onUpdate = () => calls.Add("frame");
        SceneAttachment.AddUpdateListener(onUpdate);
        // The same delegate added twice is still called once per frame.
        SceneAttachment.AddUpdateListener(onUpdate);
        SceneAttachment.AddPauseListener(isPaused => calls.Add("paused " + isPaused));

        stage.Step(0.1f);
        stage.SetPaused(true);
        stage.SetPaused(false);
        Assert.Equal(["frame", "paused True", "paused False"], calls);

        Stage.Current = new Stage();
        SceneAttachment.CallNextFrame(() => calls.Add("on the new stage"));
        Stage.Current.Step(0.1f);
        Assert.Equal("on the new stage", calls[^1]);
    }

    private void Step(float seconds)
    {
        // Float rounding may add a step, which is harmless because 2 seconds lies well past 1.5.
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            stage.Step(0.1f);
        }
    }
}
