using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A guard who was called starts in surprise, and then runs to the place.</summary>
public sealed class EnemySeekStateSystem(Contexts contexts) : IExecuteSystem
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
            if (guard is { isEnemySeekState: true, hasWarning: false } && contexts.game.hasPlayer)
            {
                guard.AddWarning(WARNING_TIME);
                guard.Halt();
            }
        }

        foreach (var guard in warned)
        {
            guard.warning.duration -= Stage.Current.Clock.DeltaTime;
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

    private void Run(GameEntity guard)
    {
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
        guard.WalkTo(FindOwnPlace(guard, guard.seekTarget.targetPosition), smooth: true);
    }

    /// <summary>The place itself, or a free cell beside it when a colleague is on his way there: two who stand on each other look like one.</summary>
    private Vector2 FindOwnPlace(GameEntity guard, Vector3 place)
    {
        if (!Elbowroom.IsTaken(place.Flat(), guard.position.value.Flat()) || !LevelBoard.TryGet(out var grid))
        {
            return place.Flat();
        }

        // Beyond the edge of the board counts as free there.
        foreach (var cell in contexts.game.levelGridEntity!.grid.GetEmptyNeighbourGridPositions(LevelBoard.Obstacles, place))
        {
            if (grid.IsEmpty(LevelBoard.Obstacles, cell, Vector2Int.One) && !Elbowroom.IsTaken(grid.Presenter.GetWorldPosition(cell), guard.position.value.Flat()))
            {
                return grid.Presenter.GetWorldPosition(cell);
            }
        }

        return place.Flat();
    }

    private static void Finish(GameEntity guard)
    {
        guard.SetPace(Constants.Level.ENEMY_NORMAL_SPEED);
        guard.ForgetTarget();
        guard.SendEnemyFSMEvent(EnemyStateEvents.Finished);
    }
}
