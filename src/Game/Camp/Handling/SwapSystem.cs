/*
 * On a new placement, checks each cell the object will cover and has CampBoard.SetDown move other
 * occupants, handing it the whole footprint.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Pushes aside what lies where an object is put down.</summary>
public sealed class SwapSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Place, GameMatcher.GridElement))
{
    protected override bool Filter(GameEntity entity) => entity is { hasPlace: true, hasGridElement: true, place.isNewPlacement: true };

    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var entity in entities)
        {
            var footprint = grid.GetGridPositions(entity.place.position, entity.gridElement.size);
            foreach (var cell in footprint)
            {
                // The object may itself be entered on one of these cells, so it is skipped. The
                // grid is asked anew for each cell, as an earlier step may have changed it.
                if (grid.Get(CampBoard.Objects, cell, out var occupant) && occupant != entity)
                {
                    CampBoard.SetDown(occupant, cell, [.. footprint]);
                }
            }
        }
    }
}
