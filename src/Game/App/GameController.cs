using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Runs the game's systems once a frame, and keeps the game safe when the player leaves.</summary>
public sealed class GameController : SceneComponent, IEarlyStepped, IApplicationListener
{
    /// <summary>So many faults reach the engine's log as unhandled ones; more would only fill it.</summary>
    private const int UnhandledFaults = 5;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(GameController));

    private GameSystems? systems;
    private int exceptionCounter;

    /// <summary>Runs all systems once. Who wants to know more about them can do it in his own way.</summary>
    public static Action<Feature> Run { get; set; } = static systems => systems.Execute();

    public void Initialize()
    {
        systems = new GameSystems(Contexts.sharedInstance);
        systems.Initialize();
        TutorialEvents.OnApplicationStarted.Dispatch();
    }

    public void EarlyStep()
    {
        try
        {
            if (systems is not null)
            {
                Run(systems);
                systems.Cleanup();
            }
        }
        catch (Exception exception)
        {
            exceptionCounter++;
            if (exceptionCounter <= UnhandledFaults)
            {
                throw;
            }

            logger.Critical($"A frame failed: {exception}");
        }
    }

    public void OnPause(bool isPaused)
    {
        if (!isPaused)
        {
            Resume();
            return;
        }

        Save();
        GameServices.Notification.ClearNotifications();
        GameServices.Notification.ScheduleAllNotifications();
    }

    public void OnFocusLost() => GameServices.Data.SaveCampData();

    public void OnQuit() => Save();

    protected override void OnDestroy()
    {
        systems?.TearDown();
        systems?.Deactivate();
        systems?.Clear();
    }

    /// <summary>Returns when everything is on the disk.</summary>
    private static void Save()
    {
        var data = GameServices.Data;
        if (!data.DisablePersistency)
        {
            ActionSystems.FinishAll();
            data.SaveCampData();
            data.SetVersion();
            data.DB.Flush();
        }
    }

    private static void Resume()
    {
        CampGameStateSystem.AddOfflineTime();
        InitializeGameSystem.AddOfflineTime();
        GameServices.TimeService.CheckServerTime(
            _ => logger.Info("Check server time success (OnApplicationPause)"),
            _ => logger.Info("Check server time fail  (OnApplicationPause)"));
    }
}
