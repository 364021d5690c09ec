/*
 * Makes the graphics that CampObjectViewController puts into its frame. Find turns a path into a
 * factory, and Create builds the tree from the id's Look, its size in cells and the pictures that
 * exist for it. The main picture comes first, because the effects, fruits and minion poses all
 * work on its renderer. After that come the collider and at most one kind of behaviour: fruits, a
 * trail or a minion.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The graphics of every camp object: "Prefabs/Objects/" and its id. The picture is named like the id.</summary>
internal static class CampObjectTemplates
{
    public const string Folder = "Prefabs/Objects/";

    /// <summary>
    /// Null means that the path is not for this class or that no picture exists.
    /// "Prefabs/Objects/bubble" gives the id "bubble". BaseCampObjectTemplate.Path starts with the
    /// same folder, so a caller has to tell that one apart itself.
    /// </summary>
    public static Func<SceneNode>? Find(string path)
    {
        if (!path.StartsWith(Folder, StringComparison.Ordinal))
        {
            return null;
        }

        var id = path[Folder.Length..];
        var picture = Looks.PictureOf(id);
        return Pictures.Has(picture) ? () => Create(id, Pictures.Get(picture)) : null;
    }

    private static SceneNode Create(string id, Sprite picture)
    {
        var (root, look) = (new SceneNode(id), Looks.Of(id));
        // An id without a config or a grid size counts as one cell.
        var cells = ConfigManager.GetConfigEntity(id) is { hasGridObject: true } config ? config.gridObject.size : Vector2Int.One;
        var middle = CampCell.MiddleOf(cells.X, cells.Y);
        var renderer = id == "bubble" ? AddBubble(root, picture) : AddPicture(root, picture, middle);
        CampObjectLife.AddTo(root, look, renderer, middle);
        AddShape(root, look, cells, middle);
        if (look.IsAside)
        {
            (root.Position, root.Scale) = (new Vector3(.5f, -.35f, 0f), new Vector2(.62f));
        }

        // The first match wins: an object with fruits gets neither trail nor minion parts, even if
        // its Look or pictures would allow them.
        if (look.Fruits.Length > 0)
        {
            AddFruits(root, id, look.Fruits, renderer);
        }
        else if (look.HasTrail)
        {
            root.Add(new IdleAnimation());
            root.Add(new LightTrail("Camp@puff", Color.FromHex("#7df0dc")) { Source = new Vector2(0f, .5f) });
        }
        else if (Pictures.Has(Looks.PictureOf(id + "_sleep")))
        {
            // No flag marks a minion; a picture named like the id with "_sleep" does. Adding such
            // a picture for another object makes it a minion.
            AddMinion(root, id, look, renderer);
        }

        return root;
    }

    private static SpriteRenderer AddPicture(SceneNode root, Sprite picture, Vector2 middle)
    {
        // The root's origin must stay where the entity stands, so a picture with another middle is
        // moved on a child node instead. Callers get the renderer and need not know which node has
        // it.
        if (middle == Vector2.Zero)
        {
            return root.Add(new SpriteRenderer(picture));
        }

        var node = new SceneNode("Picture") { Parent = root, Position = new Vector3(middle, 0f) };
        return node.Add(new SpriteRenderer(picture));
    }

    private static void AddShape(SceneNode root, Look look, Vector2Int cells, Vector2 middle)
    {
        // Width decides first: 2 by 1 cells get 3.4 by 2.8, 2 by 2 get 3.8 by 3.2. What matches
        // neither case gets no collider here and leaves the one of the frame in use.
        if (cells.X > 1)
        {
            root.Add(new BoxCollider { Size = cells.Y > 1 ? new Vector2(3.8f, 3.2f) : new Vector2(3.4f, 2.8f), Offset = middle + new Vector2(0f, .8f) });
        }
        else if (look.IsTall || look.IsAside)
        {
            root.Add(new BoxCollider { Size = new Vector2(1.4f, 1.8f), Offset = new Vector2(0f, .65f) });
        }
    }

    /// <summary>What is inside shows through the bubble, smaller and in its middle.</summary>
    private static SpriteRenderer AddBubble(SceneNode root, Sprite picture)
    {
        var inner = new SceneNode("Inside") { Parent = root, Position = new Vector3(0f, .3f, 0f), Scale = new Vector2(.82f) };
        root.Add(new BubbleView { InnerContainer = inner });
        root.Add(new IdleAnimation());

        // Last of all, and so in front of what is inside but not of what passes before the bubble.
        return new SceneNode("Skin") { Parent = root }.Add(new SpriteRenderer(picture));
    }

    private static void AddFruits(SceneNode root, string id, Vector2[] places, SpriteRenderer plant)
    {
        // The plant loses its fruits in the picture, since each is now a node of its own.
        // NestViewController receives them in the order of the Look's places.
        plant.Sprite = Pictures.Get(Looks.PictureOf(id + "_bare"));
        root.Add(new NestViewController([.. places.Select(place =>
        {
            var fruit = new SceneNode("Fruit") { Parent = root, Position = new Vector3(place, 0f) };
            fruit.Add(new SpriteRenderer(Looks.PictureOf(id + "_fruit")));
            return fruit;
        })]));
    }

    private static void AddMinion(SceneNode root, string id, Look look, SpriteRenderer picture)
    {
        picture.FlipX = look.FacesLeft;
        var load = new SceneNode("Load") { Parent = root, Position = new Vector3(0f, .95f, 0f), Scale = new Vector2(.6f) };
        // Must be on the root: CampObjectViewController asks only there before it falls back to
        // the frame's own carrier.
        root.Add(new ObjectCarryingViewController { Anchor = load });
        root.Add(new MinionViewController());
        // This picture is optional; without it the minion works in its waking picture.
        var working = Looks.PictureOf(id + "_work");
        root.Add(new MinionPose
        {
            Picture = picture,
            Awake = picture.Sprite!,
            Blinking = Pictures.Get(Looks.PictureOf(id + "_blink")),
            Working = Pictures.Has(working) ? Pictures.Get(working) : picture.Sprite!,
            Asleep = Pictures.Get(Looks.PictureOf(id + "_sleep")),
            IsBat = look.Flies,
        });
        if (look.Flies)
        {
            root.Add(new IdleAnimation());
        }
    }
}
