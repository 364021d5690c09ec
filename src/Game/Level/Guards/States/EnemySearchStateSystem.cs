/*
 * Drives guards in the search state through three passes per Execute. Guards who have just entered
 * get a fresh time budget, the search pace and a first random place to walk to; guards who have
 * arrived get another place; then the time of the searching guards runs down until the state
 * machine is told that the search is finished. The passes depend on their order, because the
 * second clears the arrival flag that the third looks at.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A searching guard hurries from place to place nearby until he gives up.</summary>
public sealed class EnemySearchStateSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private static readonly Matcher<GameEntity> inSearch =
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.EnemySearchState).NoneOf(GameMatcher.Destroyed);

    private readonly Collector<GameEntity> entered = contexts.game.CreateCollector(inSearch.Added());
    private readonly Group<GameEntity> searching = contexts.game.GetGroup(inSearch);

    private readonly Collector<GameEntity> arrived = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.DestinationReached, GameMatcher.EnemySearchState).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        foreach (var guard in entered.TakeAll())
        {
            // The collector remembers who matched at some moment since the last call, so a guard
            // may have left the state or been destroyed by now.
            if (IsSearching(guard))
            {
                guard.enemySearchState.duration = Constants.Level.SEARCH_STATE_TIME;
                guard.SetPace(Constants.Level.ENEMY_SEARCH_SPEED);
                LookElsewhere(guard);
            }
        }

        foreach (var guard in arrived.TakeAll())
        {
            if (IsSearching(guard))
            {
                // Cleared before he walks on: his next arrival must set the flag anew to bring him
                // back into the collector.
                guard.isDestinationReached = false;
                LookElsewhere(guard);
            }
        }

        foreach (var guard in searching)
        {
            if (!guard.isDestinationReached)
            {
                CountDown(guard);
            }
        }
    }

    public void TearDown()
    {
        entered.Stop();
        arrived.Stop();
    }

    private static bool IsSearching(GameEntity guard) => guard is { hasEnemySearchState: true, isDestroyed: false };

    private static void LookElsewhere(GameEntity guard) =>
        guard.WalkTo(MoveHelper.GetRandomPosition(guard.rotation.angle, guard.position.value.Flat()), smooth: true);

    private static void CountDown(GameEntity guard)
    {
        guard.enemySearchState.duration -= Stage.Current.Clock.DeltaTime;
        // Zero counts as over: with .01 left and a step of .02 the value falls to -.01, and he
        // returns to normal pace before the event goes out.
        if (guard.enemySearchState.duration <= 0)
        {
            guard.SetPace(Constants.Level.ENEMY_NORMAL_SPEED);
            guard.SendEnemyFSMEvent(EnemyStateEvents.Finished);
        }
    }
}
