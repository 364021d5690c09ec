/*
 * Turns each request for a chain check into a put-down: the request is cleared, and the entity
 * counts as put down only if no hand or merge holds it.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Puts down anew what may merge on by itself.</summary>
public sealed class ChainMergeSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> checkedEntities = contexts.game.GetGroup(GameMatcher.CheckChainMergeCmd);

    public void Execute()
    {
        if (checkedEntities.Count == 0)
        {
            return;
        }

        foreach (var entity in checkedEntities)
        {
            entity.isCheckChainMergeCmd = false;
            entity.isPutDown = MergeRules.IsFree(entity);
        }
    }
}
