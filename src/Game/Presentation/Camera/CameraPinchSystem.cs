using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Zooms with two fingers or the mouse wheel; what lies under them stays there.</summary>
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
        var before = camera.orthographic.zoom;
        var zoom = CameraExtensions.ClampZoom(before + entity.fingerPinch.diff);
        camera.SetZoom(zoom);

        var way = entity.WorldPoint() - camera.position.value.Flat();
        camera.ReplaceCameraPosition(camera.position.value + new Vector3(way * (1f - (zoom / before)), 0f), false);
    }
}
