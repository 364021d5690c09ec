using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>The cells of a level that guards look at, for ways that shun them.</summary>
internal readonly struct LitCells(Node[,] board)
{
    /// <summary>How closely a straight line is looked at, in cells.</summary>
    private const float Step = .25f;

    /// <summary>How far from the middle of its cell a body may pass the light.</summary>
    private const float Aside = .35f;
    private const float AsideAtWall = .19f;

    /// <summary>The length of the way through the cell that is lit.</summary>
    public static float Find(Node cell) => cell.movementPenalty > 0 ? 1 : 0;

    /// <summary>The length of the part of a straight line that is lit.</summary>
    /// <param name="start">Of the line.</param>
    /// <param name="way">To its end.</param>
    public float Find(Vector2 start, Vector2 way)
    {
        var (length, light, origin) = (way.Length(), 0f, board[0, 0].worldPosition.Flat());
        for (var along = 0f; along < length; along += Step)
        {
            var place = start + (way * (along / length)) - origin;
            light += Find(board[(int)MathF.Round(place.X), (int)MathF.Round(place.Y)]) * Step;
        }

        return light;
    }

    /// <summary>Where to pass a cell beside the light: a little away from it, as the edge of a cone runs through cells.</summary>
    public Vector2 Evade(Node cell)
    {
        var place = cell.worldPosition.Flat();
        if (Find(cell) > 0)
        {
            return place;
        }

        var light = Vector2Int.Zero;
        for (var x = -1; x <= 1; x++)
        {
            for (var y = -1; y <= 1; y++)
            {
                light += IsIn(cell, x, y) && Find(board[cell.gridX + x, cell.gridY + y]) > 0 ? new Vector2Int(x, y) : Vector2Int.Zero;
            }
        }

        var (left, up) = (-Math.Sign(light.X), -Math.Sign(light.Y));
        var hasRoom = IsFree(cell, left, 0) && IsFree(cell, 0, up) && IsFree(cell, left, up);
        return place + (new Vector2(left, up) * (hasRoom ? Aside : AsideAtWall));
    }

    private bool IsFree(Node cell, int x, int y) => IsIn(cell, x, y) && board[cell.gridX + x, cell.gridY + y].walkable;

    private bool IsIn(Node cell, int x, int y) =>
        GridHelper.IsInBounds(new Vector2Int(board.GetLength(0), board.GetLength(1)), new Vector2Int(cell.gridX + x, cell.gridY + y));
}
