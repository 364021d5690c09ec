/*
 * Compares the distance of every healer to every body on each run and revives the bodies within
 * reach. The healer's state does not matter, so one who merely passes by helps too. Reviving marks
 * the body as destroyed and builds a new guard from its id, place and rotation.
 */
using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A first-aider who reaches a fallen guard gets him up again.</summary>
public sealed class HealSystem(Contexts contexts) : IExecuteSystem
{
    private const float Reach = Constants.Level.HEAL_DISTANCE;

    private readonly Group<GameEntity> bodies = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.DeadEnemy).NoneOf(GameMatcher.Destroyed));
    private readonly Group<GameEntity> healers = contexts.game.GetGroup(
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Healer).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (bodies.Count == 0 || healers.Count == 0)
        {
            return;
        }

        foreach (var healer in healers)
        {
            foreach (var body in bodies)
            {
                if (Vector3.DistanceSquared(healer.position.value, body.position.value) <= Reach * Reach)
                {
                    Revive(body);
                }
            }
        }
    }

    private void Revive(GameEntity body)
    {
        // Takes the body out of the group, which leaves out destroyed entities, so it is not
        // revived again on later runs.
        body.isDestroyed = true;
        var skin = contexts.game.hasLevelSession ? contexts.game.levelSession.data.enemySkin : null;
        var guard = GameServices.Entity.CreateEnemy(body.deadEnemy.enemyId, body.position.value, skin, body.rotation.angle, isTutorialLevel: false);
        guard.isRevivedEnemy = true;
        // Until this call the current state is -1 and the guard ignores all events; it puts him
        // into Patrol, the start state outside the tutorial.
        guard.StartEnemyFSM();
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.ENEMY_REVIVED, 1, 1);
    }
}
