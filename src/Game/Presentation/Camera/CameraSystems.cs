using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Everything that moves the camera in all of the game; camp and levels add their own.</summary>
public sealed class CameraSystems(Contexts contexts) : Feature(
    new InitializeCameraSystem(contexts),
    new LevelInputSystem(contexts),
    new CameraDraggingSystem(contexts),
    new CameraPinchSystem(contexts),
    new CameraKeysSystem(contexts),
    new CameraBoundsSystem(contexts),
    new CameraSizeSystem(contexts),
    new CameraTargetSystem(contexts),
    new CameraPanningSystem(contexts));
