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
    private const float ReachedSqr = .04f;

    /// <summary>Two who walk on one another look like one: the younger falls back until there is so much between them.</summary>
    private const float Distance = .8f;
    private const float FallBackShare = .35f;

    /// <summary>Who comes towards somebody passes him on the right, but is back on his path before its next point.</summary>
    private const float PassingDistance = 1.6f;
    private const float Aside = .3f;
    private const float WallMargin = .15f;
    private const float BackOnPath = .6f;
    private const float LookAhead = .4f;

    private readonly Group<GameEntity> guards = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Position).NoneOf(GameMatcher.Destroyed));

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

    private static bool IsSameWay(GameEntity entity, GameEntity other) =>
        other.hasSteeringFollowPath && Vector2.Dot(entity.velocity.velocity, other.velocity.velocity) > 0;

    private static bool IsFree(Vector2 place) =>
        LevelBoard.TryGet(out var grid) && grid.IsEmpty(LevelBoard.Obstacles, grid.Presenter.GetGridPosition(place), Vector2Int.One);

    private float FindHaste(GameEntity entity, Vector2 position)
    {
        foreach (var other in walking)
        {
            if (other.creationIndex < entity.creationIndex && IsSameWay(entity, other)
                && Vector2.DistanceSquared(other.position.value.Flat(), position) < Distance * Distance)
            {
                return FallBackShare;
            }
        }

        return 1;
    }

    /// <summary>The next point, or one to the right of the way there while somebody stands or comes along it.</summary>
    private Vector2 FindAim(GameEntity entity, Vector2 position, Vector2 from, Vector2 target)
    {
        if (Vector2.DistanceSquared(position, target) < BackOnPath * BackOnPath)
        {
            return target;
        }

        foreach (var other in guards)
        {
            if (other != entity && !IsSameWay(entity, other)
                && Vector2.DistanceSquared(other.position.value.Flat(), position) < PassingDistance * PassingDistance)
            {
                var along = (target - from).Direction();
                var right = new Vector2(along.Y, -along.X);
                var onPath = position + (along * LookAhead) - (right * Vector2.Dot(position - from, right));
                return IsFree(onPath + (right * (Aside + WallMargin))) ? onPath + (right * Aside) : target;
            }
        }

        return target;
    }

    private void Follow(GameEntity entity, SteeringFollowPathComponent follow, Vector2 position)
    {
        var (path, index) = (follow.path, follow.currentIndex);
        if (path is not { Count: > 0 })
        {
            EngineLog.Error($"Invalid path! {entity.position.value} {index}");
            Arrive(entity);
            return;
        }

        var (from, target) = (path[Math.Max(index - 1, 0)], path[index]);
        Steer(entity, position, FindAim(entity, position, from, target), entity.Speed() * SpeedShare(path, index, position) * FindHaste(entity, position));
        if (DistanceToLine(position, from, target) > OffCourse)
        {
            var way = GameServices.PathService.FindPath(new Vector3(position, 0), new Vector3(path[^1], 0), smooth: false, penalty: false);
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
        return distanceSqr <= SlowDistanceSqr ? MathF.Max(2 * distanceSqr, SlowestShare) : 1;
    }

    private static float DistanceToLine(Vector2 position, Vector2 from, Vector2 to)
    {
        var along = (to - from).Direction();
        return Vector2.Distance(from + (along * Vector2.Dot(position - from, along)), position);
    }

    private static void Arrive(GameEntity entity)
    {
        entity.physics.body.velocity = Vector2.Zero;
        entity.RemoveSteeringFollowPath();
        entity.isDestinationReached = true;
    }
}
