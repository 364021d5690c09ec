using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Everything that moves the camera in all of the game; camp and levels add their own.</summary>
public sealed class CameraSystems : Feature
{
    public CameraSystems(Contexts contexts)
    {
        foreach (var system in InOrder(contexts))
        {
            Add(system);
        }
    }

    public static ISystem[] InOrder(Contexts contexts) =>
    [
        new InitializeCameraSystem(contexts),
        new CameraDraggingSystem(contexts),
        new CameraPinchSystem(contexts),
        new CameraBoundsSystem(contexts),
        new CameraSizeSystem(contexts),
        new CameraTargetSystem(contexts),
        new CameraPanningSystem(contexts),
    ];
}
