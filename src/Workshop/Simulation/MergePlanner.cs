/*
 * Rates the possible drags on the camp board and returns the one worth most. Find groups the free,
 * unfogged objects by kind, FindCells gathers the cells beside them, and Judge picks the nearest
 * mover for a cell and turns the outcome into points. The two collections are scratch space
 * refilled during a search, so one planner cannot run two searches at once. The board's grid must
 * exist before Find is called.
 */
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>An object, and the cell to drag it to.</summary>
internal sealed record MergeMove(GameEntity Mover, Vector2Int Cell, int Worth);

/// <summary>
/// Looks for the best drag on the board: best of all one that wakes grey things, then any that merges, then one that
/// brings two together when there is a third.
/// </summary>
internal sealed class MergePlanner(GameContext game, bool seesGreyThings)
{
    /// <summary>
    /// These add up, with 5 to 25 points on top for nearness. A merge over 3 cells that pushes
    /// another kind aside gets 100 - 20 + 22 = 102.
    /// </summary>
    private const int ForMerge = 100;
    private const int ForGreyThing = 30;
    private const int ForSwap = -20;

    private static readonly Vector2Int[] ways = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    private readonly HashSet<Vector2Int> candidates = [];
    private readonly List<Vector2Int> cells = [];

    public MergeMove? Find(Func<GameEntity, bool> canMove)
    {
        MergeMove? best = null;
        var grid = CampBoard.Grid!;
        var kinds = game.GetGroup(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.GridElement))
            .Where(entity => entity.IsOnBoard() && MergeRules.IsFree(entity) && MergeRules.CanMerge(entity) && !IsFogged(grid, entity))
            .GroupBy(entity => entity.id.value);
        foreach (var kind in kinds)
        {
            var all = kind.ToList();
            if (all.Count < MergeSearch.SmallestGroup || !all.Any(canMove))
            {
                continue;
            }

            foreach (var cell in FindCells(grid, all))
            {
                // A first move must beat 0 as well. A swap that neither merges nor wakes anything
                // is worth 25 - 20 less its distance, so it passes at 4 cells and falls out at 5.
                // On a tie the earlier move stays.
                if (Judge(grid, all, cell, canMove) is { } move && move.Worth > (best?.Worth ?? 0))
                {
                    best = move;
                }
            }
        }

        return best;
    }

    private static bool IsFogged(EntityGrid grid, GameEntity entity) =>
        grid.Get(CampBoard.Tiles, entity.gridElement.position, out var tile) && tile.hasLockedTile;

    /// <summary>Where something can be put down that then touches one of the kind.</summary>
    private HashSet<Vector2Int> FindCells(EntityGrid grid, List<GameEntity> kind)
    {
        candidates.Clear();
        foreach (var entity in kind)
        {
            foreach (var way in ways)
            {
                var cell = entity.gridElement.position + way;
                if (DropRules.CanBePlaced(grid, entity, cell))
                {
                    candidates.Add(cell);
                }
            }
        }

        // This is the field itself, not a copy: the next call empties it, so the loop over it must
        // be done by then.
        return candidates;
    }

    private MergeMove? Judge(EntityGrid grid, List<GameEntity> kind, Vector2Int cell, Func<GameEntity, bool> canMove)
    {
        var id = kind[0].id.value;
        GridHelper.SearchMatch(grid.grid[CampBoard.Objects], cell, (_, other) => other is { hasId: true } && other.id.value == id, false, cells);
        var group = kind.FindAll(entity => cells.Contains(entity.gridElement.position));
        // The mover comes from outside the group, as taking a member away would shrink what it is
        // meant to join. MinBy gives null when nobody qualifies.
        var mover = kind.Where(entity => !group.Contains(entity) && entity is { isDeadObject: false, isDraggable: true } && canMove(entity))
            .MinBy(entity => DistanceOf(entity, cell));
        if (mover is null)
        {
            return null;
        }

        var grey = group.Count(entity => entity.isDeadObject);
        var isMerge = group.Count + 1 >= MergeSearch.SmallestGroup;
        // Without a merge, enough living ones must be left outside to complete the group later. If
        // three are needed and one lies at the cell, that takes two: the mover and the third.
        var living = kind.Count(entity => !entity.isDeadObject && !group.Contains(entity));
        if (!isMerge && (living < MergeSearch.SmallestGroup - group.Count || mover.gridElement.position == cell))
        {
            return null;
        }

        var isTaken = grid.Get(CampBoard.Objects, cell, out var occupant) && occupant.id.value != id;
        var worth = (isMerge ? ForMerge : 0) + (seesGreyThings ? grey * ForGreyThing : 0) + (isTaken ? ForSwap : 0);
        return new MergeMove(mover, cell, worth + 25 - Math.Min(20, DistanceOf(mover, cell)));
    }

    /// <summary>
    /// Steps along both axes, without diagonals: from (1, 4) to (3, 1) is 2 + 3 = 5. The pattern
    /// only names the difference and matches every time.
    /// </summary>
    private static int DistanceOf(GameEntity entity, Vector2Int cell) =>
        (entity.gridElement.position - cell) is var way ? Math.Abs(way.X) + Math.Abs(way.Y) : 0;
}
