using System.Collections;
using Quorvel.Engine.Time;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Core;

public sealed class TaskSchedulerService : AbstractService, ITaskSchedulerService
{
    public Action ScheduleTask(float delayMilliseconds, Action callback) => Schedule(Wait.Seconds(delayMilliseconds / 1000f), callback);

    public Action ScheduleTaskRealtime(float delayMilliseconds, Action callback) =>
        Schedule(Wait.RealSeconds(delayMilliseconds / 1000f), callback);

    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }

    private static Action Schedule(Wait delay, Action callback) => SceneAttachment.AttachRoutine(Run(delay, callback)).Stop;

    private static IEnumerator Run(Wait delay, Action callback)
    {
        yield return delay;
        callback();
    }
}
