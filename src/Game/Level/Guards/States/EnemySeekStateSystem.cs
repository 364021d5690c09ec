/*
 * Takes a called guard from surprise to arrival. On entering the seek state he is halted and given
 * a short warning; when that has run out he follows a path to the position stored in his seek
 * target; on arrival, or if the player is gone when he should start running, he drops the target
 * and reports that he is finished. The warning component is the clock between the first two steps.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A guard who was called starts in surprise, and then runs to the place.</summary>
public sealed class EnemySeekStateSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private const float WARNING_TIME = .375f;

    private readonly Collector<GameEntity> entered = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.EnemySeekState).NoneOf(GameMatcher.Destroyed));

    private readonly Collector<GameEntity> arrived = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.EnemySeekState, GameMatcher.DestinationReached).NoneOf(GameMatcher.Destroyed));

    private readonly Group<GameEntity> warned = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Warning).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        foreach (var guard in entered.TakeAll())
        {
            // A guard who is still startled keeps his running warning, so being called again does
            // not start it over.
            if (guard is { isEnemySeekState: true, hasWarning: false } && contexts.game.hasPlayer)
            {
                guard.AddWarning(WARNING_TIME);
                guard.Halt();
            }
        }

        foreach (var guard in warned)
        {
            guard.warning.duration -= Stage.Current.Clock.DeltaTime;
            // A warning added above is counted in the same call. With steps of .1 it goes .275,
            // .175, .075, -.025, so he runs in the fourth.
            if (guard.warning.duration <= 0)
            {
                guard.RemoveWarning();
                Run(guard);
            }
        }

        foreach (var guard in arrived.TakeAll())
        {
            if (guard.isEnemySeekState)
            {
                guard.isDestinationReached = false;
                Finish(guard);
            }
        }
    }

    public void TearDown()
    {
        entered.Stop();
        arrived.Stop();
    }

    private void Run(GameEntity guard)
    {
        // The group of warned guards does not ask for the seek state, so one who has left it
        // meanwhile loses his warning but must not run.
        if (!guard.isEnemySeekState)
        {
            return;
        }

        if (!contexts.game.hasPlayer)
        {
            Finish(guard);
            return;
        }

        guard.SetPace(Constants.Level.ENEMY_SEEK_SPEED);
        var place = guard.seekTarget.targetPosition.Flat();
        var path = guard.PathTo(place, smooth: true);
        // An empty path stays empty; the exact place is only added behind a way that was found.
        if (guard.isHealer && path.Count > 0)
        {
            // Ways end in the middle of a cell, from where he may not reach who lies at its edge.
            path.Add(place);
        }

        guard.Follow(path);
    }

    private static void Finish(GameEntity guard)
    {
        guard.SetPace(Constants.Level.ENEMY_NORMAL_SPEED);
        guard.ForgetTarget();
        guard.SendEnemyFSMEvent(EnemyStateEvents.Finished);
    }
}
