using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Ways over the camp's land, so that nobody walks on the air between two lands or into the fog.</summary>
internal static class LandWays
{
    private const float StepOfSight = .6f;

    /// <summary>Whoever had to go round farther takes the straight way after all: a player waits for what he brings.</summary>
    private const float LongestDetour = 3.5f;

    private static readonly CellQueue queue = new();
    private static readonly Dictionary<Vector2Int, Vector2Int> onward = [];

    public static bool IsStraight(EntityGrid grid, Vector2 start, Vector2 end)
    {
        var steps = (int)(Vector2.Distance(start, end) / StepOfSight);
        for (var i = 1; i < steps; i++)
        {
            if (!IsLand(grid, grid.Presenter.GetGridPosition(Vector2.Lerp(start, end, (float)i / steps))))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>The start and the corners of the way to the end, without the end itself.</summary>
    public static List<Vector2> Find(EntityGrid grid, Vector2 start, Vector2 end)
    {
        List<Vector2> corners = [start];
        if (IsStraight(grid, start, end) || !Flood(grid, grid.Presenter.GetGridPosition(end), grid.Presenter.GetGridPosition(start)))
        {
            return corners;
        }

        var (last, length) = (start, 0f);
        for (var cell = grid.Presenter.GetGridPosition(start); onward.TryGetValue(cell, out var next); cell = next)
        {
            var (here, there) = (grid.Presenter.GetWorldPosition(cell), grid.Presenter.GetWorldPosition(next));
            if (here != last && !IsStraight(grid, last, there))
            {
                length += Vector2.Distance(last, here);
                corners.Add(last = here);
            }
        }

        if (length + Vector2.Distance(last, end) > LongestDetour * Vector2.Distance(start, end))
        {
            corners.RemoveRange(1, corners.Count - 1);
        }

        return corners;
    }

    /// <summary>Notes for every cell on the way where to go on; from the end, so that the walker can follow.</summary>
    private static bool Flood(EntityGrid grid, Vector2Int end, Vector2Int start)
    {
        onward.Clear();
        queue.Start(grid.Size);
        queue.TryAdd(end);
        while (queue.TryTake(out var cell))
        {
            foreach (var neighbour in GridHelper.GetAdjacentPositions(cell))
            {
                if ((neighbour == start || IsLand(grid, neighbour)) && queue.TryAdd(neighbour))
                {
                    onward[neighbour] = cell;
                }
            }

            if (onward.ContainsKey(start))
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsLand(EntityGrid grid, Vector2Int cell) => grid.Get(CampBoard.Tiles, cell, out var tile) && !tile.hasLockedTile;
}
