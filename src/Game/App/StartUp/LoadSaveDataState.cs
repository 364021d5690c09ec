using Microsoft.Data.Sqlite;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Opens the saved game. One that another program holds for a moment is tried again; one that stays shut is the
/// player's decision, never a reason to stand still or to write over it.
/// </summary>
public sealed class LoadSaveDataState : FSMState<InitFSMState, InitFSMTransitionEvents>
{
    private const int Attempts = 4;
    private const float SecondsBetweenAttempts = .5f;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(LoadSaveDataState));

    private int attempt;

    public override void Execute()
    {
        try
        {
            GameServices.Data.LoadDB();
            Continue();
        }
        catch (SqliteException exception)
        {
            ErrorReporting.RecordException("Error load", "Error load save data!");
            ErrorReporting.RecordException(exception);
            TryAgainOrAsk(exception.SqliteErrorCode);
        }
    }

    private void TryAgainOrAsk(int reason)
    {
        var stage = Stage.Current;
        attempt++;
        if (attempt < Attempts)
        {
            stage.Tweens.Call(SecondsBetweenAttempts, () => SendEvent(InitFSMTransitionEvents.Fail)).InRealTime();
            return;
        }

        attempt = 0;
        StartProblem.Show(
            stage,
            Describe(reason) + " You can try again, or play a new game that will not be saved.",
            ("Try again", () => SendEvent(InitFSMTransitionEvents.Fail)),
            ("Play unsaved", Continue));
    }

    private static string Describe(int reason) => reason switch
    {
        SQLitePCL.raw.SQLITE_BUSY => "Your saved game is in use. Is another Shadeforge running?",
        SQLitePCL.raw.SQLITE_LOCKED => "Another program is using your saved game.",
        SQLitePCL.raw.SQLITE_FULL => "The disk is full, so your saved game cannot be opened. Please make some room.",
        _ => "Your saved game cannot be opened. Perhaps another program holds it, or its folder may not be changed.",
    };

    private void Continue()
    {
        Delete011UsersData();
        // From here on the save is this version's, also if the game never gets to end in order.
        GameServices.Data.SetVersion();
        AnalyticsUtils.SendLoadEvent("load_save_data", (float)Stage.Current.Clock.Time);
        AppServices.Tutorial.Initialize();
        GameServices.Tutorial.Start();
        AnalyticsUtils.SendStoragePathEvent();
        UIManager.Instance!.SplashScreen.IncreaseProgression("");
        SendEvent(InitFSMTransitionEvents.Success);
    }

    /// <summary>Games of version 0.1.1 that had not come far cannot be continued; their players start anew.</summary>
    private static void Delete011UsersData()
    {
        var data = GameServices.Data;
        var tutorial = data.DB.Get<TutorialData?>(SQLiteTutorialPersistency.KEY, null);
        if (tutorial is null || data.GetVersion() != "0.1.1")
        {
            return;
        }

        var player = data.DB.Get<Dictionary<string, object>?>(DataService.PLAYER_DATA, null);
        if (player is not null && !tutorial.completedGroup.Contains("DroneUpgradesVideo"))
        {
            data.DB.DeleteAll();
            logger.Info("Wiped player data");
        }
    }
}
