using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A drone on its way switches off the guard it touches, unless he holds his shield between them: that throws it back.</summary>
public sealed class PlayerHitSystem(Contexts contexts) : IExecuteSystem
{
    private const float Reach = .4f;
    private const float DroneRadius = .3f;
    private const float Strength = 1;
    private const float FirstSteps = .5f;

    /// <summary>Who flies within 60 degrees of a guard wants past him. It is the cosine of the angle to the way straight back.</summary>
    private const float PastGuard = -.5f;

    private readonly int enemyLayerMask = CollisionLayers.Mask("Enemy");
    private readonly int shieldLayerMask = CollisionLayers.Mask("Shield");
    private readonly int obstacleLayerMask = CollisionLayers.Mask("Obstacle");
    private readonly int pushLayerMask = CollisionLayers.Mask("Obstacle", "Enemy");

    public void Execute()
    {
        // A way that is still to be planned moves nobody. It would be lost to the next push, and the drone held fast at a wall.
        // Whoever has just arrived was on its way: a drone in the middle of a cell has no farther to go to the guard in it.
        if (contexts.game.playerEntity is not { hasFollowPath: true } drone
            || (drone.followPath.pathPoints is null && !drone.isDestinationReached))
        {
            return;
        }

        var position = drone.position.value.Flat();
        if (EntityPhysicsExtensions.EntityCircleOverlap<GameEntity>(position, Reach, enemyLayerMask) is not { hasHealth: true } guard)
        {
            return;
        }

        if (guard.isShield && EntityPhysicsExtensions.EntityLinecast<GameEntity>(position, guard.position.value.Flat(), shieldLayerMask) is not null)
        {
            ThrowBack(drone, guard);
        }
        else
        {
            Strike(drone, guard);
        }
    }

    private static void Strike(GameEntity drone, GameEntity guard)
    {
        var place = guard.position.value.Flat();
        GameServices.Entity.CreateAnimationFX("KillFX", place);
        guard.AddDamage((place - drone.position.value.Flat()).Direction(), drone, Strength);
        AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.DRONE_ATTACK, 1, 1);
    }

    private void ThrowBack(GameEntity drone, GameEntity guard)
    {
        if (drone.hasPush)
        {
            return;
        }

        var position = drone.position.value.Flat();
        var away = (position - guard.position.value.Flat()).Direction();
        var hasRoom = HasRoom(position, away, guard, out var landing);

        // Between a wall and the shield each order to leave would be lost to the next push, and the drone held fast.
        if (!hasRoom && drone.followPath.pathPoints is { } way
            && Vector2.Dot((FindNextPlace(way, drone.pathInfo, position) - position).Direction(), away) > PastGuard)
        {
            return;
        }

        drone.AddPush(landing);
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.ENEMY_SHIELD_HIT, 1, 1);
    }

    /// <summary>
    /// Where the way leads next. Its end may lie on the other side of the guard, and its first steps lead to the middle of the
    /// cell, wherever that is.
    /// </summary>
    private static Vector2 FindNextPlace(List<Vector2> way, PathInfoComponent info, Vector2 position)
    {
        var next = info.targetPoint;
        while (next < way.Count - 1 && Vector2.Distance(way[next], position) < FirstSteps)
        {
            next++;
        }

        return way[next];
    }

    /// <summary>Whether nothing stops the throw before its end.</summary>
    private bool HasRoom(Vector2 position, Vector2 away, GameEntity guard, out Vector2 landing)
    {
        const float distance = Constants.Level.PLAYER_PUSH_DISTANCE;
        var world = Stage.Current.Physics;
        var isBlocked = world.CircleCast(position, DroneRadius, away, distance, pushLayerMask, out var hit);

        // Who runs into the drone overlaps it at once. He must not hold it back, or it could never get away from him.
        if (isBlocked && hit.Distance == 0 && EntityPhysicsExtensions.ValidateHit<GameEntity>(hit.Collider.Node) == guard)
        {
            isBlocked = world.CircleCast(position, DroneRadius, away, distance, obstacleLayerMask, out hit);
        }

        landing = isBlocked ? hit.Point : position + (away * distance);
        return !isBlocked;
    }
}
