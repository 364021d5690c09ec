using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>
/// A tap sends the drone: to a free cell, or after a guard. A drag looks round. Every tap gets its answer at once; while the
/// whole level is shown the drone only takes note, and sets off when everybody may move.
/// </summary>
public sealed class LevelInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    private const float GuardReach = 1f;
    private const float TapVolume = .6f;

    private static readonly Func<GameEntity, bool> isGuard = static entity => entity.hasEnemy;

    private Vector2 startPosition;
    private Vector2 lastFingerWorldPosition;
    private Vector2? plan;
    private bool isDragging;
    private bool isDown;
    private GameEntity cameraEntity = null!;

    protected override bool Filter => gameContext is { playerEntity: not null, levelSessionEntity.isLevelActive: true } || IsStarting;

    private bool IsStarting => gameContext is { playerEntity: not null, isStartLevel: true };

    protected override void AfterInitialize() => cameraEntity = gameContext.cameraEntity!;

    protected override void OnDown(InputEntity entity)
    {
        isDown = true;
        startPosition = entity.finger.screenPosition;
        lastFingerWorldPosition = entity.WorldPoint();
    }

    /// <summary>The point of the world that was touched stays under the finger.</summary>
    protected override void OnDrag(InputEntity entity)
    {
        if (!isDown || cameraEntity.isLevelCameraLocked)
        {
            return;
        }

        isDragging |= Vector2.DistanceSquared(startPosition, entity.finger.screenPosition) >= DragThresholdSqr;
        if (IsStarting)
        {
            // The view moves by itself, away from under the finger.
            lastFingerWorldPosition = entity.WorldPoint();
            return;
        }

        if (!isDragging)
        {
            return;
        }

        cameraEntity.isCameraDragging = true;
        var delta = entity.WorldPoint() - lastFingerWorldPosition;
        cameraEntity.ReplaceCameraPosition(cameraEntity.position.value - new Vector3(delta, 0f), false);
    }

    protected override void OnUp(InputEntity entity)
    {
        if (isDown && !isDragging)
        {
            MovePlayer(entity.WorldPoint());
        }

        Release();
    }

    /// <summary>A level may end under a held finger. Its lift must not count for the next one.</summary>
    protected override void AfterExecute()
    {
        if (!Filter)
        {
            plan = null;
            Release();
        }
        else if (plan is { } place && !IsStarting)
        {
            plan = null;
            MovePlayer(place);
        }
    }

    private static void Answer(string effect, Vector2 place, string sound)
    {
        GameServices.Entity.CreateAnimationFX(effect, place);
        AppServices.Audio.PlayEffect(sound, TapVolume);
    }

    private void Release() => isDown = isDragging = cameraEntity.isCameraDragging = false;

    private void MovePlayer(Vector2 tap)
    {
        if (gameContext.levelGridEntity is not { } board)
        {
            ErrorReporting.RecordException("Missing entity", "Level grid entity is missing!");
            return;
        }

        var grid = board.grid.grid;
        if (!GridHelper.IsInBounds(grid.Size, grid.Presenter.GetGridPosition(tap)))
        {
            Answer("TapDeniedFX", tap, "collapsed");
            return;
        }

        if (IsStarting)
        {
            plan = tap;
            Answer("TapFloorFX", tap, "tap");
            return;
        }

        var drone = gameContext.playerEntity!;
        if (drone.hasFollowPath)
        {
            drone.RemoveFollowPath();
        }

        if (drone.hasGoToEntity)
        {
            drone.RemoveGoToEntity();
        }

        if (GetObject(tap, isGuard, GuardReach) is { } guard)
        {
            drone.AddGoToEntity(guard, new Vector2Int(-1, -1), -1f);
            Answer("TapFX", guard.position.value.Flat(), "tap");
        }
        else
        {
            var target = grid.Presenter.GetWorldPosition(board.grid.GetNearestGridPosition(1, new Vector3(tap, 0f), Vector2Int.One, Constants.Level.CELL_SEARCH));
            drone.AddFollowPath(target, null, false);
            Answer("TapFloorFX", target, "tap");
        }

        TutorialEvents.OnPlayerMovementStarted.Dispatch();
    }
}
