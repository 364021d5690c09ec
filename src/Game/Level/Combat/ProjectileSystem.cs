/*
 * Moves each shot once per frame and settles what it meets. Fly casts a line over the stretch of
 * this frame; a hit on the drone goes on to Hit, which lets it dodge or notes the damage with
 * AddDamage, to be taken off by DamageSystem. Shots that end are only marked destroyed, which
 * takes them out of the flying group.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shots fly straight until a wall stops them or they reach the drone, which may dodge.</summary>
public sealed class ProjectileSystem(Contexts contexts) : IExecuteSystem
{
    private const float MAX_LIFETIME = 5;
    private const float TextDuration = .5f;

    private static readonly Color dodgeColor = new(0, 1, 0);
    private static readonly Color hitColor = new(1, 0, 0);

    private readonly int layerMask = CollisionLayers.Mask("Obstacle", "Player");
    private readonly Group<GameEntity> flying = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Projectile).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (flying.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var shot in flying)
        {
            Fly(shot, deltaTime);
        }
    }

    private void Fly(GameEntity shot, float deltaTime)
    {
        var projectile = shot.projectile;
        var start = shot.position.value.Flat();
        var end = start + (projectile.direction * projectile.speed * deltaTime);
        // The line covers the whole step from start to end, so a fast shot cannot skip a thin wall
        // between two frames.
        if (EntityPhysicsExtensions.EntityLinecast<GameEntity>(start, end, layerMask) is { } target)
        {
            if (target.hasPlayer)
            {
                Hit(target, shot);
            }

            // Walls, dodged hits and hits after the level is decided all use up the shot.
            shot.isDestroyed = true;
        }

        projectile.lifetime += deltaTime;
        if (projectile.lifetime > MAX_LIFETIME)
        {
            shot.isDestroyed = true;
        }

        shot.ReplacePosition(new Vector3(end, 0));
    }

    private void Hit(GameEntity drone, GameEntity shot)
    {
        // Whoever has won with shots still in the air has won.
        if (contexts.game.levelSessionEntity is not { isLevelActive: true })
        {
            return;
        }

        // The percentage is a share from 0 to 1: at .25 about one shot in four is dodged.
        if (RandomSource.Shared.Float(0, 1) <= drone.dodge.percentage)
        {
            FloatingTextManager.ShowAt(drone.position.value.Flat(), "Dodge!", dodgeColor, TextDuration);
            return;
        }

        var damage = shot.projectile.damage;
        drone.AddDamage(shot.projectile.direction, shot, damage);
        FloatingTextManager.ShowAt(drone.position.value.Flat(), $"-{damage}", hitColor, TextDuration);
    }
}
