/*
 * Converts between cells and world points by a fixed pitch, tile plus gap; GetGridPosition inverts
 * GetWorldPosition, so their origin signs must change together.
 */
using System.Numerics;

namespace Quorvel.Engine.Grid;

/// <summary>A flat board of upright cells, centred on its origin.</summary>
public sealed class GridWorldPresenter(Vector2 origin, Vector2Int size, Vector2 tileSize, Vector2 spacing) : IGridWorldPresenter
{
    private readonly Vector2 pitch = tileSize + spacing;
    /// <summary>
    /// No gap follows the last cell: 3 tiles of 10 with gaps of 2 span 34.
    /// </summary>
    private readonly Vector2 board = ((tileSize + spacing) * new Vector2(size.X, size.Y)) - spacing;

    public Vector2 GetLocalPosition(Vector2Int cell) =>
        (pitch * new Vector2(cell.X, cell.Y)) + (tileSize / 2) - (board / 2);

    /// <summary>The origin moves the board right and down.</summary>
    public Vector2 GetWorldPosition(Vector2Int cell)
    {
        var local = GetLocalPosition(cell);
        return new Vector2(origin.X + local.X, local.Y - origin.Y);
    }

    /// <summary>
    /// Floor, unlike a bare cast, gives -1 just left of the board; a gap counts to the cell before
    /// it.
    /// </summary>
    public Vector2Int GetGridPosition(Vector2 world) => new(
        (int)MathF.Floor((world.X - origin.X + (board.X / 2)) / pitch.X),
        (int)MathF.Floor((world.Y + origin.Y + (board.Y / 2)) / pitch.Y));

    public Vector2 GetGridOrigin() => origin;
    public Vector2 GetTileSize() => tileSize;
    public float GetBoardWidth() => board.X;
    public float GetBoardHeight() => board.Y;
}
