using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>The rock around a level, above, below, left and right of its border. Windows may be wide, so it goes on and on.</summary>
public sealed class BackgroundViewController(SpriteRenderer above, SpriteRenderer below, SpriteRenderer left, SpriteRenderer right) : BaseViewController
{
    /// <summary>Blocks reach so far over the cell behind them, and the rock is as high as they are.</summary>
    private const float Rise = .28f;

    private const float Beyond = 30f;

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);

        // Entities ask for half a cell more on each side than the border takes.
        var border = ((GameEntity)entity).background.size - Vector2.One;
        var way = (border + new Vector2(Beyond)) / 2f;
        Place(above, new Vector2(border.X + (2f * Beyond), Beyond), new Vector2(0f, way.Y));
        Place(below, new Vector2(border.X + (2f * Beyond), Beyond), new Vector2(0f, -way.Y));
        Place(left, new Vector2(Beyond, border.Y), new Vector2(-way.X, 0f));
        Place(right, new Vector2(Beyond, border.Y), new Vector2(way.X, 0f));
    }

    private static void Place(SpriteRenderer side, Vector2 size, Vector2 centre)
    {
        side.Size = size;
        side.Node.Position = new Vector3(centre.X, centre.Y + Rise, 0f);
    }
}
