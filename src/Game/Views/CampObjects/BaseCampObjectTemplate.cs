/*
 * Builds the node tree into which CampObjectViewController later puts the graphics of one object.
 * Below the root, "Raised" holds what is lifted together: the container for the graphics, the
 * marks, the portal and the mask for falling; the shadow and the highlight stay outside it. The
 * components on the root share these nodes, above all the container, which most of them take as a
 * property. Create makes the nodes first, since the components need them when they are
 * constructed.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>The frame that every camp object gets: shape, lift, portal, and all the marks that may appear on it.</summary>
internal static class BaseCampObjectTemplate
{
    public const string Path = "Prefabs/Objects/BaseCampObject";

    /// <summary>
    /// Must equal the DropHeight of CampObjectViewController, which starts the fall there. Hole and
    /// mask edge lie at this height too, so an object starts with its foot at the edge and comes
    /// into sight from below.
    /// </summary>
    private const float DropHeight = 2.5f;

    public static SceneNode Create()
    {
        var root = new SceneNode("CampObject");
        root.Add<EntityLink>();
        // Serves only graphics without an active collider of their own:
        // CampObjectViewController.Show switches this one off when it finds another.
        root.Add(new BoxCollider { Size = new Vector2(1.3f, 1.3f), Offset = new Vector2(0f, .4f) });

        var highlight = Child(root, "Highlight");
        var shadow = Child(root, "Shadow").Add(new SpriteRenderer("Camp@shadow") { Layer = DrawLayer.Ground, Order = GroundOrder.Shadow });
        shadow.Node.Active = false;
        // The shadow is not below this node, so moving it leaves the shadow where it is.
        var raised = Child(root, "Raised");
        var container = Child(raised, "Container");
        // The fallback for graphics whose root has no ObjectCarryingViewController. It is inside
        // the container, so it pops and falls with the object.
        var carrier = Child(container, "Load");
        carrier.Position = new Vector3(0f, 1.1f, 0f);
        carrier.Scale = new Vector2(.6f);
        // Beside the container, not in it, so that marks don't shrink or wobble with the graphics.
        // Show moves the whole group to the top of the object's cells; the places below are
        // relative to that.
        var marks = Child(raised, "Marks");
        var harvest = Mark(marks, "Harvest", "Camp@mark_harvest", new Vector2(0f, 2.1f));
        var feed = Mark(marks, "Feed", "Camp@mark_feed", new Vector2(0f, 2.1f));
        var tap = Mark(marks, "Tap", "Icons@hand", new Vector2(.5f, -.2f));
        highlight.Active = tap.Active = harvest.Active = feed.Active = false;

        // CampObjectViewController.Show looks this up on its own node and relies on finding it.
        root.Add(new DeadObjectViewController());
        root.Add(new CampObjectViewController
        {
            ObjectContainer = container,
            ObjectParent = raised,
            Marks = marks,
            DefaultObjectCarrierAnchor = carrier.Add(new ObjectCarryingViewController()),
            Portal = CreatePortal(raised),
        });
        root.Add(new LiftView { Raised = raised, Shadow = shadow });
        root.Add(new PossibleMergeViewController { ObjectContainer = container });
        root.Add(new PossibleSwapViewController { ObjectContainer = container });
        root.Add(new DoubleTapAnimation { ObjectContainer = container });
        root.Add(new HighlightViewController
        {
            HighlightContainer = highlight,
            NormalHighlight = Frame(highlight, "Normal", "Camp@tile_mark", .8f),
            InteractableHighlight = Frame(highlight, "Interactable", "Camp@tile_highlight", 1f),
            BlockedHighlight = Frame(highlight, "Blocked", "Camp@tile_ring", 1f),
        });
        root.Add(new HarvestViewController { Highlight = harvest });
        feed.Add(new FeedHighlightViewController());
        root.Add(new TapViewController { TapObject = tap });
        return root;
    }

    private static SceneNode Child(SceneNode parent, string name) => new(name) { Parent = parent };

    private static SceneNode Mark(SceneNode parent, string name, string picture, Vector2 place)
    {
        var node = Child(parent, name);
        node.Position = new Vector3(place, 0f);
        node.Add(new SpriteRenderer(picture) { Layer = DrawLayer.Effect, Size = new Vector2(.74f, .8f) });
        return node;
    }

    private static CellFrame Frame(SceneNode parent, string name, string picture, float alpha) =>
        Child(parent, name).Add(new CellFrame(Pictures.Get(picture), alpha));

    /// <summary>Things fall out of its lower side, so nothing of them shows above its middle.</summary>
    private static Portal CreatePortal(SceneNode parent)
    {
        var node = Child(parent, "Portal");
        node.Active = false;
        var hole = Child(node, "Hole");
        hole.Position = new Vector3(0f, DropHeight, 0f);
        hole.Add(new SpriteRenderer("Camp@portal"));
        // Hangs beside the portal node, so switching that off does not touch it. During a fall the
        // container is its child, and goes back to "Raised" on landing.
        var mask = Child(parent, "Falling");
        using var builder = new SKPathBuilder();
        // Covers heights 2.5 to 10.5, and what lies inside is hidden. An object 2 high whose foot
        // has fallen to 1.5 reaches 3.5, so its upper 1 is still out of sight.
        builder.AddRect(new SKRect(-4f, DropHeight, 4f, DropHeight + 8f));
        mask.Add(new ClipShape(builder.Detach(), showsInside: false));
        return node.Add(new Portal { Mask = mask, Hole = hole });
    }
}
