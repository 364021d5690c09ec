using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Merges an object that comes to a new cell with those of its kind around it.</summary>
public sealed class DetectGridMergeSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly List<GameEntity> group = [];

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Place, GameMatcher.GridElement).Added());

    protected override bool Filter(GameEntity entity) => entity.hasGridElement && entity is { hasPlace: true, place.isNewPlacement: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            if (!MergeRules.CanMerge(entity))
            {
                continue;
            }

            MergeSearch.OnBoard(entity.gridElement.grid!.grid.grid, entity.place.position, entity, group);
            MergeRules.Request(entity, group);
        }
    }
}
