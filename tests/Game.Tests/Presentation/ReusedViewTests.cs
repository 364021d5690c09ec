/*
 * Compares views that were used before with fresh ones, by turning each node tree into text and
 * asking for equal strings. A reused view is made by showing an entity, changing many of its
 * components, removing it, and showing another of the same kind. Camp objects do both in one world
 * with a new pool for each config, while tiles and lands build a separate world for each of the
 * two looks. Both sides must be shown for the same time and in the same place, or the texts differ
 * for reasons that have nothing to do with reuse.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

/// <summary>A view that comes out of the pool must look like one that was never used.</summary>
public sealed class ReusedViewTests
{
    [Fact]
    public void CampObjectsForgetWhatTheyWereUsedFor()
    {
        using var world = new ViewWorld(static contexts => new MoveToGridSystem(contexts));
        world.AddBoard(5, 5);
        foreach (var config in world.Contexts.config.GetGroup(ConfigMatcher.AllOf(ConfigMatcher.ObjectConfig, ConfigMatcher.Prefab)))
        {
            // A new pool for each config keeps views left by earlier ones from being handed out as
            // the fresh look.
            SceneObjectPool.Instance = new SceneObjectPool();
            var id = config.id.value;
            var fresh = ShowObject(world, id);
            Use(world, id);
            // The order matters: the first look is taken while the pool is new, then Use leaves
            // its marks and gives the view back, and only then is the second look taken.
            Assert.Equal(fresh, ShowObject(world, id));
        }

        Assert.Empty(world.Errors);
    }

    [Fact]
    public void TilesForgetFogAndHealing() => Assert.Equal(ShowTile(isReused: false), ShowTile(isReused: true));

    [Fact]
    public void LockedLandsForgetThatTheyCouldBeOpened() => Assert.Equal(ShowLand(isReused: false), ShowLand(isReused: true));

    private static string ShowObject(ViewWorld world, string id)
    {
        var shown = world.Add(id, 1, 1);
        // Both looks are taken half a second after the object appears, so anything that moves with
        // time is at the same point in both.
        world.Play(.5f);
        var look = Describe(shown);
        Remove(world, shown);
        return look;
    }

    /// <summary>Everything at once that can happen to a camp object.</summary>
    private static void Use(ViewWorld world, string id)
    {
        // The second object is the partner that merging, feeding, carrying and the bubble refer
        // to. It stands at (4, 4), away from the cell under test.
        var (entity, other) = (world.Add(id, 1, 1), world.Add("tree_1", 4, 4));
        entity.isDeadObject = true;
        entity.AddHighlight(HighlightType.Interactable);
        entity.AddPossibleMerge(other);
        entity.isPossibleSwap = true;
        entity.AddPossibleFeed(other);
        entity.isHarvestHighlight = true;
        entity.ReplaceTapAnimation(0f, 5f);
        entity.isCampDrop = true;
        entity.isDoubleTapped = true;
        entity.AddCarrying(other.uniqueId.id, Vector2.Zero, 0);
        // Time passes here so that the first group of states reaches the view before the object is
        // moved, picked up and dragged.
        world.Play(.2f);
        entity.ReplacePosition(entity.position.value - new Vector3(1f, 0f, 0f));
        entity.isPickUp = true;
        entity.AddDragging(new Vector2(300f, 300f));
        if (id == "bubble")
        {
            entity.AddBubble([other.uniqueId.id]);
        }

        world.Play(.8f);
        // Both are removed so that their cells are free when the next object is added at (1, 1).
        Remove(world, entity);
        Remove(world, other);
    }

    private static string ShowTile(bool isReused)
    {
        using var world = new ViewWorld();
        world.AddBoard(1, 1);
        if (isReused)
        {
            var used = AddTile(world);
            used.AddDeadTile(5, 5);
            used.AddLockedTile(3);
            // Each change gets its own stretch of time, so the view goes through locked, tapped,
            // partly healed and unlocked, and not just through the last state.
            world.Play(.1f);
            used.isTapped = true;
            used.ReplaceDeadTile(2, 5);
            world.Play(.1f);
            used.RemoveLockedTile();
            world.Play(.1f);
            Remove(world, used);
        }

        var shown = AddTile(world);
        world.Play(.5f);
        Assert.Empty(world.Errors);
        return Describe(shown);
    }

    private static GameEntity AddTile(ViewWorld world)
    {
        // The cell is emptied first because the board, or the tile used before, may still hold it.
        CampBoard.Grid!.Remove(CampBoard.Tiles, Vector2Int.Zero, Vector2Int.One);
        var tile = GameServices.Entity.CreateCampTile("ground_1", Vector2Int.Zero);
        tile.tile.adjacents = [true, true, true, true];
        world.Frame();
        return tile;
    }

    private static string ShowLand(bool isReused)
    {
        using var world = new ViewWorld();
        if (isReused)
        {
            // The used land has index 1 and the one compared has index 2, so a label or state kept
            // from the first would show up in the text.
            var used = AddLand(world, 1);
            used.isUnlockable = true;
            world.Play(1f);
            Remove(world, used);
        }

        var shown = AddLand(world, 2);
        world.Play(.5f);
        return Describe(shown);
    }

    private static GameEntity AddLand(ViewWorld world, int index)
    {
        var land = world.Context.CreateEntity();
        land.AddLockedLand(index);
        land.AddPosition(Vector3.Zero);
        land.AddPrefab("Prefabs/LockedLand");
        world.Frame();
        return land;
    }

    private static void Remove(ViewWorld world, GameEntity entity)
    {
        // A camp object on the grid is lifted off the board before it is destroyed, which frees
        // its cells. Tiles and lands skip this step. The frame that follows lets the systems take
        // the view away.
        if (entity.hasGridElement && entity.isCampObject)
        {
            CampBoard.Lift(entity);
        }

        entity.isDestroyed = true;
        world.Frame();
    }

    private static string Describe(GameEntity entity)
    {
        var text = new StringBuilder();
        Describe(entity.view.controller.gameObject, text, "");
        return text.ToString();
    }

    /// <summary>
    /// Writes the node, then its components, then its children two spaces further in. The order of
    /// components and children is thus part of the comparison, as are inactive nodes.
    /// </summary>
    private static void Describe(SceneNode node, StringBuilder text, string indent)
    {
        // Hovering things go on bobbing where they were.
        var place = node.Get<IdleAnimation>() is null ? node.Position : Vector3.Zero;
        // The invariant culture keeps the numbers the same on machines with other regional
        // settings.
        text.Append(CultureInfo.InvariantCulture, $"{indent}{node.Name} {node.Active} {node.Layer} {place} {node.Scale} {node.Rotation}");
        foreach (var component in node.Components)
        {
            text.Append(CultureInfo.InvariantCulture, $" | {component.GetType().Name} {component.Enabled} {DescribeLook(component)}");
        }

        text.AppendLine();
        foreach (var child in node.Children)
        {
            Describe(child, text, indent + "  ");
        }
    }

    /// <summary>
    /// Adds the values that matter for the types listed here. Any other component is compared only
    /// by its type name and whether it is enabled, so state in a new kind of component goes
    /// unnoticed until it gets a case.
    /// </summary>
    private static string DescribeLook(SceneComponent component) => component switch
    {
        SpriteRenderer sprite => $"{sprite.Sprite} {sprite.Color} {sprite.Filter} {sprite.FlipX} {sprite.HasShadow} {sprite.Order}",
        CellFrame frame => $"{frame.Size}",
        Label label => $"{label.Text} {label.Alpha}",
        Button button => $"{button.Interactable}",
        _ => "",
    };
}
