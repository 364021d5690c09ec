using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A minion that is picked up, tapped or merged leaves beside it what it carried.</summary>
public sealed class CancelCarryingSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;

    private readonly Group<GameEntity> interrupted = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Carrying)
        .AnyOf(GameMatcher.Dragging, GameMatcher.Tapped, GameMatcher.Merged, GameMatcher.Destroyed));

    public void Execute()
    {
        // When the camp is cleared, carriers and loads go together.
        if (interrupted.Count == 0 || CampBoard.Grid is not { } grid)
        {
            return;
        }

        foreach (var carrier in interrupted)
        {
            if (gameContext.GetEntityWithUniqueId(carrier.carrying.carriedUid) is { } entity)
            {
                entity.ReplacePosition(carrier.position.value);
                if (CampBoard.SetDown(entity, grid.CellAt(carrier.position.value)))
                {
                    CampBoard.ShowView(entity);
                }

                entity.RemoveCarried();
            }

            carrier.RemoveCarrying();
            Minions.Release(carrier);
        }
    }
}
