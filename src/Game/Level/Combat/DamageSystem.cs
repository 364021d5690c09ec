using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Takes off the hits of a frame, first from the drone's shield and then from the health.</summary>
public sealed class DamageSystem(Contexts contexts) : ReactiveSystem<GameEntity>(
    contexts.game, GameMatcher.AllOf(GameMatcher.Health, GameMatcher.Damage).NoneOf(GameMatcher.Destroyed))
{
    // Nobody is lost while learning to fly.
    private const float LeastInTutorial = 1;

    protected override void Execute(GameEntity entity)
    {
        var (max, health) = (entity.health.max, entity.health.value);
        foreach (var hit in entity.damage.list)
        {
            health -= TakeOffShield(entity, hit.damage);
            if (entity.hasPlayer && contexts.game is { hasLevelSession: true, levelSession.data.levelId: Constants.Level.TUTORIAL_LEVEL_ID })
            {
                health = MathF.Max(health, LeastInTutorial);
            }
        }

        entity.ReplaceHealth(max, health);
        entity.RemoveDamage();
    }

    /// <summary>What the shield lets through.</summary>
    private static float TakeOffShield(GameEntity entity, float damage)
    {
        if (!entity.hasDroneShield)
        {
            return damage;
        }

        var shield = entity.droneShield.value;
        entity.ReplaceDroneShield(MathF.Max(shield - damage, 0));
        return MathF.Max(damage - shield, 0);
    }
}
