/*
 * Watches camp objects being dragged or let go, and notes the cell below the held one as its
 * PossibleGridPosition component. The last cell and holder are remembered, so the component is
 * replaced only when one of them changes. Forget clears that memory and takes the component off
 * the old holder.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the cell below the object in the player's hand, for those who show what would happen there.</summary>
public sealed class PossibleGridPositionSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(
        contexts.game, GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.Dragging, GameMatcher.Position).AddedOrRemoved())
{
    private readonly GameContext gameContext = contexts.game;
    private Vector2Int? lastCell;
    private GameEntity? lastHeld;

    protected override void Execute(List<GameEntity> entities)
    {
        if (gameContext.pickUpEntity is { hasPosition: true } held && CampBoard.TryGet(out var grid))
        {
            var cell = grid.CellOf(held);
            if (cell == lastCell && held == lastHeld)
            {
                return;
            }

            // The old holder would keep its component if the new one simply took its place in
            // lastHeld.
            if (held != lastHeld)
            {
                Forget();
            }

            held.ReplacePossibleGridPosition(cell, false);
            (lastCell, lastHeld) = (cell, held);
            return;
        }

        Forget();
    }

    private void Forget()
    {
        if (lastHeld is { hasPossibleGridPosition: true })
        {
            lastHeld.RemovePossibleGridPosition();
        }

        (lastCell, lastHeld) = (null, null);
    }
}
