/*
 * Handles objects with a Place component: those not merging are laid on the requested cell and
 * glide there, and where laying fails CampBoard.SetDown takes over with the same cell. Cleanup
 * then strips Place from the whole group, so that a request doesn't outlive its round.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lays objects that were let go onto the board, unless they merge.</summary>
public sealed class GridPlacementSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Place, GameMatcher.GridElement)), ICleanupSystem
{
    private readonly Group<GameEntity> placed = contexts.game.GetGroup(GameMatcher.Place);

    public void Cleanup()
    {
        if (placed.Count == 0)
        {
            return;
        }

        // Includes objects that the filter left out because they merge, and those skipped for want
        // of a board.
        foreach (var entity in placed)
        {
            entity.RemovePlace();
        }
    }

    protected override bool Filter(GameEntity entity) => entity is { hasPlace: true, hasGridElement: true, hasProcessMerge: false };

    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var entity in entities)
        {
            var cell = entity.place.position;
            if (CampBoard.TryLay(entity, cell))
            {
                CampBoard.Glide(entity, grid.PositionOf(cell));
            }
            else
            {
                CampBoard.SetDown(entity, cell);
            }
        }
    }
}
