using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// What lies around a level: its wall, and the dark wood in which the outpost hides. Windows may be wide, so the wood goes on
/// and on, with less light at every step away from the level.
/// </summary>
public sealed class BackgroundViewController : BaseViewController
{
    /// <summary>Blocks reach so far over the cell behind them, and the wall is as high as they are.</summary>
    private const float Rise = .28f;

    /// <summary>Farther than any window shows.</summary>
    private const float WoodWidth = 40f;

    /// <summary>The light of the outpost fades in so many steps, small enough not to be seen.</summary>
    private const int Dusks = 8;
    private const float DuskWidth = 1.1f;
    private const float DuskAlpha = .12f;

    /// <summary>Swarms of fireflies, up to so many cells from the wall.</summary>
    private const int Swarms = 70;
    private const float SwarmReach = 12f;

    /// <summary>Cells from one crown at the edge of the wood to the next.</summary>
    private const float CrownGap = .82f;
    private const float Jitter = .16f;

    /// <summary>Below the floor.</summary>
    private const int WoodOrder = -2;
    private const int NightOrder = -1;

    /// <summary>Over the outer edges of the level's own border.</summary>
    private const int WallOrder = 2;
    private const int DecorationOrder = 3;

    private int crowns;

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);

        // Entities ask for half a cell more on each side than the border takes. The wall is one cell wider than that.
        var border = ((GameEntity)entity).background.size - Vector2.One;
        var wall = border + new Vector2(2f);
        Add(Vector2.Zero, Tiles("Level@grove", wall + new Vector2(2f * WoodWidth), DrawLayer.Ground, WoodOrder));
        for (var i = 0; i < Dusks; i++)
        {
            AddRing(wall + new Vector2(2f * DuskWidth * i), WoodWidth, static size => new SpriteRenderer("Level@night")
            {
                Layer = DrawLayer.Ground, Order = NightOrder, Size = size, Alpha = DuskAlpha,
            });
        }

        AddRing(border, 1f, static size => Tiles("Level@wall_top", size, DrawLayer.Object, WallOrder));
        DecorateWall(border / 2f);
        AddEdgeOfWood(wall / 2f);
        AddFireflies(wall / 2f);
    }

    private static SpriteRenderer Tiles(string picture, Vector2 size, DrawLayer layer, int order) =>
        new(picture) { Layer = layer, Order = order, IsTiled = true, Size = size };

    private void AddRing(Vector2 inner, float width, Func<Vector2, SpriteRenderer> create)
    {
        var way = (inner + new Vector2(width)) / 2f;
        var across = new Vector2(inner.X + (2f * width), width);
        Add(new Vector2(0f, way.Y + Rise), create(across));
        Add(new Vector2(0f, Rise - way.Y), create(across));
        Add(new Vector2(-way.X, Rise), create(new Vector2(width, inner.Y)));
        Add(new Vector2(way.X, Rise), create(new Vector2(width, inner.Y)));
    }

    /// <summary>Lamps and ivy by turns, on the border.</summary>
    private void DecorateWall(Vector2 half)
    {
        var isLamp = false;
        for (var x = 2.5f - half.X; x < half.X; x += 4f)
        {
            Decorate(new Vector2(x, half.Y - .5f), isLamp);
            Decorate(new Vector2(-x, .5f - half.Y), !isLamp);
            isLamp = !isLamp;
        }

        for (var y = 2.5f - half.Y; y < half.Y; y += 4f)
        {
            Decorate(new Vector2(.5f - half.X, y), isLamp);
            Decorate(new Vector2(half.X - .5f, -y), !isLamp);
            isLamp = !isLamp;
        }
    }

    private void Decorate(Vector2 place, bool isLamp) =>
        Add(place, new SpriteRenderer(isLamp ? "Level@wall_lamp" : "Level@wall_vine") { Order = DecorationOrder });

    /// <summary>Crowns hang over the outer edge of the wall, or a straight line would part the two.</summary>
    private void AddEdgeOfWood(Vector2 half)
    {
        for (var x = -half.X; x <= half.X; x += CrownGap)
        {
            AddCrown(new Vector2(x, half.Y + Rise));
            AddCrown(new Vector2(x, Rise - half.Y));
        }

        for (var y = -half.Y; y <= half.Y; y += CrownGap)
        {
            AddCrown(new Vector2(-half.X, y + Rise));
            AddCrown(new Vector2(half.X, y + Rise));
        }
    }

    private void AddFireflies(Vector2 half)
    {
        var reach = half + new Vector2(SwarmReach);
        for (var i = 0; i < Swarms; i++)
        {
            var place = ((Scatter.Point(i) * 2f) - Vector2.One) * reach;
            if (MathF.Abs(place.X) > half.X + 1f || MathF.Abs(place.Y) > half.Y + 1f)
            {
                Add(place, new SpriteRenderer("Level@fireflies") { Order = DecorationOrder, FlipX = i % 2 == 0 });
            }
        }
    }

    private void AddCrown(Vector2 place)
    {
        crowns++;
        var shift = (Scatter.Point(crowns) - new Vector2(.5f)) * 2f * Jitter;
        Add(place + shift, new SpriteRenderer(crowns % 3 == 0 ? "Level@treetop_1" : "Level@treetop_2") { Order = DecorationOrder });
    }

    private void Add(Vector2 place, SpriteRenderer picture)
    {
        var node = new SceneNode("Rock") { Parent = Node, Position = new Vector3(place, 0f) };
        node.Add(picture);
        node.Add(new StillView(picture));
    }
}
