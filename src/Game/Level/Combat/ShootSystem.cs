/*
 * Runs a timer for each guard that has both a shooter and the attack state, and creates a bullet
 * when it passes the guard's rate. Fire also sets isShoot, which Cleanup takes back. Without a
 * drone or an active level Execute returns early, and the timers stand still.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Attacking guards fire at the drone, each as fast and as well as he can, until the level is decided.</summary>
public sealed class ShootSystem(Contexts contexts) : IExecuteSystem, ICleanupSystem
{
    private readonly Group<GameEntity> shooting = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Shooter, GameMatcher.EnemyAttackState));
    private readonly Group<GameEntity> fired = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Shooter, GameMatcher.Shoot));

    public void Execute()
    {
        if (shooting.Count == 0 || contexts.game.playerEntity is not { } drone || contexts.game.levelSessionEntity is not { isLevelActive: true })
        {
            return;
        }

        foreach (var guard in shooting)
        {
            var shooter = guard.shooter;
            shooter.timer += Stage.Current.Clock.DeltaTime;
            if (shooter.timer > shooter.rate)
            {
                // What ran over the rate is dropped, and a guard fires at most once per frame.
                shooter.timer = 0;
                Fire(guard, drone);
            }
        }
    }

    public void Cleanup()
    {
        foreach (var guard in fired)
        {
            guard.isShoot = false;
        }
    }

    private static void Fire(GameEntity guard, GameEntity drone)
    {
        var from = guard.position.value.Flat();
        var aim = drone.position.value.Flat() - from;
        // Accuracy 1 gives no spread; .9 gives up to .1 pi, or 18 degrees, to either side; 0 lets
        // the shot go in any direction.
        var spread = (1 - guard.shooter.accuracy) * MathF.PI;
        var direction = Vector2.Transform(aim, Matrix3x2.CreateRotation(RandomSource.Shared.Float(-spread, spread)));
        GameServices.Entity.CreateProjectile("Bullet", from, direction.Direction(), guard.shooter.damage, guard.shooter.projectileSpeed);
        guard.isShoot = true;
        AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.ENEMY_SHOOTING, 1, 1);
    }
}
