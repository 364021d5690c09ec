/*
 * Adds, subtracts and scales pairs of whole numbers, compares them by value and names them x and y
 * in JSON.
 */
using System.Text.Json.Serialization;

namespace Quorvel.Engine;

/// <summary>A cell or any other pair of whole numbers.</summary>
public readonly record struct Vector2Int([property: JsonPropertyName("x")] int X, [property: JsonPropertyName("y")] int Y)
{
    public static readonly Vector2Int Zero = new(0, 0);
    public static readonly Vector2Int One = new(1, 1);

    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2Int operator -(Vector2Int a, Vector2Int b) => new(a.X - b.X, a.Y - b.Y);
    /// <summary>
    /// The factor stands on the right only; products beyond the range of int wrap around unless
    /// arithmetic is checked.
    /// </summary>
    public static Vector2Int operator *(Vector2Int a, int factor) => new(a.X * factor, a.Y * factor);

    public override string ToString() => $"({X}, {Y})";
}
