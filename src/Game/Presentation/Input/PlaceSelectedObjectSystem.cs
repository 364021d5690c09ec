using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Moves the selected object to where the finger comes down. For games without dragging; this one does not use it.</summary>
/// <remarks>It belongs before <see cref="SelectInputSystem"/>, which lets go of the selection at a press on bare ground.</remarks>
public sealed class PlaceSelectedObjectSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    protected override bool Filter => !inputContext.hasInputTapDisabled;

    protected override void OnDown(InputEntity entity)
    {
        if (gameContext.selectedCampObjectEntity is not { isDraggable: true } selected || !CampBoard.TryGet(out var grid))
        {
            return;
        }

        var cell = grid.CellAt(entity.finger.worldPosition);
        if (!grid.Get(CampBoard.Tiles, cell, out _))
        {
            return;
        }

        if (!selected.hasGridElement)
        {
            CampBoard.Glide(selected, new Vector3(entity.WorldPoint(), 0f), checkMerge: true);
        }
        else if (grid.IsOpen(cell) && grid.IsEmpty(CampBoard.Objects, cell, selected.gridElement.size) && CampBoard.TryLay(selected, cell))
        {
            CampBoard.Glide(selected, grid.PositionOf(cell), checkMerge: true);
        }
    }
}
