namespace Quorvel.Shadeforge;

/// <summary>Zooms with two fingers or the mouse wheel.</summary>
public sealed class CameraPinchSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    protected override bool Filter => gameContext.CanPlayerMoveCamera();

    protected override void OnPinch(InputEntity entity)
    {
        if (!Filter)
        {
            return;
        }

        var camera = gameContext.cameraEntity!;
        camera.SetZoom(CameraExtensions.ClampZoom(camera.orthographic.zoom + entity.fingerPinch.diff));
    }
}
