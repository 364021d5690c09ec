/*
 * Shows the splash screen, then starts the load with three callbacks. Only OnLoaded leaves this
 * state, by sending Success; OnFailed sends no event, so the start-up stays here with the message
 * on the screen.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Reads the game data behind the splash screen.</summary>
public sealed class LoadGameDataState : FSMState<InitFSMState, InitFSMTransitionEvents>
{
    public override void Execute()
    {
        UIManager.Instance!.SplashScreen.Show(showBar: true);
        GameServices.Data.LoadGameData(ShowProgress, OnLoaded, OnFailed);
    }

    /// <summary>
    /// File 3 with progress 0.5 sets the bar to 3.5, so it also moves within a file.
    /// </summary>
    private static void ShowProgress(int file, int files, float progress) =>
        UIManager.Instance!.SplashScreen.SetProgression(file + progress, $"{file} / {files}");

    private void OnLoaded()
    {
        try
        {
            // The camp needs its map in a moment, and could not tell the player what is wrong with it.
            _ = CampTileMapLoader.Load() ?? throw new InvalidDataException("The file holds no map.");
        }
        catch (Exception fault)
        {
            // Wrapped to put the name of the map file into the message, which is what OnFailed
            // shows.
            OnFailed(new InvalidDataException($"{CampTileMapLoader.CAMP_FILE}: {fault.Message}", fault));
            return;
        }

        AnalyticsUtils.SendLoadEvent("load_game_data", (float)Stage.Current.Clock.Time);
        // Comes before Success, so that the tags can be looked up in the states that follow.
        ObjectTagLookup.Initialize();
        SendEvent(InitFSMTransitionEvents.Success);
    }

    private static void OnFailed(Exception fault)
    {
        ErrorReporting.RecordException(fault);
        StartProblem.Show(Stage.Current, $"A file of the game is damaged. Install the game anew; your progress stays.\n{fault.Message}");
    }
}
