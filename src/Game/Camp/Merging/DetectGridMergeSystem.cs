using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Merges an object that comes to a new cell with those of its kind around it.</summary>
public sealed class DetectGridMergeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Place, GameMatcher.GridElement))
{
    private readonly List<GameEntity> group = [];

    protected override bool Filter(GameEntity entity) => entity.hasGridElement && entity is { hasPlace: true, place.isNewPlacement: true };

    protected override void Execute(GameEntity entity)
    {
        if (!MergeRules.CanMerge(entity))
        {
            return;
        }

        MergeSearch.OnBoard(entity.gridElement.grid!.grid.grid, entity.place.position, entity, group);
        MergeRules.Request(entity, group);
    }
}
