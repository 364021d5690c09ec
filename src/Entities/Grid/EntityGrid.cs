using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>A board of game entities. An entity that is placed knows its cells: its grid element follows.</summary>
public sealed class EntityGrid(int layers, Vector2Int size, IGridWorldPresenter presenter) : QVGrid<GameEntity>(layers, size, presenter)
{
    /// <summary>The entity must have a grid element; it is told its cells after all listeners were.</summary>
    public override bool TrySet(int layer, Vector2Int position, Vector2Int size, GameEntity occupant)
    {
        if (!base.TrySet(layer, position, size, occupant))
        {
            return false;
        }

        occupant.ReplaceGridElement(occupant.gridElement.grid, layer, position, size);
        return true;
    }
}
