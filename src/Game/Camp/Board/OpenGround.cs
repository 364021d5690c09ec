using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Finds free ground where a find is seen at once.</summary>
internal static class OpenGround
{
    /// <summary>Things reach no farther over the ground behind them, in cells.</summary>
    private const int Reach = 4;

    /// <summary>Of a thing on a cell, seen from its middle; the last one keeps it clear of what hangs over houses.</summary>
    private static readonly Vector2[] points = [new(-.4f, .2f), new(.4f, .2f), new(0f, .6f), new(0f, -.5f)];

    /// <summary>The nearest place that nothing in front hides, or the given one when there is none.</summary>
    public static Vector2 FindNear(Vector2 place)
    {
        var grid = CampBoard.Grid!;
        return Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Empty, GameMatcher.Tile))
            .OrderBy(tile => Vector2.DistanceSquared(tile.position.value.Flat(), place))
            .FirstOrDefault(tile => !IsHidden(grid, tile.gridElement.position))?.position.value.Flat() ?? place;
    }

    private static bool IsHidden(EntityGrid grid, Vector2Int cell)
    {
        var ground = CampCell.CentreOf(cell);
        foreach (var near in new CellRectangle(cell - new Vector2Int(Reach, Reach), new Vector2Int(2 * Reach, Reach + 1)))
        {
            if (grid.Get(CampBoard.Objects, near, out var thing) && thing.position.value.Y < ground.Y && Covers(thing, ground))
            {
                return true;
            }
        }

        return false;
    }

    private static bool Covers(GameEntity thing, Vector2 ground)
    {
        var picture = Pictures.Get(Looks.PictureOf(thing.id.value));
        var way = ground - thing.position.value.Flat() - CampCell.MiddleOf(thing.gridElement.size.X, thing.gridElement.size.Y);
        return Array.Exists(points, point => SpriteInk.Covers(picture, (way + point) * new Vector2(CampCell.DrawingUnits, -CampCell.DrawingUnits)));
    }
}
