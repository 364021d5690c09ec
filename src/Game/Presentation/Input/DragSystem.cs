using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lets objects that need no cell follow the finger.</summary>
public sealed class DragSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Dragging, GameMatcher.Position).NoneOf(GameMatcher.GridElement))
{
    private readonly GameContext gameContext = contexts.game;

    protected override void Execute(GameEntity entity)
    {
        entity.ReplacePosition(new Vector3(gameContext.camera.comp.ScreenToWorld(entity.dragging.screenPosition), 0));
    }
}
