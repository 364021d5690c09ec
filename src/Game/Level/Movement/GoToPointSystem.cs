/*
 * Walks entities that have a GoToPoint component by steps of speed times frame time. Walk plans
 * the points once, heads for the first in the list and drops it when a step would pass it; the
 * last one ends the walk through Arrive. Arrive sets isDestinationReached, to which
 * SetPlayerDirectionSystem reacts for the player, and the flag stays until Cleanup.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Walks entities straight from point to point, and tells for the rest of the frame when one has arrived.</summary>
public sealed class GoToPointSystem(Contexts contexts) : IExecuteSystem, ICleanupSystem
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> walking = contexts.game.GetGroup(GameMatcher.GoToPoint);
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

    /// <summary>For all who move, however they do.</summary>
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

    private void Walk(GameEntity entity, float deltaTime)
    {
        var walk = entity.goToPoint;
        var position = entity.position.value.Flat();
        var points = walk.pathPoints ??= Plan(entity, walk);
        if (points.Count == 0)
        {
            // Arrives even without a way, so that the order ends and the search is not left
            // pending.
            EngineLog.Error($"Cannot find path to {walk.position} from {entity.position.value}");
            Arrive(entity);
            return;
        }

        var way = points[0] - position;
        var direction = way.Direction();
        var step = direction * entity.Speed() * deltaTime;
        var next = position + step;
        // On the point itself the step is zero too, and so not longer than the way; hence the
        // first test.
        if (way == Vector2.Zero || step.LengthSquared() > way.LengthSquared())
        {
            if (points.Count == 1)
            {
                next = points[0];
                Arrive(entity);
            }
            else
            {
                // The full step is kept: from .1 before the point, a step of .25 ends .15 past it,
                // and the next frame heads on from there.
                points.RemoveAt(0);
                entity.ReplaceGoToPoint(walk.position, points, walk.penalty);
            }
        }

        entity.ReplacePosition(new Vector3(next, 0));
        entity.TurnTo(direction);
    }

    private List<Vector2> Plan(GameEntity entity, GoToPointComponent walk)
    {
        var position = entity.position.value;
        // Outside the level state nothing is searched: the only point is where the entity stands,
        // so Walk lets it arrive in the same frame.
        if (gameContext.gameState.currentState != GameState.Level)
        {
            return [position.Flat()];
        }

        var path = GameServices.PathService.FindPath(position, new Vector3(walk.position, 0), smooth: true, walk.penalty) ?? [];
        // The path begins with the walker's own position, which is no goal.
        if (path.Count > 1)
        {
            path.RemoveAt(0);
        }

        return path;
    }

    private static void Arrive(GameEntity entity)
    {
        entity.RemoveGoToPoint();
        entity.isDestinationReached = true;
    }
}
