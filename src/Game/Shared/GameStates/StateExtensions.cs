namespace Quorvel.Shadeforge;

/// <summary>Changes the state of the game.</summary>
public static class StateExtensions
{
    /// <summary>
    /// Goes to the state behind the splash screen. While a change is under way further requests are ignored, so a button
    /// may be pressed twice.
    /// </summary>
    /// <param name="gameContext">Where the state is kept.</param>
    /// <param name="state">The one to go to; it may be the one that the game is in.</param>
    /// <param name="duration">Seconds before the present state is left; at once when it is not above 0.</param>
    public static void ChangeStateWithTransition(this GameContext gameContext, GameState state, float duration)
    {
        var holder = gameContext.gameStateEntity!;
        if (gameContext.hasChangeGameState || holder.hasStateTransition)
        {
            return;
        }

        var request = gameContext.SetChangeGameState(GameState.Transition);
        if (duration > 0)
        {
            request.AddGameStateTransition(0, duration);
        }

        holder.AddStateTransition(state);
    }
}
