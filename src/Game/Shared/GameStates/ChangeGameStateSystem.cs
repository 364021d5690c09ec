using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Carries out a requested change of state once it does not have to wait any longer.</summary>
public sealed class ChangeGameStateSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;

    public void Execute()
    {
        if (gameContext.changeGameStateEntity is not { hasGameStateTransition: false } request)
        {
            return;
        }

        gameContext.ReplaceGameState(request.changeGameState.state);
        request.Destroy();
    }
}
