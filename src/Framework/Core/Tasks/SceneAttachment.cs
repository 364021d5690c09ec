using System.Collections;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Framework.Core;

/// <summary>
/// The hidden scene object that hosts every framework routine and passes frames and pauses on to listeners, in the
/// order they were added. Main thread only.
/// </summary>
public sealed class SceneAttachment : SceneComponent, IStepped, IApplicationListener
{
    public const string OBJECT_NAME = "_SceneAttachment";

    private static SceneAttachment? instance;

    // Replaced on change: a listener may add or remove others while all are called.
    private Action<bool>[] pauseListeners = [];
    private Action[] updateListeners = [];

    /// <summary>The host on the current stage, made anew when the stage was replaced or the object destroyed.</summary>
    public static SceneAttachment GetInstance()
    {
        if (instance is null || instance.IsDestroyed || instance.Stage != Stage.Current)
        {
            instance = Stage.Current.Add(OBJECT_NAME).Add<SceneAttachment>();
        }

        return instance;
    }

    /// <summary>Runs the first step at once.</summary>
    public static Routine AttachRoutine(IEnumerator routine)
    {
        var host = GetInstance();
        return host.Stage.Routines.Start(routine, host.Node);
    }

    public static void KillRoutine(Routine routine) => routine.Stop();

    /// <summary>For answers that must not come before the call that asks for them returns.</summary>
    public static void CallNextFrame(Action action) => AttachRoutine(NextFrame(action));

    public static void AddUpdateListener(Action callback)
    {
        var host = GetInstance();
        host.updateListeners = Added(host.updateListeners, callback);
    }

    public static void RemoveUpdateListener(Action callback)
    {
        if (instance is { } host)
        {
            host.updateListeners = [.. host.updateListeners.Where(listener => listener != callback)];
        }
    }

    /// <summary>The callback gets true when the game is paused and false when it goes on.</summary>
    public static void AddPauseListener(Action<bool> callback)
    {
        var host = GetInstance();
        host.pauseListeners = Added(host.pauseListeners, callback);
    }

    public static void RemovePauseListener(Action<bool> callback)
    {
        if (instance is { } host)
        {
            host.pauseListeners = [.. host.pauseListeners.Where(listener => listener != callback)];
        }
    }

    public void Step()
    {
        foreach (var listener in updateListeners)
        {
            listener();
        }
    }

    public void OnPause(bool isPaused)
    {
        foreach (var listener in pauseListeners)
        {
            listener(isPaused);
        }
    }

    public void OnQuit()
    {
    }

    private static IEnumerator NextFrame(Action action)
    {
        yield return null;
        action();
    }

    private static T[] Added<T>(T[] listeners, T callback) => listeners.Contains(callback) ? listeners : [.. listeners, callback];
}
