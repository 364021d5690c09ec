using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>How the cells of the camp lie in the world. Pictures are drawn for it.</summary>
internal static class CampCell
{
    /// <summary>From a cell to the next one in its row.</summary>
    public static readonly Vector2 AlongX = new(1.7463f, .5115f);

    /// <summary>From a cell to the next row.</summary>
    public static readonly Vector2 AlongY = new(-.7233f, 1.2348f);

    public static Vector2 CentreOf(Vector2Int cell) => (AlongX * (cell.X + .5f)) + (AlongY * (cell.Y + .5f));

    /// <summary>The middle of so many cells, seen from the middle of the lower left one.</summary>
    public static Vector2 MiddleOf(int columns, int rows) => (AlongX * ((columns - 1) / 2f)) + (AlongY * ((rows - 1) / 2f));

    /// <summary>How much higher a thing of that size reaches than one of a single cell, seen as above.</summary>
    public static Vector2 TopOf(Vector2Int size) => MiddleOf(size.X, size.Y) + new Vector2(0f, size.X > 1 ? .8f : 0f);
}
