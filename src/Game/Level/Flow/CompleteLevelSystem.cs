using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Goes home when the player has seen the result.</summary>
public sealed class CompleteLevelSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.LevelCompleted.Removed())
{
    private readonly GameContext gameContext = contexts.game;

    /// <summary>Whoever has left already is not to be sent home again.</summary>
    protected override bool Filter(GameEntity entity) => gameContext.gameState.currentState == GameState.Level;

    protected override void Execute(List<GameEntity> entities) =>
        gameContext.ChangeStateWithTransition(GameState.Camp, TransitionGameStateSystem.TRANSITION_TIME);
}
