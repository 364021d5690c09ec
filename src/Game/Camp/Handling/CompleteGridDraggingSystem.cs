using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Decides where an object of the board goes that was let go: to the cell below it, or back.</summary>
public sealed class CompleteGridDraggingSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.PutDown, GameMatcher.GridElement))
{
    protected override bool Filter(GameEntity entity) => entity is { isPutDown: true, hasGridElement: true } && MergeRules.IsFree(entity);

    protected override void Execute(List<GameEntity> entities)
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return;
        }

        foreach (var entity in entities)
        {
            // What was let go on its way is where the finger was.
            if (entity.hasMoveToPosition)
            {
                entity.ReplacePosition(entity.moveToPosition.targetWorldPosition);
                entity.RemoveMoveToPosition();
            }

            var cell = grid.CellAt(entity.position.value);
            CampBoard.Lift(entity);
            if (DropRules.FindMachine(grid, entity, cell) is { } machine)
            {
                // The machine asks whether it may begin.
                GeneratorPopup.Open(machine);
                entity.ReplacePlace(entity.gridElement.position, false);
            }
            else if (DropRules.CanBePlaced(grid, entity, cell))
            {
                entity.ReplacePlace(cell, true);
            }
            else
            {
                entity.ReplacePlace(entity.gridElement.position, false);
            }

            entity.isPutDown = false;
        }
    }
}
