/*
 * Checks that ray, line, circle and overlap queries lead from a collider to the game entity its
 * node shows. Each test fills the static Stage.Current through Place and then calls
 * EntityPhysicsExtensions, whose queries are given no stage and so depend on the one set last.
 * xUnit builds the class anew for each test, so the constructor gives each one an empty stage and
 * a fresh guard.
 */
using System.Numerics;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Entities.Tests;

public class PhysicsQueryTests
{
    private const int Everything = CollisionLayers.All;

    private readonly GameEntity guard = new Contexts().game.CreateEntity();

    public PhysicsQueryTests() => Stage.Current = new Stage();

    [Fact]
    public void A_hit_leads_to_the_entity_shown_there()
    {
        Place(3, "Enemy", guard);
        Assert.Same(guard, EntityPhysicsExtensions.EntityRaycast<GameEntity>(Vector2.Zero, Vector2.UnitX, 20, Everything));
        Assert.Same(guard, EntityPhysicsExtensions.EntityLinecast<GameEntity>(Vector2.Zero, new Vector2(5, 0), Everything));
        // The centre runs at height 0.7, but with radius 0.5 the lower edge passes at 0.2, low
        // enough to touch the collider.
        Assert.Same(guard, EntityPhysicsExtensions.EntityCircleRaycast<GameEntity>(new Vector2(0, 0.7f), Vector2.UnitX, 0.5f, 20, Everything));
        Assert.Same(guard, EntityPhysicsExtensions.EntityCircleOverlap<GameEntity>(new Vector2(2.3f, 0), 0.4f, Everything));

        Assert.Null(EntityPhysicsExtensions.EntityRaycast<GameEntity>(Vector2.Zero, Vector2.UnitX, 2, Everything));
        Assert.Null(EntityPhysicsExtensions.EntityRaycast<GameEntity>(Vector2.Zero, Vector2.UnitX, 20, CollisionLayers.Mask("Player")));
        // An entity of another kind raises an exception instead of passing for a miss.
        Assert.Throws<InvalidCastException>(() => EntityPhysicsExtensions.EntityRaycast<QuestEntity>(Vector2.Zero, Vector2.UnitX, 20, Everything));
    }

    [Fact]
    public void A_wall_hides_what_stands_behind_it()
    {
        Place(3, "Enemy", guard);
        Place(1, "Obstacle", null);
        // The wall at 1 is hit first and has no EntityLink, so the answer is null and the search
        // does not go on to 3.
        Assert.Null(EntityPhysicsExtensions.EntityRaycast<GameEntity>(Vector2.Zero, Vector2.UnitX, 20, Everything));
        Assert.Same(guard, EntityPhysicsExtensions.EntityRaycast<GameEntity>(Vector2.Zero, Vector2.UnitX, 20, CollisionLayers.Mask("Enemy")));
    }

    [Fact]
    public void Only_the_object_that_was_hit_counts()
    {
        var view = Place(3, "Enemy", guard);
        var part = new SceneNode("Part") { Parent = view };
        // The link sits on the parent, and the parent is not searched.
        Assert.Null(EntityPhysicsExtensions.ValidateHit<GameEntity>(part));
        view.Get<EntityLink>()!.Entity = null;
        Assert.Null(EntityPhysicsExtensions.ValidateHit<GameEntity>(view));
    }

    private static SceneNode Place(float x, string layer, GameEntity? entity)
    {
        var node = Stage.Current.Add("View");
        node.Layer = layer;
        node.WorldPosition = new Vector3(x, 0, 0);
        node.Add<CircleCollider>();
        if (entity is not null)
        {
            node.Add<EntityLink>().Entity = entity;
        }

        return node;
    }
}
