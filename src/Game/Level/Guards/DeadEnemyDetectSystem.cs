/*
 * Pairs every healer in the group with every body on each run and asks GuardSight.SeesBody about
 * each pair. A healer who sees one is sent there through SendTo, which fires the Seek event and
 * then stores the place. HealSystem does the reviving, once he is within reach.
 */
using Quorvel.Ecs;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>A first-aider who sees somebody lie there goes to get him up, unless the drone keeps him busy.</summary>
public sealed class DeadEnemyDetectSystem(Contexts contexts) : IExecuteSystem
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(nameof(DeadEnemyDetectSystem));

    /// <summary>
    /// The Seek state answers a Seek event by entering itself again, so a healer already on his way
    /// is left out; otherwise he would start afresh on every run.
    /// </summary>
    private readonly Group<GameEntity> healers = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Healer).NoneOf(
        GameMatcher.EnemyAttackState, GameMatcher.EnemySeekState, GameMatcher.EnemyChaseState, GameMatcher.EnemySearchState, GameMatcher.Destroyed));

    private readonly Group<GameEntity> bodies = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.DeadEnemy).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (healers.Count == 0 || bodies.Count == 0 || !contexts.game.hasPlayer)
        {
            return;
        }

        // Gathered over all pairs, so the sound plays once per run however many healers see a
        // body.
        var isAlert = false;
        foreach (var healer in healers)
        {
            foreach (var body in bodies)
            {
                if (GuardSight.SeesBody(healer, body))
                {
                    isAlert = true;
                    healer.SendTo(body.position.value);
                    logger.Debug("Healer move to dead enemy!");
                }
            }
        }

        if (isAlert)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.ENEMY_ALERTED, 1, 1);
        }
    }
}
