using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The fall of a guard is heard by those near him, and they come running for the drone.</summary>
public sealed class AlertEnemiesSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.DeadEnemy)
{
    private readonly Group<GameEntity> guards = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.EnemyFSM));

    protected override void Execute(GameEntity body)
    {
        if (contexts.game.playerEntity is not { } drone)
        {
            return;
        }

        var radius = drone.alertRadius.value;
        foreach (var guard in guards)
        {
            if (Vector3.DistanceSquared(guard.position.value, body.position.value) < radius * radius)
            {
                guard.SendTo(drone.position.value);
            }
        }
    }
}
