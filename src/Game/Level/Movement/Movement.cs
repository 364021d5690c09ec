using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What all who move have in common.</summary>
internal static class Movement
{
    /// <summary>Degrees a second for each unit of speed: the fast turn fast.</summary>
    private const float TurnFactor = 200;

    /// <summary>World units a second at this moment.</summary>
    public static float Speed(this GameEntity entity) => entity.movementSpeed.baseSpeed * entity.movementSpeed.multiplier;

    public static void TurnTo(this GameEntity entity, Vector2 direction) => entity.TurnTo(direction.Bearing());

    public static void TurnTo(this GameEntity entity, float angle) => entity.ReplaceDirection(angle, entity.Speed() * TurnFactor);

    /// <summary>A direction of length 1, or none where there is none.</summary>
    public static Vector2 Direction(this Vector2 way) => way == Vector2.Zero ? way : Vector2.Normalize(way);

    public static Vector2 ClampLength(this Vector2 way, float length) => way.Length() is var own && own > length ? way * (length / own) : way;
}
