using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lays marked objects onto the cell where they are, or sends them back. For objects moved by code; the game's own are dropped.</summary>
public sealed class GridObjectPlacementSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.PlaceGridObject, GameMatcher.GridElement))
{
    protected override void Execute(GameEntity entity)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        var cell = grid.CellAt(entity.position.value);
        if (grid.IsOpen(cell))
        {
            CampBoard.TryLay(entity, cell);
        }

        CampBoard.Glide(entity, grid.PositionOf(entity.gridElement.position));
        entity.isPlaceGridObject = false;
    }
}
