using System.Numerics;

namespace Quorvel.Engine.Grid;

/// <summary>Says where the cells of a board lie in the world, and which cell lies under a world point.</summary>
public interface IGridWorldPresenter
{
    /// <summary>The world point of the cell's centre.</summary>
    Vector2 GetWorldPosition(Vector2Int cell);

    /// <summary>The cell's centre relative to the board's origin.</summary>
    Vector2 GetLocalPosition(Vector2Int cell);

    /// <summary>The cell under a world point. It may lie off the board.</summary>
    Vector2Int GetGridPosition(Vector2 world);

    Vector2 GetGridOrigin();
    Vector2 GetTileSize();
    float GetBoardWidth();
    float GetBoardHeight();
}
