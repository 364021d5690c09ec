using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>
/// Lets a board object follow the finger while that is on the object's own cell or off the ground. Over other ground the
/// object jumps from cell to cell.
/// </summary>
public sealed class GridObjectDragSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;
    private bool changedGrid;

    public void Execute()
    {
        if (gameContext.pickUpEntity is not { hasGridElement: true } held)
        {
            changedGrid = false;
            return;
        }

        if (CampBoard.TryGet(out var grid) && held.hasDragging)
        {
            Drag(grid, held);
        }
    }

    private void Drag(EntityGrid grid, GameEntity held)
    {
        var finger = new Vector3(gameContext.camera.comp.ScreenToWorld(held.dragging.screenPosition), 0);
        var cell = grid.CellAt(finger);
        if (GridHelper.IsInBounds(grid.Size, cell) && !grid.IsEmpty(CampBoard.Tiles, cell, held.gridElement.size))
        {
            if (grid.CellAt(held.position.value) != cell)
            {
                changedGrid = true;
                CampBoard.Glide(held, grid.PositionOf(cell));
                return;
            }

            if (changedGrid)
            {
                return;
            }
        }

        held.ReplacePosition(finger);
    }
}
