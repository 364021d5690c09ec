using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Asks the world of shapes for entities. Casts see only the first thing in the way: when that shows no entity the answer
/// is null, whatever stands behind it. An entity of another class than asked for is an error.
/// </summary>
public static class EntityPhysicsExtensions
{
    private static PhysicsWorld World => Stage.Current.Physics;

    public static TEntity? EntityRaycast<TEntity>(Vector2 from, Vector2 direction, float distance, int layerMask)
        where TEntity : Entity => World.Raycast(from, direction, distance, layerMask, out var hit) ? ValidateHit<TEntity>(hit.Collider.Node) : null;

    /// <summary>The path of a circle that moves along the direction.</summary>
    public static TEntity? EntityCircleRaycast<TEntity>(Vector2 from, Vector2 direction, float radius, float distance, int layerMask)
        where TEntity : Entity => World.CircleCast(from, radius, direction, distance, layerMask, out var hit) ? ValidateHit<TEntity>(hit.Collider.Node) : null;

    public static TEntity? EntityLinecast<TEntity>(Vector2 start, Vector2 end, int layerMask)
        where TEntity : Entity => World.Linecast(start, end, layerMask, out var hit) ? ValidateHit<TEntity>(hit.Collider.Node) : null;

    /// <summary>One of the things that the circle touches.</summary>
    public static TEntity? EntityCircleOverlap<TEntity>(Vector2 from, float radius, int layerMask)
        where TEntity : Entity => World.CircleOverlap(from, radius, layerMask) is { } collider ? ValidateHit<TEntity>(collider.Node) : null;

    /// <summary>The entity that the scene object itself shows; its parents and children have no say.</summary>
    public static TEntity? ValidateHit<TEntity>(SceneNode hit)
        where TEntity : Entity => (TEntity?)hit.Get<EntityLink>()?.Entity;
}
