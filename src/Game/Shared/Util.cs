using System.Collections;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>Actions that run later, on the main thread.</summary>
public static partial class Util
{
    /// <summary>Waits in game time.</summary>
    public static Routine CallTimeDelayed(float delay, Action action) => SceneAttachment.AttachRoutine(WaitOnAction(delay, action));

    public static Routine CallRealTimeDelayed(float delay, Action action) => SceneAttachment.AttachRoutine(WaitRealTimeOnAction(delay, action));

    /// <summary>With no frames to wait for, the action runs at once.</summary>
    public static Routine CallFrameDelayed(int frames, Action action) => SceneAttachment.AttachRoutine(PerformAfterFrame(frames, action));

    public static IEnumerator WaitOnAction(float delay, Action action)
    {
        yield return Wait.Seconds(delay);
        action();
    }

    public static IEnumerator WaitRealTimeOnAction(float delay, Action action)
    {
        yield return Wait.RealSeconds(delay);
        action();
    }

    public static IEnumerator PerformAfterFrame(int frames, Action action)
    {
        for (var i = 0; i < frames; i++)
        {
            yield return null;
        }

        action();
    }
}
