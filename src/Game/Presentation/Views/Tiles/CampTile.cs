using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>
/// The ground of one cell of the camp: living or dead, its grass hanging over dead neighbours, and the edge of the land
/// where it ends. Only few cells need more than one picture, so the others are made when one does.
/// </summary>
public sealed class CampTile(SpriteRenderer ground) : SceneComponent
{
    private readonly Sprite living = ground.Sprite!;
    private SpriteRenderer? left;
    private SpriteRenderer? bottom;
    private SpriteRenderer? fringe;

    /// <param name="adjacents">Left, above, right, below: whether ground goes on there.</param>
    /// <param name="cell">Chooses between pictures that mean the same.</param>
    /// <param name="isDead">The ground is grey.</param>
    /// <param name="meetsDead">Grey ground lies beside it.</param>
    /// <param name="isHidden">The fog covers it completely.</param>
    public void UpdateTile(bool[] adjacents, Vector2Int cell, bool isDead, bool meetsDead, bool isHidden)
    {
        ground.Enabled = !isHidden;
        ground.Sprite = isDead ? DeadGround(cell) : living;
        ground.Order = isDead ? GroundOrder.Dead : GroundOrder.Living;
        Set(ref left, "Camp@edge_side", GroundOrder.Edge, !adjacents[0], isDead);
        Set(ref bottom, "Camp@edge_front", GroundOrder.Edge, !adjacents[3], isDead);
        Set(ref fringe, "Camp@ground_fringe", GroundOrder.Fringe, meetsDead && !isDead && !isHidden, false);
    }

    protected override void OnReset() => left = bottom = fringe = null;

    /// <summary>Two cells of five have the second picture, without a pattern that the eye would find.</summary>
    private static Sprite DeadGround(Vector2Int cell) =>
        Pictures.Get((uint)((cell.X * 73856093) ^ (cell.Y * 19349663)) / 7 % 5 < 2 ? "Camp@ground_dead_2" : "Camp@ground_dead");

    private void Set(ref SpriteRenderer? part, string picture, int order, bool isShown, bool isDead)
    {
        if (isShown)
        {
            part ??= Node.Add(new SpriteRenderer(picture) { Layer = DrawLayer.Ground, Order = order });
            part.Filter = isDead ? PictureFilter.Dead : null;
        }

        if (part is not null)
            part.Enabled = isShown;
    }
}
