/*
 * Runs the state between two others: the splash screen appears when the change to it is requested
 * and goes when it is left. In between, OnEntered requests the state that
 * ChangeStateWithTransition stored on the holder, with a short wait.
 */
using System.Diagnostics;
using Quorvel.Framework.Logger;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Hides behind the splash screen how one state of the game is cleared away and the next one built.</summary>
public sealed class TransitionGameStateSystem(Contexts contexts) : GameStateSystem(contexts)
{
    public const float TRANSITION_TIME = .2f;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(TransitionGameStateSystem));

    private bool isStarted;

    public override GameState State => GameState.Transition;

    protected override void OnEntering() => UIManager.Instance?.SplashScreen.Show(showBar: false);

    protected override void OnEntered()
    {
        var holder = gameContext.gameStateEntity!;
        gameContext.SetChangeGameState(holder.stateTransition.nextState).AddGameStateTransition(0, TRANSITION_TIME);
        // Removed only after the new request exists, so one of the two always blocks further calls
        // of ChangeStateWithTransition until the target state is reached.
        holder.RemoveStateTransition();
    }

    protected override void OnExited()
    {
        UIManager.Instance?.SplashScreen.Hide();
        // Only the first transition of this system measures the time since the process began.
        if (!isStarted)
        {
            isStarted = true;
            using var program = Process.GetCurrentProcess();
            var seconds = (DateTime.Now - program.StartTime).TotalSeconds;
            logger.Info($"Ready to play after {seconds:0.00} s, {program.TotalProcessorTime.TotalSeconds:0.00} s of them on processors");
        }
    }
}
