/*
 * Tests the guards who are not attacking against the drone with GuardSight.SeesDrone. For each who
 * sees it, Alert sends Seek events and the drone's place to the guards in reach, and the spotter
 * himself then gets the Attack event. One sound per run covers all spotters.
 */
using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A guard who sees the drone attacks it, and calls those nearby; one with a radio calls everybody.</summary>
public sealed class DetectSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> guards = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.EnemyFSM));

    /// <summary>
    /// Attackers are left out, so a guard raises the alarm when he begins to attack and not again
    /// until he has lost the drone.
    /// </summary>
    private readonly Group<GameEntity> watching = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.EnemyFSM).NoneOf(GameMatcher.EnemyAttackState, GameMatcher.Destroyed));

    public void Execute()
    {
        if (watching.Count == 0 || contexts.game.playerEntity is not { } drone)
        {
            return;
        }

        var (isAlert, isBigAlert) = (false, false);
        foreach (var guard in watching)
        {
            // Before the level begins nobody looks.
            if (guard.enemyFSM.currentState >= 0 && GuardSight.SeesDrone(guard, drone))
            {
                isAlert = true;
                isBigAlert |= guard.isRadio;
                Alert(guard, drone);
                // Alert may have put the spotter into Seek too, being at distance 0 from himself;
                // Seek answers Attack, so he still ends up attacking.
                guard.SendEnemyFSMEvent(EnemyStateEvents.Attack);
            }
        }

        if (isAlert)
        {
            AppServices.Audio.PlayEffect(isBigAlert ? Constants.Audio.Clip.ENEMY_BIG_ALERTED : Constants.Audio.Clip.ENEMY_ALERTED, 1, 1);
        }
    }

    private void Alert(GameEntity spotter, GameEntity drone)
    {
        var radius = drone.alertRadius.value;
        foreach (var guard in guards)
        {
            // Squares are compared, and the edge is outside: with a radius of 5, a guard at 4.9
            // (24.01 < 25) is called, one at exactly 5 is not.
            if (spotter.isRadio || Vector3.DistanceSquared(guard.position.value, spotter.position.value) < radius * radius)
            {
                guard.SendTo(drone.position.value);
            }
        }
    }
}
