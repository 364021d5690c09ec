/*
 * Carries the camera from where it was to the entity's target in position and zoom, over the
 * target's duration. Execute notices a new target through the collector, records the start, holds
 * one camera lock during the move and gives it back once the target is gone. Positions are written
 * straight to the entity, without a request to CameraBoundsSystem, so Within applies the bounds
 * where they matter.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Moves the camera to its target; the player cannot move it meanwhile.</summary>
public sealed class CameraTargetSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private readonly GameContext gameContext = contexts.game;
    private readonly InputContext inputContext = contexts.input;
    private readonly Collector<GameEntity> collector = contexts.game.CreateCollector(GameMatcher.CameraTarget.Added());
    private float currentDuration;
    private Vector2 startPosition;
    private float startZoom;
    private bool isLocked;
    private bool endsFree;

    public void Execute()
    {
        if (gameContext.cameraEntity is not { } entity)
        {
            return;
        }

        if (collector.Count > 0)
        {
            startPosition = entity.position.value.Flat();
            startZoom = entity.orthographic.zoom;
            currentDuration = 0f;
            collector.Clear();
            // The own lock must be off before the next line asks, or a target that replaces a
            // running one would find the camera locked by this very system and skip the bounds at
            // its end.
            SetLocked(false);
            endsFree = gameContext.CanPlayerMoveCamera() && !inputContext.isInputDisabled;
        }

        if (entity.hasCameraTarget)
        {
            SetLocked(true);
            Move(entity);
        }

        SetLocked(entity.hasCameraTarget);
    }

    public void TearDown() => collector.Stop();

    /// <summary>Once for all targets that follow each other.</summary>
    private void SetLocked(bool value)
    {
        // Locks are counted on the camera, so this system may add or take back just one; locks
        // held by others stay in force.
        if (isLocked == value)
        {
            return;
        }

        isLocked = value;
        if (value)
        {
            gameContext.LockCamera();
        }
        else
        {
            gameContext.UnlockCamera();
        }
    }

    private void Move(GameEntity entity)
    {
        var target = entity.cameraTarget;
        // The bounds are checked for the view at its final zoom: a half width of 8 at zoom 1
        // counts as 12 for a target zoom of 1.5.
        var end = endsFree ? Within(entity, target) : target.position;
        currentDuration += Stage.Current.Clock.DeltaTime;
        // A duration of 0 ends here in the first call, before the division below.
        if (currentDuration >= target.duration)
        {
            entity.SetZoom(target.zoom);
            Place(entity, end);
            entity.RemoveCameraTarget();
            return;
        }

        var way = Easing.Interpolate(currentDuration / target.duration, target.easing);
        entity.SetZoom(startZoom + ((target.zoom - startZoom) * way));
        Place(entity, startPosition + ((end - startPosition) * way));
    }

    /// <summary>Where the player has the view again it cannot stay beyond its bounds, and would jump back.</summary>
    private static Vector2 Within(GameEntity entity, CameraTargetComponent target) =>
        CameraBoundsSystem.CheckBounds(entity, new Vector3(target.position, 0f), isFlex: false, target.zoom / entity.orthographic.zoom).Flat();

    private static void Place(GameEntity entity, Vector2 position) =>
        entity.ReplacePosition(new Vector3(position, Constants.Camera.DEFAULT_POSITION.Z));
}
