using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Zooms with two fingers or the mouse wheel; what lies under the mouse stays there. Its other buttons pull at the view,
/// whatever is under them.
/// </summary>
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
        if (entity.hasFinger)
        {
            var way = entity.WorldPoint() - camera.position.value.Flat();
            camera.ReplaceCameraPosition(camera.position.value + new Vector3(way * (1f - (zoom / before)), 0f), false);
        }
    }

    protected override void AfterExecute()
    {
        var pointers = Stage.Current.Pointers;
        if (pointers.Pulled == Vector2.Zero || inputContext.isInputDisabled || !Filter || pointers.IsOverUi(pointers.Position))
        {
            return;
        }

        var camera = gameContext.cameraEntity!;
        var view = camera.camera.comp;
        camera.ReplaceCameraPosition(camera.position.value - new Vector3(view.ScreenToWorld(pointers.Pulled) - view.ScreenToWorld(Vector2.Zero), 0f), false);
    }
}
