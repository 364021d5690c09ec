/*
 * Looks from the cell of the player entity along four straight directions and gives the world
 * position at the end of the first run that is wholly free, or null when none is or the level is
 * not ready.
 */
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Finds in a level what the tutorial speaks of.</summary>
internal static class LevelTargets
{
    private const int Way = 3;

    /// <summary>
    /// Tried in this order, so (0, 1) wins over (0, -1) when both are free.
    /// </summary>
    private static readonly Vector2Int[] directions = [new(0, 1), new(1, 0), new(-1, 0), new(0, -1)];

    /// <summary>Free floor some cells ahead of Moth.</summary>
    public static Vector2? FindFloor()
    {
        var game = Contexts.sharedInstance.game;
        if (game.playerEntity is not { hasPosition: true } drone || game.levelGridEntity?.grid.grid is not { } grid || !game.hasPathGrid)
        {
            return null;
        }

        var start = grid.Presenter.GetGridPosition(drone.position.value.Flat());
        foreach (var direction in directions)
        {
            var isFree = true;
            for (var i = 1; i <= Way && isFree; i++)
            {
                var cell = start + (direction * i);
                // The bounds come first, so IsWalkable is not asked about a cell outside the grid.
                // From (5, 5) towards (0, 1) the cells are (5, 6), (5, 7) and (5, 8).
                isFree = cell.X >= 0 && cell.Y >= 0 && cell.X < grid.Size.X && cell.Y < grid.Size.Y && GameServices.PathService.IsWalkable(cell);
            }

            if (isFree)
            {
                return grid.Presenter.GetWorldPosition(start + (direction * Way));
            }
        }

        return null;
    }
}
