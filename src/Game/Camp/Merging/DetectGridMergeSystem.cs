using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Merges an object that comes to a new cell with those of its kind around it.</summary>
public sealed class DetectGridMergeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Place, GameMatcher.GridElement))
{
    private readonly List<GameEntity> group = [];

    protected override bool Filter(GameEntity entity) => entity.hasGridElement && entity is { hasPlace: true, place.isNewPlacement: true };

    protected override void Execute(GameEntity entity)
    {
        MergeSearch.OnBoard(entity.gridElement.grid!.grid.grid, entity.place.position, entity, group);
        if (MergeRules.CanMerge(entity))
        {
            MergeRules.Request(entity, group);
        }
        else if (group.Count + 1 >= MergeSearch.SmallestGroup)
        {
            FloatingTextManager.ShowAt(entity.position.value.Flat(), WhyNot(entity), duration: 2.5f);
        }
    }

    private static string WhyNot(GameEntity entity) =>
        MergeRules.IsTop(entity) ? "Top of its kind. It merges no further." : "These do not merge.";
}
