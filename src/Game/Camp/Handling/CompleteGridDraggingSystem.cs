using Quorvel.Ecs;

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
            var canBePlaced = DropRules.CanBePlaced(grid, entity, cell);
            entity.ReplacePlace(canBePlaced ? cell : entity.gridElement.position, canBePlaced);

            entity.isPutDown = false;
        }
    }
}
