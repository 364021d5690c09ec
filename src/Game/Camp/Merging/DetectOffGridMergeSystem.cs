using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Merges an object that needs no cell, when it is put down, with those of its kind beside it.</summary>
public sealed class DetectOffGridMergeSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly List<GameEntity> group = [];

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.PutDown).NoneOf(GameMatcher.GridElement).Added());

    protected override bool Filter(GameEntity entity) => entity.isPutDown && !entity.hasGridElement && MergeRules.IsFree(entity);

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (!MergeRules.CanMerge(entity))
            {
                continue;
            }

            MergeSearch.OffBoard(entity, group);
            MergeRules.Request(entity, group);
        }
    }
}
