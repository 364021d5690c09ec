using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Moves the view while the player holds an object near the edge of the screen.</summary>
public sealed class CameraPanningSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;

    public void Execute()
    {
        if (gameContext.pickUpEntity is not { hasDragging: true } held || gameContext.cameraEntity is not { hasCameraLocked: false } entity)
        {
            return;
        }

        var offset = entity.camera.comp.ScreenToViewport(held.dragging.screenPosition) - new Vector2(.5f);
        var area = Constants.Camera.PAN_VIEWPORT_AREA;
        var move = new Vector2(Beyond(offset.X, area.X), Beyond(offset.Y, area.Y));
        if (move == Vector2.Zero)
        {
            return;
        }

        // At one edge the view also moves along it, towards the finger.
        if (move.X == 0f)
        {
            move.X = (.5f - area.X) * offset.X / area.X;
        }
        else if (move.Y == 0f)
        {
            move.Y = (.5f - area.Y) * offset.Y / area.Y;
        }

        var step = new Vector3(move, 0f) * Constants.Camera.PAN_SPEED * Stage.Current.Clock.DeltaTime;
        entity.ReplaceCameraPosition(entity.position.value + step, false);
    }

    private static float Beyond(float offset, float area) => offset > 0f ? MathF.Max(offset - area, 0f) : MathF.Min(offset + area, 0f);
}
