/*
 * Holds each attacking guard in place and turns him to the drone on every run. When the drone is
 * gone or hidden he gets the Lost event, which leads to Chase, or back to idling in a tutorial
 * level.
 */
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>An attacking guard stands and turns with the drone for as long as no wall hides it.</summary>
public sealed class EnemyAttackStateSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> attacking = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.EnemyAttackState).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (attacking.Count == 0)
        {
            return;
        }

        var drone = contexts.game.playerEntity;
        foreach (var guard in attacking)
        {
            if (drone is null)
            {
                guard.SendEnemyFSMEvent(EnemyStateEvents.Lost);
                continue;
            }

            guard.Halt();
            // The view cone is not asked, so a drone that slips behind him is still followed, as
            // far as GuardSight's ray of 20 reaches.
            if (GuardSight.HasInSight(guard, drone))
            {
                guard.ReplaceRotation((drone.position.value - guard.position.value).Flat().Bearing());
            }
            else
            {
                guard.SendEnemyFSMEvent(EnemyStateEvents.Lost);
            }
        }
    }
}
