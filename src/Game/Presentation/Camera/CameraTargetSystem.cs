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
    private readonly Collector<GameEntity> collector = contexts.game.CreateCollector(GameMatcher.CameraTarget.Added());
    private float currentDuration;
    private Vector2 startPosition;
    private float startZoom;
    private bool isLocked;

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
        currentDuration += Stage.Current.Clock.DeltaTime;
        if (currentDuration >= target.duration)
        {
            entity.SetZoom(target.zoom);
            Place(entity, target.position);
            entity.RemoveCameraTarget();
            return;
        }

        var way = Easing.Interpolate(currentDuration / target.duration, target.easing);
        entity.SetZoom(startZoom + ((target.zoom - startZoom) * way));
        Place(entity, startPosition + ((target.position - startPosition) * way));
    }

    private static void Place(GameEntity entity, Vector2 position) =>
        entity.ReplacePosition(new Vector3(position, Constants.Camera.DEFAULT_POSITION.Z));
}
