/*
 * Moves entities that have a FollowPath component along a timed path. Execute lets Plan search one
 * when pathPoints is null, and Move then places the entity by the time passed since the start.
 * GoToEntitySystem sets pathPoints back to null to get a new search. Arrive ends the flight, at
 * the last point or when no path is found.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Flies the drone along its path, on time at each point.</summary>
public sealed class FollowPathSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> moving = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.FollowPath).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        foreach (var entity in moving)
        {
            var path = entity.followPath;
            if (path.pathPoints is null)
            {
                Plan(entity, path);
            }

            if (path.pathPoints is { Count: > 0 } points)
            {
                Move(entity, points, entity.pathInfo);
                continue;
            }

            // Null (off the board or outside a level) and an empty list (no way) both end here.
            // Arriving drops the component, so the failure does not repeat each frame.
            EngineLog.Error($"Cannot find path to {path.position} from {entity.position.value}");
            Arrive(entity);
        }
    }

    private static void Plan(GameEntity entity, FollowPathComponent path)
    {
        path.pathPoints = GameServices.PathService.FindPath(entity.position.value, new Vector3(path.position, 0), smooth: true, path.penalty);
        if (path.pathPoints is not { } points)
        {
            return;
        }

        var (speed, length) = (entity.Speed(), 0f);
        var durations = new List<float>(points.Count);
        for (var i = 0; i < points.Count; i++)
        {
            // Durations are running totals: points 2 and then 1 unit apart at speed 2 give 0, 1
            // and 1.5 seconds.
            length += i > 0 ? Vector2.Distance(points[i - 1], points[i]) : 0;
            durations.Add(length / speed);
        }

        entity.ReplacePathInfo(speed, 0, durations, 0);
    }

    private static void Move(GameEntity entity, List<Vector2> points, PathInfoComponent info)
    {
        // Comes before the frame's time is added, so that this time counts at the new speed.
        KeepPlace(info, entity.Speed());
        info.currentDuration += Stage.Current.Clock.DeltaTime;
        var durations = info.durations;
        if (info.currentDuration >= durations[^1])
        {
            entity.ReplacePosition(new Vector3(points[^1], 0));
            Arrive(entity);
            return;
        }

        // The check above keeps currentDuration below the last entry, so the loop ends inside the
        // list. At 1.25 in 0, 1, 1.5 it stops at 2, and share is .25 / .5 = .5.
        var next = 1;
        while (info.currentDuration >= durations[next])
        {
            next++;
        }

        info.targetPoint = next;
        var share = (info.currentDuration - durations[next - 1]) / (durations[next] - durations[next - 1]);
        var position = Vector2.Lerp(points[next - 1], points[next], share);
        entity.ReplacePosition(new Vector3(position, 0));
        entity.TurnTo((points[next] - position).Direction());
    }

    /// <summary>Another speed changes the time that is left, not the place.</summary>
    private static void KeepPlace(PathInfoComponent info, float speed)
    {
        if (info.speed == speed)
        {
            return;
        }

        // From speed 2 to 4 the factor is .5: 1.25 in 0, 1, 1.5 becomes .625 in 0, .5, .75, still
        // halfway along the second leg.
        var factor = info.speed / speed;
        info.speed = speed;
        info.currentDuration *= factor;
        for (var i = 0; i < info.durations.Count; i++)
        {
            info.durations[i] *= factor;
        }
    }

    private static void Arrive(GameEntity entity)
    {
        entity.RemoveFollowPath();
        entity.isDestinationReached = true;
    }
}
