using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Feeds a machine with what is dropped on it. For games without a window to fill machines; this one does not use it.</summary>
public sealed class PlaceObjectToGeneratorSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Place, GameMatcher.GridElement))
{
    protected override bool Filter(GameEntity entity) => entity is { hasPlace: true, hasGridElement: true, place.isNewPlacement: true };

    protected override void Execute(GameEntity entity)
    {
        if (!CampBoard.TryGet(out var grid) || !grid.Get(entity.gridElement.layer, grid.CellAt(entity.position.value), out var machine)
            || !machine.Wants(entity.id.value))
        {
            return;
        }

        machine.generator.requirements![entity.id.value]--;
        entity.isDestroyed = true;
        entity.RemovePlace();
        machine.ReplaceGenerator();
    }
}
