using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Gives the camera the size that its zoom asks for. A wider view may reach over the bounds; it is moved back at once, not
/// only under the next finger.
/// </summary>
public sealed class CameraSizeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Camera, GameMatcher.Orthographic))
{
    private readonly GameContext gameContext = contexts.game;
    private readonly InputContext inputContext = contexts.input;

    protected override void Execute(GameEntity entity)
    {
        var view = entity.orthographic;
        entity.camera.comp.Size = view.size * view.zoom * MathF.Max(view.multiplier, 1f);
        if (gameContext.CanPlayerMoveCamera() && !inputContext.isInputDisabled)
        {
            entity.ReplaceCameraPosition(entity.position.value, false);
        }
    }
}
