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
            var cell = grid.CellAt(entity.position.value);
            CampBoard.Lift(entity);
            if (OpenMachine(grid, entity, cell))
            {
                entity.ReplacePlace(entity.gridElement.position, false);
            }
            else if (CanBePlaced(grid, entity, cell))
            {
                entity.ReplacePlace(cell, true);
                AppServices.Audio.PlayEffect(Constants.Audio.Clip.OBJECT_PLACED, 1f, 1f);
            }
            else
            {
                entity.ReplacePlace(entity.gridElement.position, false);
                AppServices.Audio.PlayEffect("collapsed", .6f, 1f);
            }

            if (entity.hasMoveToPosition)
            {
                entity.RemoveMoveToPosition();
            }

            entity.isPutDown = false;
        }
    }

    /// <summary>A thing dropped onto the machine that wants it asks whether it may begin.</summary>
    private static bool OpenMachine(EntityGrid grid, GameEntity entity, Vector2Int cell)
    {
        if (!grid.Get(CampBoard.Objects, cell, out var machine) || machine == entity || !machine.hasGenerator || !machine.CanGenerate()
            || machine.generator.requirements?.ContainsKey(entity.id.value) != true)
        {
            return false;
        }

        GeneratorPopup.Open(machine);
        return true;
    }

    private static bool CanBePlaced(EntityGrid grid, GameEntity entity, Vector2Int cell)
    {
        foreach (var covered in grid.GetGridPositions(cell, entity.gridElement.size))
        {
            if (!grid.IsOpen(covered) || (grid.Get(CampBoard.Objects, covered, out var occupant) && !GivesWay(occupant, entity)))
            {
                return false;
            }
        }

        return !GameServices.Tutorial.IsOverTutorial(entity.position.value);
    }

    /// <summary>Machines are not pushed aside by small things.</summary>
    private static bool GivesWay(GameEntity occupant, GameEntity entity) =>
        occupant == entity || (occupant.isDraggable && (!occupant.hasGenerator || entity.hasGenerator || Area(entity) >= Area(occupant)));

    private static int Area(GameEntity entity) => entity.gridElement.size.X * entity.gridElement.size.Y;
}
