using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>A patrolling guard walks to some place ahead of him.</summary>
public sealed class EnemyPatrolStateSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private readonly Collector<GameEntity> entered = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.EnemyPatrolState).NoneOf(GameMatcher.Destroyed));

    private readonly Collector<GameEntity> arrived = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.DestinationReached, GameMatcher.EnemyPatrolState).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        foreach (var guard in entered.TakeAll())
        {
            if (IsPatrolling(guard))
            {
                // Who was called while he attacked never went there. The pointer to him would warn of him for good.
                guard.ForgetTarget();
                guard.WalkTo(MoveHelper.GetRandomPosition(guard.rotation.angle, guard.position.value.Flat()), smooth: false);
            }
        }

        foreach (var guard in arrived.TakeAll())
        {
            if (IsPatrolling(guard))
            {
                guard.SendEnemyFSMEvent(EnemyStateEvents.Finished);
            }
        }
    }

    public void TearDown()
    {
        entered.Stop();
        arrived.Stop();
    }

    private static bool IsPatrolling(GameEntity guard) => guard is { isEnemyPatrolState: true, isDestroyed: false };
}
