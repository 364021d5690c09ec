using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Makes the entity through which the game moves the stage's camera.</summary>
public sealed class InitializeCameraSystem(Contexts contexts) : IInitializeSystem, ITearDownSystem
{
    private readonly GameContext gameContext = contexts.game;
    private Stage? stage;

    /// <exception cref="InvalidOperationException">The stage has no camera.</exception>
    public void Initialize()
    {
        stage = Stage.Current;
        var camera = stage.Camera ?? throw new InvalidOperationException("Cannot find main camera!");
        var entity = gameContext.CreateEntity();
        var controller = camera.Node.Add<CameraController>();
        entity.AddListeners(controller);
        (camera.Node.Get<EntityLink>() ?? camera.Node.Add<EntityLink>()).Entity = entity;

        var start = Constants.Camera.DEFAULT_POSITION;
        entity.AddCamera(camera);
        entity.AddPosition(start);
        entity.AddView(controller);
        entity.AddOrthographic(camera.Size, 1f, Multiplier(stage));
        entity.AddCameraPosition(start, false);
        stage.Display.Changed += UpdateMultiplier;
    }

    public void TearDown()
    {
        if (stage is not null)
        {
            stage.Display.Changed -= UpdateMultiplier;
        }
    }

    /// <summary>Screens narrower than the one that the game was laid out for show more height, not less width.</summary>
    private static float Multiplier(Stage stage) =>
        Constants.Game.REFERENCE_RESOLUTION.X / Constants.Game.REFERENCE_RESOLUTION.Y / stage.Display.Aspect;

    private void UpdateMultiplier()
    {
        if (gameContext.cameraEntity is { hasOrthographic: true } entity)
        {
            entity.ReplaceOrthographic(entity.orthographic.size, entity.orthographic.zoom, Multiplier(stage!));
        }
    }
}
