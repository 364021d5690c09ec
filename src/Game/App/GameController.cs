using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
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
        GameServices.TimeService.LastFrame = TimeUtils.GetCurrentDate();
        TutorialEvents.OnApplicationStarted.Dispatch();
    }

    public void EarlyStep()
    {
        try
        {
            if (systems is not null)
            {
                RunFrame(systems);
            }
        }
        catch (Exception exception)
        {
            GameServices.Data.NoteFault();
            exceptionCounter++;
            if (exceptionCounter <= UnhandledFaults)
            {
                throw;
            }

            logger.Critical($"A frame failed: {exception}");
        }
        finally
        {
            GameServices.TimeService.LastFrame = TimeUtils.GetCurrentDate();
        }
    }

    public void OnPause(bool isPaused)
    {
        // The machine may have slept before it came to this pause, and saving says that all is as of now.
        AddOfflineTime();
        if (!isPaused)
        {
            VIPBoostSystem.AwaitAnswer();
            GameServices.TimeService.CheckServerTime(OnSuccess, OnError);
            return;
        }

        Save();
        GameServices.Notification.ClearNotifications();
        GameServices.Notification.ScheduleAllNotifications();
    }

    public void OnFocusLost() => GameServices.Data.SaveCampData();

    public void OnQuit()
    {
        // A minimised game is closed without coming back first.
        AddOfflineTime();
        if (!Save())
        {
            Environment.ExitCode = 1;
            Device.Current.Tell("Shadeforge", $"{GameServices.Data.Problem} What you did since then is lost.");
        }
    }

    protected override void OnDestroy()
    {
        systems?.TearDown();
        systems?.Deactivate();
        systems?.Clear();
    }

    private static void RunFrame(Feature systems)
    {
        try
        {
            Run(systems);
        }
        finally
        {
            systems.Cleanup();
        }
    }

    /// <summary>Returns when everything is on the disk; false when it does not get there.</summary>
    private static bool Save()
    {
        var data = GameServices.Data;
        if (data.DisablePersistency)
        {
            return true;
        }

        ActionSystems.FinishAll();
        try
        {
            AppServices.DB.PersistData();
        }
        catch (IOException exception)
        {
            // They are switches and the like; the camp comes first.
            EngineLog.Error("The settings could not be saved", exception);
        }

        return data.SaveAtOnce();
    }

    private static void AddOfflineTime()
    {
        CampGameStateSystem.AddOfflineTime();
        InitializeGameSystem.AddOfflineTime();
        ResetDailyLevelGoalSystem.CatchUp();
        GameServices.TimeService.LastFrame = TimeUtils.GetCurrentDate();
    }

    private static void OnSuccess(double serverTime)
    {
        VIPBoostSystem.UpdateConnection();
        logger.Info("Check server time success (OnApplicationPause)");
    }

    private static void OnError(QVRESTErrorResponse error)
    {
        VIPBoostSystem.UpdateConnection();
        logger.Info("Check server time fail  (OnApplicationPause)");
    }
}
