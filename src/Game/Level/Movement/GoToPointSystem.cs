using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Walks entities straight from point to point, and tells for the rest of the frame when one has arrived. Whoever is in the
/// player's hand waits until it is let go.
/// </summary>
public sealed class GoToPointSystem(Contexts contexts) : IExecuteSystem, ICleanupSystem
{
    private const float TurnFactor = 200;

    private readonly Group<GameEntity> walking = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.GoToPoint).NoneOf(GameMatcher.Dragging));
    private readonly Group<GameEntity> arrived = contexts.game.GetGroup(GameMatcher.DestinationReached);

    public void Execute()
    {
        if (walking.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var entity in walking)
        {
            Walk(entity, deltaTime);
        }
    }

    public void Cleanup()
    {
        if (arrived.Count == 0)
        {
            return;
        }

        foreach (var entity in arrived)
        {
            entity.isDestinationReached = false;
        }
    }

    private static void Walk(GameEntity entity, float deltaTime)
    {
        var walk = entity.goToPoint;
        var position = entity.position.value.Flat();
        var points = walk.pathPoints ??= [position];
        if (points.Count == 0)
        {
            EngineLog.Error($"Cannot find path to {walk.position} from {entity.position.value}");
            Arrive(entity);
            return;
        }

        var way = points[0] - position;
        var direction = way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(way);
        var speed = entity.movementSpeed.baseSpeed * entity.movementSpeed.multiplier;
        var step = direction * speed * deltaTime;
        var next = position + step;
        if (way == Vector2.Zero || step.LengthSquared() > way.LengthSquared())
        {
            if (points.Count == 1)
            {
                next = points[0];
                Arrive(entity);
            }
            else
            {
                points.RemoveAt(0);
                entity.ReplaceGoToPoint(walk.position, points, walk.penalty);
            }
        }

        entity.ReplacePosition(new Vector3(next, 0));
        var angle = MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI;
        entity.ReplaceDirection(angle < 0 ? angle + 360 : angle, speed * TurnFactor);
    }

    private static void Arrive(GameEntity entity)
    {
        entity.RemoveGoToPoint();
        entity.isDestinationReached = true;
    }
}
