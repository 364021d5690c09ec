using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Changes the game for as long as a step's view is there.</summary>
public abstract class StepAction : SceneComponent, ITutorialStep
{
    public abstract void Showed(string stepId);

    public virtual void Destroyed()
    {
    }
}

/// <summary>Keeps where to go on after a restart, or that the group is done.</summary>
public sealed class SetCheckpoint : StepAction
{
    public required string groupId { get; init; }

    /// <summary>"end" completes the group.</summary>
    public required string stepId { get; init; }

    public override void Showed(string stepId)
    {
        var service = AppServices.Tutorial;
        if (this.stepId == "end")
        {
            service.SetGroupCompleted(groupId);
        }
        else
        {
            (service.TutorialData.checkpoint.groupId, service.TutorialData.checkpoint.stepId) = (groupId, this.stepId);
        }

        service.SaveData();
    }
}

/// <summary>0 stops the game.</summary>
public sealed class SetTimescale : StepAction
{
    private float previousScale;

    public float targetTimescale { get; init; }

    public override void Showed(string stepId) => (previousScale, Stage.Clock.TimeScale) = (Stage.Clock.TimeScale, targetTimescale);

    public override void Destroyed() => Stage.Clock.TimeScale = previousScale;
}

public sealed class DisableDragging : StepAction
{
    public override void Showed(string stepId) => Contexts.sharedInstance.input.DisableDragging();

    public override void Destroyed() => Contexts.sharedInstance.input.EnableDragging();
}

public sealed class DisableTapping : StepAction
{
    public override void Showed(string stepId) => Contexts.sharedInstance.input.DisableTapping();

    public override void Destroyed() => Contexts.sharedInstance.input.EnableTapping();
}

public sealed class LockCamera : StepAction
{
    public override void Showed(string stepId) => Contexts.sharedInstance.game.LockCamera();

    public override void Destroyed() => Contexts.sharedInstance.game.UnlockCamera();
}

public sealed class LockLevelCamera : StepAction
{
    public override void Showed(string stepId) => Contexts.sharedInstance.game.LockLevelCamera();

    public override void Destroyed() => Contexts.sharedInstance.game.UnlockLevelCamera();
}

/// <summary>Moves the view to a place or an object, and back at the end. A view that goes at once moves nothing.</summary>
public sealed class SetCamera : StepAction, IStepped
{
    /// <summary>Of the way to the edge of the view: there nothing of the interface lies over it.</summary>
    private const float MiddlePart = .3f;

    private Vector2 backPosition;
    private float backZoom;
    private Routine? start;
    private bool hasMoved;
    private bool isWithPlayer;

    public enum TargetType
    {
        Position = 0,
        ObjectId = 1,
    }

    public TargetType targetType { get; init; }

    public string? objectId { get; init; }

    public Vector2 position { get; init; }

    /// <summary>0 leaves it as it is.</summary>
    public float zoom { get; init; } = .8f;

    public bool setBack { get; init; } = true;

    public bool animated { get; init; }

    /// <summary>Whether it moves only to what does not lie in the middle already.</summary>
    public bool staysIfSeen { get; init; }

    /// <summary>Whether it stays there once the player has touched something: nobody's view shall move under the finger.</summary>
    public bool staysIfTouched { get; init; }

    public float duration { get; init; } = .5f;

    public Easing.Functions easingType { get; init; } = Easing.Functions.QuadraticEaseOut;

    private static GameEntity CameraEntity => Contexts.sharedInstance.game.cameraEntity!;

    public void Step() => isWithPlayer |= staysIfTouched && Stage.Pointers.Fingers.Count > 0;

    public override void Showed(string stepId) => start = Util.CallFrameDelayed(2, () =>
    {
        start = null;
        (backPosition, backZoom) = (CameraEntity.position.value.Flat(), CameraEntity.orthographic.zoom);
        var target = targetType switch
        {
            TargetType.Position => position,
            TargetType.ObjectId => FindObject() ?? backPosition,
            _ => throw new ArgumentOutOfRangeException(nameof(targetType), targetType, "The camera knows no such target"),
        };
        hasMoved = !staysIfSeen || !IsInTheMiddle(target);
        if (hasMoved)
        {
            Move(target, zoom > 0f ? zoom : backZoom);
        }
    });

    public override void Destroyed()
    {
        start?.Stop();
        if (setBack && hasMoved && !isWithPlayer)
        {
            Move(backPosition, backZoom);
        }
    }

    private static bool IsInTheMiddle(Vector2 place)
    {
        var camera = CameraEntity.camera.comp;
        var way = Vector2.Abs(place - camera.Position) / camera.HalfExtent;
        return MathF.Max(way.X, way.Y) < MiddlePart;
    }

    private Vector2? FindObject()
    {
        foreach (var entity in Contexts.sharedInstance.game.GetEntitiesWithId(objectId ?? ""))
        {
            EngineLog.Info($"The view goes to '{objectId}' at {entity.position.value}");
            return entity.position.value.Flat();
        }

        return null;
    }

    private void Move(Vector2 target, float targetZoom)
    {
        if (animated)
        {
            CameraEntity.ReplaceCameraTarget(target, targetZoom, duration, easingType);
            return;
        }

        CameraEntity.ReplacePosition(new Vector3(target, Constants.Camera.DEFAULT_POSITION.Z));
        CameraEntity.SetZoom(targetZoom);
    }
}
