/*
 * Takes away the old swap mark, then marks the occupant of the held object's cell if the object
 * may be placed there. A position that is already processed, as after a merge highlight, gets no
 * swap mark.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Marks the object that would be pushed aside, if the one in the player's hand were let go here.</summary>
public sealed class HighlightGridSwapSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.GridElement, GameMatcher.PossibleGridPosition).AddedOrRemoved())
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> marked = contexts.game.GetGroup(GameMatcher.PossibleSwap);

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in marked)
        {
            entity.isPossibleSwap = false;
        }

        if (gameContext.pickUpEntity is not { hasGridElement: true, hasPossibleGridPosition: true, possibleGridPosition.isProcessed: false } held)
        {
            return;
        }

        // Set before the checks, so the position counts as judged even if nobody has to move.
        held.possibleGridPosition.isProcessed = true;
        if (CampBoard.TryGet(out var grid) && grid.CellOf(held) is var cell
            && grid.Get(CampBoard.Objects, cell, out var occupant) && occupant != held && DropRules.CanBePlaced(grid, held, cell))
        {
            occupant.isPossibleSwap = true;
        }
    }
}
