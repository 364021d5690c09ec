/*
 * Passes the engine's pause and quit reports on to two callbacks and keeps the time of the latest
 * step. The callbacks are set by AddListeners and cleared by RemoveListeners; outside that span a
 * report is at most traced.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>Tells the client when the game rests and ends.</summary>
public sealed class SceneAdapter : SceneComponent, IApplicationListener, IStepped
{
    private Action<bool>? pause;
    private Action? quit;

    public bool IsDebug { get; init; }

    /// <summary>A machine that has slept tells of the pause only when it wakes.</summary>
    public long LastFrame { get; private set; } = TimeUtils.GetTime();

    /// <summary>
    /// Moves on only while steps run, so a pause reported late still finds the last moment of play
    /// here.
    /// </summary>
    public void Step() => LastFrame = TimeUtils.GetTime();

    public void AddListeners(Action<bool> onPause, Action onQuit)
    {
        (pause, quit) = (onPause, onQuit);
        Trace("Added listeners.");
    }

    public void RemoveListeners()
    {
        Trace("Removing listeners.");
        (pause, quit) = (null, null);
    }

    public void OnPause(bool isPaused)
    {
        Trace("Pause Received: " + isPaused);
        pause?.Invoke(isPaused);
    }

    public void OnQuit()
    {
        Trace("Quit Received.");
        quit?.Invoke();
    }

    private void Trace(string message)
    {
        if (IsDebug)
        {
            EngineLog.Info("[KA, SceneAdapter] " + message);
        }
    }
}
