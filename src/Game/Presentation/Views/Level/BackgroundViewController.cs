using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// The rock around a level. Windows may be wide, so it goes on and on; with every step away from the level less light falls
/// on it, but for a lamp here and there.
/// </summary>
public sealed class BackgroundViewController : BaseViewController
{
    /// <summary>Blocks reach so far over the cell behind them, and the rock is as high as they are.</summary>
    private const float Rise = .28f;

    /// <summary>Over the outer edges of the level's own border.</summary>
    private const int RockOrder = 2;
    private const int DecorationOrder = 3;

    /// <summary>Where each ring begins, seen from the border, and how much light it has.</summary>
    private static readonly (int From, int To, Color Light)[] rings =
    [
        (0, 1, Color.White), (1, 2, new(.875f, .875f, .9375f)), (2, 3, new(.75f, .75f, .875f)), (3, 4, new(.625f, .625f, .8125f)),
        (4, 6, new(.5f, .5f, .6875f)), (6, 34, new(.375f, .375f, .5625f)),
    ];

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);

        // Entities ask for half a cell more on each side than the border takes.
        var border = ((GameEntity)entity).background.size - Vector2.One;
        foreach (var (from, to, light) in rings)
        {
            AddRing(border + new Vector2(2f * from), to - from, light);
        }

        AddDecoration(border / 2f, 7);
    }

    private void AddRing(Vector2 inner, float width, Color color)
    {
        var way = (inner + new Vector2(width)) / 2f;
        var across = new Vector2(inner.X + (2f * width), width);
        AddRock(new Vector2(0f, way.Y), across, color);
        AddRock(new Vector2(0f, -way.Y), across, color);
        AddRock(new Vector2(-way.X, 0f), new Vector2(width, inner.Y), color);
        AddRock(new Vector2(way.X, 0f), new Vector2(width, inner.Y), color);
    }

    private void AddRock(Vector2 centre, Vector2 size, Color color) =>
        Add(centre + new Vector2(0f, Rise), new SpriteRenderer("Level@wall_top") { Order = RockOrder, IsTiled = true, Size = size, Color = color });

    private void AddDecoration(Vector2 half, int reach)
    {
        for (var x = -half.X - reach + .5f; x < half.X + reach; x++)
        {
            for (var y = -half.Y - reach + .5f; y < half.Y + reach; y++)
            {
                var chance = ((uint)(((int)(2f * x) * 73856093) ^ ((int)(2f * y) * 19349663)) * 2654435761u >> 16) % 41;
                var distance = (int)MathF.Max(MathF.Floor(MathF.Abs(x) - half.X), MathF.Floor(MathF.Abs(y) - half.Y));
                if (distance >= 0 && chance == 0)
                {
                    Add(new Vector2(x, y), new SpriteRenderer("Level@wall_lamp") { Order = DecorationOrder });
                }
                else if (distance >= 0 && chance == 1)
                {
                    var light = Array.Find(rings, ring => distance < ring.To).Light;
                    Add(new Vector2(x, y), new SpriteRenderer("Level@wall_vine") { Order = DecorationOrder, Color = light });
                }
            }
        }
    }

    private void Add(Vector2 place, SpriteRenderer picture)
    {
        var node = new SceneNode("Rock") { Parent = Node, Position = new Vector3(place, 0f) };
        node.Add(picture);
        node.Add(new StillView(picture));
    }
}
