/*
 * Turns the screen position of a drag into a world position for objects that have no grid element;
 * the collector gathers them and Execute moves them.
 */
using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Lets objects that need no cell follow the finger.</summary>
public sealed class DragSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly GameContext gameContext = contexts.game;

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Dragging, GameMatcher.Position).NoneOf(GameMatcher.GridElement).Added());

    /// <summary>
    /// Checked again at execution, because a drag can end after the entity was collected.
    /// </summary>
    protected override bool Filter(GameEntity entity) => entity is { hasDragging: true, hasGridElement: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            entity.ReplacePosition(new Vector3(gameContext.camera.comp.ScreenToWorld(entity.dragging.screenPosition), 0));
        }
    }
}
