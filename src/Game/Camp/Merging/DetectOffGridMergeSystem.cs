using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Merges an object that needs no cell, when it is put down, with those of its kind beside it.</summary>
public sealed class DetectOffGridMergeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.PutDown).NoneOf(GameMatcher.GridElement))
{
    private readonly List<GameEntity> group = [];

    protected override bool Filter(GameEntity entity) => entity.isPutDown && !entity.hasGridElement && MergeRules.IsFree(entity);

    protected override void Execute(GameEntity entity)
    {
        if (!MergeRules.CanMerge(entity))
        {
            return;
        }

        MergeSearch.OffBoard(entity, group);
        MergeRules.Request(entity, group);
    }
}
