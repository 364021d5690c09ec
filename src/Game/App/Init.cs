/*
 * Starts the game in three stages, each begun by the one before. OnWake prepares the contexts and
 * starts the services, which get Initiate as their callback. Initiate runs a state machine that
 * loads the game data, then the save, then checks the time, and OnComplete creates the game object
 * and asks for the camp. Faults end in a message from StartProblem, and this object destroys
 * itself only after a start that succeeded.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Brings the game up: the framework's services, the start-up states, then the camp. Its object goes when that is done.</summary>
public sealed class Init(GameHost host) : SceneComponent
{
    protected override void OnWake()
    {
        UIManager.Instance!.SplashScreen.Show(showBar: true);
        try
        {
            FPSUtil.CreateFPSCounter();
            ContextInitializer.Initialize();
            AppServices.Initialize(host.Sound, Initiate, asksPlayer: !host.IsHeadless);
        }
        catch (Exception exception)
        {
            OnFailed(exception);
        }
    }

    private void Initiate()
    {
        // The services must be up by now, as AppServices throws for one that was never started.
        ErrorReporting.Initialize(AppServices.Firebase, AppServices.User.GetUserID());
        UiHooks.PlayEffect = static (key, volume, pitch) => AppServices.Audio.PlayEffect(key, volume, pitch);
        GameServices.Data.WaitsForFiles = host.IsHeadless;
        // The number of steps follows the list of data files: ten files make twelve steps.
        UIManager.Instance!.SplashScreen.SetRequiredSteps(Constants.ResourceKey.DATA_FILES.Count + 2);

        var machine = new FSM<InitFSMState, InitFSMTransitionEvents> { Failed = OnFailed };
        machine.AddOnCompleteHandler(OnComplete);
        machine.AddState(InitFSMState.LoadGameData, new LoadGameDataState(), isStart: true);
        machine.AddState(InitFSMState.LoadSaveData, new LoadSaveDataState());
        machine.AddState(InitFSMState.TimeCheckState, new TimeCheckState());
        machine.AddState(InitFSMState.Fail, new FailState());
        // Success in the Fail state leads back to loading the game data, so the start can be tried
        // again.
        machine.AddTransition(InitFSMState.Fail, InitFSMTransitionEvents.Success, InitFSMState.LoadGameData);
        machine.AddTransition(InitFSMState.LoadGameData, InitFSMTransitionEvents.Success, InitFSMState.LoadSaveData);
        machine.AddTransition(InitFSMState.LoadGameData, InitFSMTransitionEvents.Fail, InitFSMState.Fail);
        machine.AddTransition(InitFSMState.LoadSaveData, InitFSMTransitionEvents.Success, InitFSMState.TimeCheckState);
        // A failed load of the save enters the same state again and does not pass through Fail.
        machine.AddTransition(InitFSMState.LoadSaveData, InitFSMTransitionEvents.Fail, InitFSMState.LoadSaveData);
        machine.AddEndTransition(InitFSMState.TimeCheckState, InitFSMTransitionEvents.Success);
        // The time check ends the machine either way, so its failure does not keep the player out.
        machine.AddEndTransition(InitFSMState.TimeCheckState, InitFSMTransitionEvents.Fail);
        // Comes last, since the states, transitions and handlers must be in place before the
        // machine runs.
        machine.Start();
    }

    private void OnFailed(Exception fault)
    {
        ErrorReporting.RecordException(fault);
        StartProblem.Show(Stage, "The game could not start. Please start it again; if that does not help, install it anew.");
    }

    private void OnComplete()
    {
        var game = Stage.Add("_Game");
        var controller = game.Add(new GameController());
        game.Add(new InputController());
        try
        {
            // This loads the player from the save or makes a new one, so a fault is shown as one
            // of the save. The return then skips the shop, the change to the camp and the
            // destruction of this object.
            controller.Initialize();
        }
        catch (Exception fault)
        {
            StartProblem.ShowForSave(Stage, fault);
            return;
        }

        SaveNotice.Create(Stage);
        GameServices.Shop.InitializeStore();
        Contexts.sharedInstance.game.ChangeStateWithTransition(GameState.Camp, -1f);
        Node.Destroy();
    }
}
