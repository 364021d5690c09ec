using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>How the cells of the camp lie in the world. Pictures are drawn for it.</summary>
internal static class CampCell
{
    /// <summary>So many units of a drawing are one of the world.</summary>
    public const float DrawingUnits = 100f;

    /// <summary>From a cell to the next one in its row.</summary>
    public static readonly Vector2 AlongX = Step(new Vector2Int(1, 0));

    /// <summary>From a cell to the next row.</summary>
    public static readonly Vector2 AlongY = Step(new Vector2Int(0, 1));

    public static Vector2 CentreOf(Vector2Int cell) => EntityService.CampPlane.GetWorldPosition(cell);

    /// <summary>The middle of so many cells, seen from the middle of the lower left one.</summary>
    public static Vector2 MiddleOf(int columns, int rows) => (AlongX * ((columns - 1) / 2f)) + (AlongY * ((rows - 1) / 2f));

    /// <summary>How much higher a thing of that size reaches than one of a single cell, seen as above.</summary>
    public static Vector2 TopOf(Vector2Int size) => MiddleOf(size.X, size.Y) + new Vector2(0f, size.X > 1 ? .8f : 0f);

    private static Vector2 Step(Vector2Int cells) => CentreOf(cells) - CentreOf(Vector2Int.Zero);
}
