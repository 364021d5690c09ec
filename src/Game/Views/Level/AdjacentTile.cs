using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Draws the border of an obstacle where it does not go on: edges, and the corners between them.</summary>
public sealed class AdjacentTile : SceneComponent
{
    public required SceneNode Left { get; init; }

    public required SceneNode Top { get; init; }

    public required SceneNode Right { get; init; }

    public required SceneNode Bottom { get; init; }

    /// <summary>Corners where two edges meet.</summary>
    public required SceneNode TopLeftIn { get; init; }

    public required SceneNode TopRightIn { get; init; }

    public required SceneNode BottomRightIn { get; init; }

    public required SceneNode BottomLeftIn { get; init; }

    /// <summary>Corners where only the cell across them is another.</summary>
    public required SceneNode TopLeftOut { get; init; }

    public required SceneNode TopRightOut { get; init; }

    public required SceneNode BottomRightOut { get; init; }

    public required SceneNode BottomLeftOut { get; init; }

    /// <param name="adjacents">Clockwise from the left: whether the obstacle goes on there.</param>
    public void UpdateTile(bool[] adjacents)
    {
        var (left, top, right, bottom) = (adjacents[0], adjacents[2], adjacents[4], adjacents[6]);
        (Left.Active, Top.Active, Right.Active, Bottom.Active) = (!left, !top, !right, !bottom);
        SetCorner(TopLeftIn, TopLeftOut, left, top, adjacents[1]);
        SetCorner(TopRightIn, TopRightOut, top, right, adjacents[3]);
        SetCorner(BottomRightIn, BottomRightOut, right, bottom, adjacents[5]);
        SetCorner(BottomLeftIn, BottomLeftOut, bottom, left, adjacents[7]);
    }

    private static void SetCorner(SceneNode inner, SceneNode outer, bool oneSide, bool otherSide, bool across)
    {
        inner.Active = !oneSide && !otherSide;
        outer.Active = oneSide && otherSide && !across;
    }
}
