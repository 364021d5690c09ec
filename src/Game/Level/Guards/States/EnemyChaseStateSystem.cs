/*
 * Works from two collectors: guards who entered the chase get a path and a faster pace, and those
 * who arrived slow down and go on to Search through the Finished event. The path has two legs,
 * first to a free cell near the drone, then to a goal picked by MoveHelper.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>A guard who lost the drone runs to where it was, and on to where it seemed to go.</summary>
public sealed class EnemyChaseStateSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(nameof(EnemyChaseStateSystem));

    private readonly Collector<GameEntity> entered = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.EnemyChaseState).NoneOf(GameMatcher.Destroyed));

    private readonly Collector<GameEntity> arrived = contexts.game.CreateCollector(
        GameMatcher.AllOf(GameMatcher.DestinationReached, GameMatcher.EnemyChaseState).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        foreach (var guard in entered.TakeAll())
        {
            // A collected guard may have left the state or been destroyed since, so he is checked
            // again before anything is done to him.
            if (IsChasing(guard) && contexts.game.playerEntity is { } drone)
            {
                Enter(guard, drone);
            }
        }

        foreach (var guard in arrived.TakeAll())
        {
            if (IsChasing(guard))
            {
                guard.Halt();
                // The pace stays until it is set again, so the chase speed is taken back before he
                // moves on.
                guard.SetPace(Constants.Level.ENEMY_NORMAL_SPEED);
                guard.SendEnemyFSMEvent(EnemyStateEvents.Finished);
            }
        }
    }

    public void TearDown()
    {
        entered.Stop();
        arrived.Stop();
    }

    private static bool IsChasing(GameEntity guard) => guard is { isEnemyChaseState: true, isDestroyed: false };

    private void Enter(GameEntity guard, GameEntity drone)
    {
        guard.Halt();
        if (MoveHelper.GetRandomChasePosition() is not { } goal)
        {
            // With no goal he counts as arrived: the flag makes him match the second collector,
            // whose loop ends the chase.
            guard.isDestinationReached = true;
            return;
        }

        logger.Debug("Founded chase position :" + goal);
        guard.SetPace(Constants.Level.ENEMY_CHASE_SPEED);
        var level = contexts.game.levelGridEntity!.grid;
        // The drone may be over an obstacle, so the path leads to the nearest cell that is free of
        // one.
        var lostCell = level.GetNearestGridPosition(LevelBoard.Obstacles, drone.position.value, Vector2Int.One, maxIterations: 10);
        var lostAt = level.grid.Presenter.GetWorldPosition(lostCell);
        var path = guard.PathTo(lostAt, smooth: true);
        // A leg without a way adds no points, so if only the first is missing he heads straight
        // along the second.
        path.AddRange(GameServices.PathService.FindPath(new Vector3(lostAt, 0), goal, smooth: true, penalty: false) ?? []);
        guard.Follow(path);
    }
}
