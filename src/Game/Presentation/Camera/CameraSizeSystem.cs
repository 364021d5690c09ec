using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>
/// Gives the camera the size that its zoom asks for. A wider view may reach over the bounds; it is moved back at once, not
/// only under the next finger.
/// </summary>
public sealed class CameraSizeSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly GameContext gameContext = contexts.game;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Camera, GameMatcher.Orthographic).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasCamera: true, hasOrthographic: true };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            var view = entity.orthographic;
            entity.camera.comp.Size = view.size * view.zoom * MathF.Max(view.multiplier, 1f);
            if (gameContext.CanPlayerMoveCamera())
            {
                entity.ReplaceCameraPosition(entity.position.value, false);
            }
        }
    }
}
