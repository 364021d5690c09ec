using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// The ground of one cell of the camp: living or dead, its grass hanging over dead neighbours, and the edge of the land
/// where it ends. Only few cells need more than one picture, so the others are made when one does. All tiles together are
/// drawn as one land.
/// </summary>
public sealed class CampTile(SpriteRenderer ground) : SceneComponent
{
    private readonly Sprite living = ground.Sprite!;
    private SpriteRenderer? left;
    private SpriteRenderer? bottom;
    private SpriteRenderer? fringe;
    private SpriteRenderer? meadow;
    private SpriteRenderer? withered;
    private bool isShown;

    /// <param name="adjacents">Left, above, right, below: whether ground goes on there.</param>
    /// <param name="cell">Chooses between pictures that mean the same.</param>
    /// <param name="isDead">The ground is grey.</param>
    /// <param name="meetsDead">Grey ground lies beside it.</param>
    /// <param name="isHidden">The fog covers it completely.</param>
    public void UpdateTile(bool[] adjacents, Vector2Int cell, bool isDead, bool meetsDead, bool isHidden)
    {
        if (isShown && !isDead && ground.Sprite != living)
        {
            Wither(ground.Sprite!, .07f * ((cell.X + cell.Y) % 6));
        }

        isShown = !isHidden;
        ground.Enabled = !isHidden;
        ground.Sprite = isDead ? DeadGround(cell) : living;
        ground.Order = isDead ? GroundOrder.Dead : GroundOrder.Living;
        Set(ref left, isDead ? "Camp@edge_side_dead" : "Camp@edge_side", GroundOrder.Edge, !adjacents[0]);
        Set(ref bottom, isDead ? "Camp@edge_front_dead" : "Camp@edge_front", GroundOrder.Edge, !adjacents[3]);
        Set(ref fringe, "Camp@ground_fringe", GroundOrder.Fringe, meetsDead && !isDead && !isHidden);
        Set(ref meadow, FindMeadow(cell), GroundOrder.Meadow, !isDead && !isHidden && Mix(cell) % 9 < 4);
        StillLand.Refresh(ground);
    }

    protected override void OnEnable() => StillLand.Add(ground);

    protected override void OnDisable()
    {
        StillLand.Remove(ground);
        StillLand.Remove(left);
        StillLand.Remove(bottom);
        StillLand.Remove(fringe);
        StillLand.Remove(meadow);
    }

    protected override void OnReset()
    {
        left = bottom = fringe = meadow = withered = null;
        isShown = false;
    }

    /// <summary>
    /// The grass is there at once; what is left of the grey ground shrinks away from all its sides. Neighbours follow one
    /// another.
    /// </summary>
    private void Wither(Sprite dead, float delay)
    {
        const float Length = .55f;
        withered ??= new SceneNode("Withered") { Parent = Node }.Add(new SpriteRenderer { Layer = DrawLayer.Ground, Order = GroundOrder.Living });
        var shown = withered;
        (shown.Sprite, shown.Enabled, shown.Alpha, shown.Node.Scale) = (dead, true, 1f, Vector2.One);
        Stage.Tweens.Value(Node, 1f, 0f, Length, rest =>
        {
            shown.Node.Scale = new Vector2(MathF.Sqrt(rest));
            shown.Alpha = MathF.Min(1f, 1.6f * rest);
            shown.Enabled = rest > 0f;
        }).Delay(delay);
    }

    /// <summary>Two cells of five have the second picture, without a pattern that the eye would find.</summary>
    private static Sprite DeadGround(Vector2Int cell) => Pictures.Get(Mix(cell) % 5 < 2 ? "Camp@ground_dead_2" : "Camp@ground_dead");

    /// <summary>Flowers and high grass near the corners, where things leave them free.</summary>
    private static string FindMeadow(Vector2Int cell) => (Mix(cell) / 9 % 4) switch
    {
        0 => "Camp@meadow_1",
        1 => "Camp@meadow_2",
        2 => "Camp@meadow_3",
        _ => "Camp@meadow_4",
    };

    private static uint Mix(Vector2Int cell) => (uint)((cell.X * 73856093) ^ (cell.Y * 19349663)) / 7;

    private void Set(ref SpriteRenderer? part, string picture, int order, bool isShown)
    {
        if (isShown)
        {
            if (part is null)
            {
                StillLand.Add(part = Node.Add(new SpriteRenderer(picture) { Layer = DrawLayer.Ground, Order = order }));
            }

            part.Sprite = Pictures.Get(picture);
        }

        if (part is not null)
        {
            part.Enabled = isShown;
        }
    }
}
