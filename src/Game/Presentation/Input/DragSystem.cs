using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Lets objects that need no cell follow the finger.</summary>
public sealed class DragSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Dragging, GameMatcher.Position).NoneOf(GameMatcher.GridElement))
{
    /// <summary>So far from the edge of the view it can be taken up again.</summary>
    private const float Margin = .5f;

    private readonly GameContext gameContext = contexts.game;

    protected override void Execute(GameEntity entity)
    {
        // The finger may leave the window, and the view may not be able to follow.
        var camera = gameContext.camera.comp;
        var reach = camera.HalfExtent - new Vector2(Margin);
        var place = camera.ScreenToWorld(entity.dragging.screenPosition).Clamp(camera.Position - reach, camera.Position + reach);
        entity.ReplacePosition(new Vector3(place, 0));
    }
}
