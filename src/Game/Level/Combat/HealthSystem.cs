/*
 * Marks entities as destroyed when their health is zero or below. An entity with an enemy
 * component first passes through Fall, which creates the body, counts the kill if a level session
 * exists, and sends the event and the sound.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Whoever has no health left goes. A guard leaves his body behind.</summary>
public sealed class HealthSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.Health)
{
    protected override void Execute(GameEntity entity)
    {
        if (entity.health.value > 0)
        {
            return;
        }

        // Fall still reads id, position and rotation, so it comes before the mark.
        if (entity.hasEnemy)
        {
            Fall(entity);
        }

        entity.isDestroyed = true;
    }

    private void Fall(GameEntity guard)
    {
        guard.isKilled = true;
        GameServices.Entity.CreateDeadEnemy(
            guard.id.value,
            guard.position.value.Flat(),
            guard.rotation.angle,
            contexts.game.hasLevelSession ? contexts.game.levelSession.data.enemySkin : null);
        if (contexts.game.hasLevelSession)
        {
            contexts.game.levelSession.data.enemyKilled++;
        }

        // The indicator is an entity of its own and has to be marked separately.
        if (guard.hasIndicated)
        {
            guard.indicated.indicator.isDestroyed = true;
        }

        TutorialEvents.OnEnemyKilled.Dispatch();
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.ENEMY_DEATH, 1, 1);
    }
}
