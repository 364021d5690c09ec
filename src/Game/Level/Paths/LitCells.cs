using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The cells of a level that guards look at, for ways that shun them.</summary>
internal readonly struct LitCells(Node[,] board)
{
    /// <summary>How closely a straight line is looked at, in cells.</summary>
    private const float Step = .25f;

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
}
