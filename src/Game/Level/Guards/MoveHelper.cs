using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Chooses where a guard walks next.</summary>
public static class MoveHelper
{
    private const float LookAhead = 3;

    private static readonly List<Vector2Int> candidates = [];

    private static GridComponent Level => Contexts.sharedInstance.game.levelGridEntity!.grid;

    /// <summary>Some free place a few steps ahead, as a guard on his round would choose it.</summary>
    public static Vector2 GetRandomPosition(float rotation, Vector2 position)
    {
        if (!LevelBoard.TryGet(out var grid, nameof(GetRandomPosition)))
        {
            return new Vector2(0, -1);
        }

        var ahead = GetPossibleMovePositionFromRotation(rotation, new Vector3(position, 0));
        FindFreeCells(grid, position, ahead, Constants.Level.SEARCH_RADIUS);
        return grid.Presenter.GetWorldPosition(candidates.Count > 0 ? RandomUtils.RandomFromList(candidates) : FindFreeCellAnywhere(grid));
    }

    /// <summary>
    /// Some place the drone may be flying to, which a guard who comes after it can reach without passing it. Null when
    /// there is none.
    /// </summary>
    public static Vector3? GetRandomChasePosition()
    {
        if (!LevelBoard.TryGet(out var grid, nameof(GetRandomChasePosition)))
        {
            return null;
        }

        var drone = Contexts.sharedInstance.game.playerEntity!;
        var position = drone.position.value.Flat();
        var ahead = GetPossibleMovePositionFromRotation(drone.rotation.angle, drone.position.value);
        if (!GridHelper.IsInBounds(grid.Size, ahead))
        {
            return null;
        }

        // The first of a shuffled list that can be reached is as likely as any other, and most of the paths are never searched.
        FindFreeCells(grid, position, ahead, Constants.Level.CHASE_SEARCH_RADIUS);
        RandomUtils.Shuffle(candidates);
        var start = new Vector3(grid.Presenter.GetWorldPosition(ahead), 0);
        foreach (var cell in candidates)
        {
            var goal = new Vector3(grid.Presenter.GetWorldPosition(cell), 0);
            if (GameServices.PathService.FindPath(start, goal, smooth: false, penalty: false) is { Count: > 0 } path && !path.Contains(position))
            {
                return goal;
            }
        }

        return null;
    }

    /// <summary>The free cell beside the position that lies most nearly where the rotation points.</summary>
    private static Vector2Int GetPossibleMovePositionFromRotation(float rotation, Vector3 position)
    {
        if (!LevelBoard.TryGet(out var grid, nameof(GetPossibleMovePositionFromRotation)))
        {
            return new Vector2Int(0, -1);
        }

        var best = grid.CellAt(position);
        var smallest = float.PositiveInfinity;
        foreach (var cell in Level.GetEmptyNeighbourGridPositions(LevelBoard.Obstacles, position))
        {
            // Compared as plain numbers: who looks to 350 degrees goes to 315, not to 0. The levels are balanced with these rounds.
            var aside = MathF.Abs((grid.Presenter.GetWorldPosition(cell) - position.Flat()).Bearing() - rotation);
            if (aside < smallest)
            {
                (best, smallest) = (cell, aside);
            }
        }

        return best;
    }

    /// <summary>Gathers the free cells around the point that lies a few steps away, in the direction of the cell ahead.</summary>
    private static void FindFreeCells(EntityGrid grid, Vector2 position, Vector2Int ahead, float radius)
    {
        candidates.Clear();
        var own = grid.Presenter.GetGridPosition(position);
        var centre = position + (LookAhead * (grid.Presenter.GetWorldPosition(ahead) - position).Direction());
        for (var x = 0; x < grid.Size.X; x++)
        {
            for (var y = 0; y < grid.Size.Y; y++)
            {
                var cell = new Vector2Int(x, y);
                if (cell != own && !grid.Get(LevelBoard.Obstacles, cell, out _)
                    && Vector2.DistanceSquared(centre, grid.Presenter.GetWorldPosition(cell)) <= radius * radius)
                {
                    candidates.Add(cell);
                }
            }
        }
    }

    private static Vector2Int FindFreeCellAnywhere(EntityGrid grid)
    {
        var cell = new Vector2Int(RandomSource.Shared.Int(0, grid.Size.X), RandomSource.Shared.Int(0, grid.Size.Y));
        var place = new Vector3(grid.Presenter.GetWorldPosition(cell), 0);
        return Level.GetNearestGridPosition(LevelBoard.Obstacles, place, Vector2Int.One, Constants.Level.CELL_SEARCH);
    }
}
