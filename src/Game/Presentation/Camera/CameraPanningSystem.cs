using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Moves the view while the player holds an object near the edge of the screen.</summary>
public sealed class CameraPanningSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>A thing that only passes the edge does not move the view.</summary>
    private const float Patience = .3f;

    private readonly GameContext gameContext = contexts.game;
    private float sinceEdge;

    public void Execute()
    {
        if (gameContext.pickUpEntity is not { hasDragging: true } held || gameContext.cameraEntity is not { hasCameraLocked: false } entity)
        {
            sinceEdge = 0f;
            return;
        }

        // A finger can leave the window.
        var offset = entity.camera.comp.ScreenToViewport(held.dragging.screenPosition).Clamp(Vector2.Zero, Vector2.One) - new Vector2(.5f);
        var area = Constants.Camera.PAN_VIEWPORT_AREA;
        var move = new Vector2(Beyond(offset.X, area.X), Beyond(offset.Y, area.Y));
        sinceEdge = move == Vector2.Zero ? 0f : sinceEdge + Stage.Current.Clock.DeltaTime;
        if (sinceEdge < Patience)
        {
            return;
        }

        // Towards the finger, also where it is near one edge only.
        move = new Vector2(
            move.X == 0f ? (.5f - area.X) * offset.X / area.X : move.X,
            move.Y == 0f ? (.5f - area.Y) * offset.Y / area.Y : move.Y);
        var step = new Vector3(move, 0f) * Constants.Camera.PAN_SPEED * Stage.Current.Clock.DeltaTime;
        entity.ReplaceCameraPosition(entity.position.value + step, false);
    }

    private static float Beyond(float offset, float area) => offset > 0f ? MathF.Max(offset - area, 0f) : MathF.Min(offset + area, 0f);
}
