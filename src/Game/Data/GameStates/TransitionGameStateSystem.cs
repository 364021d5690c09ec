using Quorvel.UI;

namespace Quorvel.Shadeforge.Data;

/// <summary>Hides behind the splash screen how one state of the game is cleared away and the next one built.</summary>
public sealed class TransitionGameStateSystem(Contexts contexts) : GameStateSystem(contexts)
{
    public const float TRANSITION_TIME = .2f;

    public override GameState State => GameState.Transition;

    protected override void OnEntering() => UIManager.Instance?.SplashScreen.Show(false);

    protected override void OnEntered()
    {
        var holder = gameContext.gameStateEntity!;
        gameContext.SetChangeGameState(holder.stateTransition.nextState).AddGameStateTransition(0, TRANSITION_TIME);
        holder.RemoveStateTransition();
    }

    protected override void OnExited() => UIManager.Instance?.SplashScreen.Hide();
}
