/*
 * Shows which objects a held one would merge with on its current cell. Each run with a board takes
 * away the old marks, then Mark checks that the object may be placed there and searches as the
 * merge detection does. It shares possibleGridPosition.isProcessed with HighlightGridSwapSystem,
 * which sets that flag even when it marks nothing, so this system has to run first.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Marks the objects of the board that would merge with the one in the player's hand, if it were let go here.</summary>
public sealed class HighlightGridMergeableSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.GridElement, GameMatcher.PossibleGridPosition))
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> marked = contexts.game.GetGroup(GameMatcher.PossibleMerge);
    private readonly List<GameEntity> group = [];

    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            // Without a board there is no cell to search from, so the pending positions are
            // dropped.
            entities.ForEach(static entity => entity.RemovePossibleGridPosition());
            return;
        }

        foreach (var entity in marked)
        {
            entity.RemovePossibleMerge();
        }

        if (gameContext.pickUpEntity is { hasGridElement: true, hasPossibleGridPosition: true, possibleGridPosition.isProcessed: false } held
            && MergeRules.CanMerge(held))
        {
            Mark(grid, held);
        }
    }

    private void Mark(EntityGrid grid, GameEntity held)
    {
        var cell = grid.CellOf(held);
        if (!DropRules.CanBePlaced(grid, held, cell))
        {
            return;
        }

        MergeSearch.OnBoard(grid, cell, held, group);
        // The held object counts as well: two others are enough, one is not.
        if (group.Count + 1 < MergeSearch.SmallestGroup)
        {
            return;
        }

        foreach (var entity in group)
        {
            entity.AddPossibleMerge(held);
        }

        // The occupant merges and is not pushed aside.
        if (grid.Get(CampBoard.Objects, cell, out var occupant) && occupant.id.value == held.id.value)
        {
            held.possibleGridPosition.isProcessed = true;
        }
    }
}
