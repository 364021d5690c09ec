using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the drone of a level in view: the farther it is, the faster the camera follows.</summary>
public sealed class CameraFollowSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;

    public void Execute()
    {
        if (gameContext.playerEntity is not { } player || !gameContext.isLevelGrid || gameContext.isStartLevel
            || gameContext.cameraEntity is not { isCameraDragging: false, isLevelCameraLocked: false } camera)
        {
            return;
        }

        // The depth between the two counts, so a near drone is followed slowly.
        var way = player.position.value - camera.position.value;
        var step = Vector3.Normalize(way) * Stage.Current.Clock.DeltaTime * Constants.Camera.PLAYER_FOLLOW_SPEED;
        if (step.Length() > 3f * float.Epsilon)
        {
            camera.ReplaceCameraPosition(new Vector3(camera.position.value.Flat() + step.Flat(), Constants.Camera.DEFAULT_POSITION.Z), false);
        }
    }
}
