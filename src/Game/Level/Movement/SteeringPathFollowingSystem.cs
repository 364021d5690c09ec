/*
 * Steers entities that have a SteeringFollowPath component by changing their velocity, not by
 * placing them on the path. Execute first takes over the view's position; Follow then steers
 * toward the point at currentIndex, and either replaces a path that lies too far off or moves on
 * to the next point when this one is reached. Reaching the last point, or having no points, ends
 * in Arrive.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Steers guards along their paths: they lean into the corners, and look for a new way when they are off the old one.</summary>
public sealed class SteeringPathFollowingSystem(Contexts contexts) : IExecuteSystem
{
    private const float MaxForce = 15;
    private const float SlowDistanceSqr = .5f;
    private const float SlowestShare = .5f;
    private const float OffCourse = .4f;
    /// <summary>
    /// Squared: a point is reached within .2 units.
    /// </summary>
    private const float ReachedSqr = .04f;

    private readonly Group<GameEntity> walking = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.SteeringFollowPath, GameMatcher.View).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        foreach (var entity in walking)
        {
            // In place: the body moves the view, and nobody else listens.
            var position = entity.view.controller.position.Flat();
            entity.position.value = new Vector3(position, 0);
            Follow(entity, entity.steeringFollowPath, position);
        }
    }

    private static void Follow(GameEntity entity, SteeringFollowPathComponent follow, Vector2 position)
    {
        var (path, index) = (follow.path, follow.currentIndex);
        if (path is not { Count: > 0 })
        {
            EngineLog.Error($"Invalid path! {entity.position.value} {index}");
            Arrive(entity);
            return;
        }

        var (from, target) = (path[Math.Max(index - 1, 0)], path[index]);
        Steer(entity, position, target, entity.Speed() * SpeedShare(path, index, position));
        // At index 0 both ends are the same point, and the distance to that point counts.
        if (DistanceToLine(position, from, target) > OffCourse)
        {
            var way = GameServices.PathService.FindPath(new Vector3(position, 0), new Vector3(path[^1], 0), smooth: false, penalty: false);
            // The new path begins at the guard. Without a way it is empty, and the next frame logs
            // that and arrives.
            entity.ReplaceSteeringFollowPath(0, way ?? []);
            return;
        }

        if (Vector2.DistanceSquared(target, position) < ReachedSqr && ++follow.currentIndex == path.Count)
        {
            Arrive(entity);
        }
    }

    private static void Steer(GameEntity entity, Vector2 position, Vector2 target, float maxSpeed)
    {
        var velocity = entity.velocity;
        var wish = ((target - position).Direction() * maxSpeed) - velocity.velocity;
        // The old velocity is bent, not replaced, which rounds the corners. With speed 2, mass 10
        // and velocity (0, 2), a target to the right gives the wish (2, -2) and the new velocity
        // (.4, 1.6).
        velocity.velocity = (velocity.velocity + (wish.ClampLength(MaxForce) * maxSpeed / velocity.mass)).ClampLength(maxSpeed);
        entity.physics.body.MovePosition(position + (velocity.velocity * Stage.Current.Clock.DeltaTime));
        entity.TurnTo(velocity.velocity);
    }

    /// <summary>Slow near the start and the end.</summary>
    private static float SpeedShare(List<Vector2> path, int index, Vector2 position)
    {
        if (index != 1 && index != path.Count - 1)
        {
            return 1;
        }

        var distanceSqr = Vector2.DistanceSquared(position, index == 1 ? path[0] : path[^1]);
        // At distance .6 the share is 2 * .36 = .72; from .5 inward it stays .5, so that the guard
        // gets away from the start.
        return distanceSqr <= SlowDistanceSqr ? MathF.Max(2 * distanceSqr, SlowestShare) : 1;
    }

    private static float DistanceToLine(Vector2 position, Vector2 from, Vector2 to)
    {
        var along = (to - from).Direction();
        // The line goes on beyond both points, so overshooting is not off course: (5, .3) is .3
        // from the line through (0, 0) and (4, 0).
        return Vector2.Distance(from + (along * Vector2.Dot(position - from, along)), position);
    }

    private static void Arrive(GameEntity entity)
    {
        // EnginePhysicsBody drifts on by its velocity once no more positions are set.
        entity.physics.body.velocity = Vector2.Zero;
        entity.RemoveSteeringFollowPath();
        entity.isDestinationReached = true;
    }
}
