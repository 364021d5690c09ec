using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Locks and zoom of the one camera.</summary>
public static class CameraExtensions
{
    /// <summary>Keeps the player from moving the camera, until it was unlocked as often as locked.</summary>
    public static void LockCamera(this GameContext context)
    {
        var entity = context.cameraEntity!;
        if (entity.hasCameraLocked)
        {
            entity.cameraLocked.lockerAmount++;
        }
        else
        {
            entity.AddCameraLocked(1);
        }
    }

    public static void UnlockCamera(this GameContext context)
    {
        var entity = context.cameraEntity!;
        if (entity.hasCameraLocked && --entity.cameraLocked.lockerAmount < 1)
        {
            entity.RemoveCameraLocked();
        }
    }

    /// <summary>The camera of a level stays where it is instead of following the drone.</summary>
    public static void LockLevelCamera(this GameContext context) => context.cameraEntity!.isLevelCameraLocked = true;

    public static void UnlockLevelCamera(this GameContext context) => context.cameraEntity!.isLevelCameraLocked = false;

    /// <summary>An upright window shows little of the land's width, and may be farther away.</summary>
    internal static float ClampZoom(float zoom) =>
        Math.Clamp(zoom, Constants.Camera.MAX_ZOOM_IN, Stage.Current.Display.Aspect < 1f ? Constants.Camera.MAX_ZOOM_OUT_UPRIGHT : Constants.Camera.MAX_ZOOM_OUT);

    public static void SetZoom(this GameEntity cameraEntity, float zoom)
    {
        if (cameraEntity.hasOrthographic)
        {
            cameraEntity.ReplaceOrthographic(cameraEntity.orthographic.size, zoom, cameraEntity.orthographic.multiplier);
        }
    }

    /// <summary>Whether the player sees the place, clear of buttons and counters.</summary>
    internal static bool Shows(this Camera camera, Vector2 place) => camera.WorldToViewport(place) is { X: > .05f and < .95f, Y: > .16f and < .86f };

    /// <summary>Whether the player may move the camera now.</summary>
    internal static bool CanPlayerMoveCamera(this GameContext context) =>
        context.cameraEntity is { hasCameraBounds: true, hasCameraLocked: false } && !context.isPickUp;
}
