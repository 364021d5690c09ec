using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Physics;

namespace Quorvel.Shadeforge;

/// <summary>What a guard sees: the one answer for what he does and for what the player is shown of it.</summary>
public static class GuardSight
{
    private const float RadiusMargin = .25f;
    private const float AngleMargin = 2.5f;
    private const float RayLength = 20;

    // From here on, in cells and degrees outside the cone, the drone comes close to being seen.
    private const float NearDistance = 1;
    private const float NearAngle = 30;

    private static readonly int droneMask = CollisionLayers.Mask("Obstacle", "Player");
    private static readonly int bodyMask = CollisionLayers.Mask("Obstacle", "DeadEnemy");

    /// <summary>How far he sees. The margin makes up for the size of what he looks for.</summary>
    public static float Range(GameEntity guard) => guard.fieldOfView.radius + RadiusMargin;

    /// <summary>How far he sees to each side of where he faces, in degrees.</summary>
    public static float HalfAngle(GameEntity guard) => (guard.fieldOfView.angle * .5f) + AngleMargin;

    public static bool SeesDrone(GameEntity guard, GameEntity drone) =>
        IsInCone(guard, drone.position.value) && HasInSight(guard, drone);

    /// <summary>A body behind another one is seen as well: he only knows that somebody lies there.</summary>
    public static bool SeesBody(GameEntity guard, GameEntity body) =>
        IsInCone(guard, body.position.value) && FirstInWay(guard, body.position.value, bodyMask) is { hasDeadEnemy: true };

    /// <summary>Whether nothing stands between him and the drone, wherever he looks.</summary>
    public static bool HasInSight(GameEntity guard, GameEntity drone) => FirstInWay(guard, drone.position.value, droneMask) is { hasPlayer: true };

    /// <summary>How near the drone is to being seen by him: 1 when it is, 0 far from his cone or behind a wall.</summary>
    public static float Awareness(GameEntity guard, GameEntity drone)
    {
        var outside = Vector3.Distance(drone.position.value, guard.position.value) - Range(guard);
        var aside = AngleTo(guard, drone.position.value) - HalfAngle(guard);
        var awareness = 1 - Math.Clamp(MathF.Max(outside / NearDistance, aside / NearAngle), 0, 1);
        return awareness > 0 && HasInSight(guard, drone) ? awareness : 0;
    }

    private static bool IsInCone(GameEntity guard, Vector3 point)
    {
        var range = Range(guard);
        return Vector3.DistanceSquared(point, guard.position.value) < range * range && AngleTo(guard, point) < HalfAngle(guard);
    }

    private static float AngleTo(GameEntity guard, Vector3 point) =>
        MathF.Abs(MathF.IEEERemainder((point - guard.position.value).Flat().Bearing() - guard.rotation.angle, 360));

    private static GameEntity? FirstInWay(GameEntity guard, Vector3 point, int mask)
    {
        var from = guard.position.value.Flat();
        return EntityPhysicsExtensions.EntityRaycast<GameEntity>(from, point.Flat() - from, RayLength, mask);
    }
}
