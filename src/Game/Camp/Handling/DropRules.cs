using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What becomes of an object of the board that is let go over a cell. The marks show it, the drop does it.</summary>
public static class DropRules
{
    /// <summary>Whether the object may lie there, be it that another has to make room.</summary>
    public static bool CanBePlaced(EntityGrid grid, GameEntity entity, Vector2Int cell)
    {
        foreach (var covered in grid.GetGridPositions(cell, entity.gridElement.size))
        {
            if (!grid.IsOpen(covered) || (grid.Get(CampBoard.Objects, covered, out var occupant) && occupant is { isDraggable: false }))
            {
                return false;
            }
        }

        return !GameServices.Tutorial.IsOverTutorial(entity.position.value);
    }
}
