using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Lets dead ground show how much healing it needs when a finger touches it.</summary>
public sealed class DeadTileTapSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    protected override bool Filter => !inputContext.hasInputTapDisabled;

    protected override void OnDown(InputEntity entity)
    {
        var point = entity.finger.worldPosition;
        if (CampBoard.Grid is { } grid
            && GetObject(point.Flat(), static _ => true, .01f) is not { isTappable: true }
            && grid.Get(CampBoard.Tiles, grid.CellAt(point), out var tile)
            && tile is { hasDeadTile: true, hasLockedTile: false })
        {
            tile.isTapped = true;
        }
    }
}
