/*
 * Checks a level in play and describes the first fault it meets as text, or gives null.
 * LevelSimulation makes a new audit for each game, calls FindUnreachable on the first active frame
 * and FindFault on the active frames after it. Between calls only the drone's last reference place
 * and the time spent near it are kept.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Looks whether a level is sound: everything in reach, nobody in a wall, nobody stuck.</summary>
internal sealed class LevelAudit
{
    private const float LongestStop = 10;
    private const float SmallestMove = .25f;

    private readonly Group<GameEntity> walkers = LevelArena.Context.GetGroup(GameMatcher.AnyOf(GameMatcher.Enemy, GameMatcher.Player).NoneOf(GameMatcher.Destroyed));
    private readonly Group<GameEntity> aims = LevelArena.Context.GetGroup(GameMatcher.AnyOf(GameMatcher.Enemy, GameMatcher.Key).NoneOf(GameMatcher.Destroyed));
    /// <summary>
    /// Where the drone was at the last reset, not in the last frame, so slow progress adds up until
    /// it passes SmallestMove.
    /// </summary>
    private Vector2 place;
    private float stopped;

    /// <summary>Null when the drone can get to every guard and every key.</summary>
    public string? FindUnreachable()
    {
        var start = LevelArena.Context.playerEntity!.position.value;
        foreach (var aim in aims)
        {
            // An empty path counts as no way, just like null.
            if (GameServices.PathService.FindPath(start, aim.position.value, smooth: false, penalty: false) is not { Count: > 0 })
            {
                return $"There is no way to what is at {aim.position.value}";
            }
        }

        return null;
    }

    /// <summary>Call it once a frame. Null when all is well.</summary>
    public string? FindFault(float seconds)
    {
        foreach (var walker in walkers)
        {
            var grid = LevelArena.Context.levelGridEntity!.grid.grid;
            if (!grid.IsEmpty(LevelBoard.Obstacles, grid.CellAt(walker.position.value), Vector2Int.One))
            {
                return $"{(walker.hasPlayer ? "The drone" : walker.id.value)} is in a wall at {walker.position.value}";
            }
        }

        // Only a drone that follows a path can be stuck; one that waits without a path restarts
        // the count each frame.
        if (LevelArena.Context.playerEntity is not { hasFollowPath: true } drone || Vector2.Distance(drone.position.value.Flat(), place) > SmallestMove)
        {
            (place, stopped) = (LevelArena.Context.playerEntity?.position.value.Flat() ?? place, 0);
            return null;
        }

        stopped += seconds;
        return stopped > LongestStop ? "The drone is stuck on its way" : null;
    }
}
