using Quorvel.Framework.Services;

namespace Quorvel.Framework.Core;

/// <summary>Runs callbacks later, on the main thread. Each call returns what cancels its task; cancelling late does nothing.</summary>
public interface ITaskSchedulerService : IService
{
    /// <summary>The delay is game time: it stands still while the game does.</summary>
    Action ScheduleTask(float delayMilliseconds, Action callback);

    Action ScheduleTaskRealtime(float delayMilliseconds, Action callback);
}
