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
        var position = new Vector3(gameContext.camera.comp.ScreenToWorld(entity.dragging.screenPosition), 0);
        entity.ReplacePosition(position);
        if (entity.hasBubble)
        {
            MoveContents(entity.bubble.objectUids, position);
        }
    }

    /// <summary>Or what hangs over a machine in the bubble would stay behind.</summary>
    private void MoveContents(List<string> objectUids, Vector3 position)
    {
        foreach (var uid in objectUids)
        {
            gameContext.GetEntityWithUniqueId(uid)?.ReplacePosition(position);
        }
    }
}
