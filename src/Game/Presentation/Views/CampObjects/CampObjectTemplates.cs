/*
 * Builds the graphics of a camp object from nothing but its id and the pictures that exist for it.
 * Find turns a path into an id and returns a builder, which runs Create. Create adds the picture
 * first, because the later steps change its renderer or read its sprite, then the effects of
 * CampObjectLife, a collider, and what a few kinds need besides.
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

    /// <summary>They reach far above their cell, and the finger finds them there too.</summary>
    private static readonly HashSet<string> tall =
    [
        "tree_3", "tree_4", "tree_5", "hive_4", "hive_5", "lantern_2", "lantern_3", "lantern_4", "lantern_5", "candle_1", "candle_2", "candle_3",
        "statue", "wishing_well", "moon_basin", "potting_shed", "vault_1", "orb_ground_3", "fruit_3", "moon_cake",
    ];

    /// <summary>Their fruits are pictures of their own, so that they can be picked one by one.</summary>
    private static readonly Dictionary<string, Vector2[]> fruits = new()
    {
        ["bush"] = [new(-.383f, .226f), new(-.052f, .487f), new(.365f, .365f), new(.087f, .122f)],
        ["bramble"] = [new(.085f, .476f), new(-.442f, .17f), new(.391f, .161f)],
    };

    /// <summary>
    /// Null means that the path lies outside the folder or that no picture exists.
    /// "Prefabs/Objects/tree_3" gives the id "tree_3" and the picture "Camp@tree_3". Nothing is
    /// built until the returned function is called.
    /// </summary>
    public static Func<SceneNode>? Find(string path)
    {
        if (!path.StartsWith(Folder, StringComparison.Ordinal))
        {
            return null;
        }

        var id = path[Folder.Length..];
        var picture = PictureOf(id);
        return Pictures.Has(picture) ? () => Create(id, Pictures.Get(picture)) : null;
    }

    /// <summary>
    /// Also used with endings: "bush_bare" falls through to "Camp@bush_bare".
    /// </summary>
    private static string PictureOf(string id) => id switch
    {
        "light_orb_1" => "Camp@light_orb",
        "gem_stone" => "Camp@gem",
        _ => "Camp@" + id,
    };

    private static SceneNode Create(string id, Sprite picture)
    {
        var root = new SceneNode(id);

        // A building's picture is as wide as its cells.
        var (columns, rows) = picture.Area.Width switch
        {
            > 500f => (2, 2),
            > 400f => (2, 1),
            _ => (1, 1),
        };
        // The widths above are strict limits: exactly 500 still counts as two by one, exactly 400
        // as a single cell. The middle is zero for one cell, about (.87, .26) for two by one and
        // (.51, .87) for two by two.
        var middle = CampCell.MiddleOf(columns, rows);
        var renderer = AddPicture(root, picture, middle);
        CampObjectLife.AddTo(root, id, renderer, middle);
        AddShape(root, id, columns, rows, middle);
        switch (id)
        {
            case "bubble":
                AddBubble(root);
                break;
            case "bush" or "bramble":
                AddFruits(root, id, renderer);
                break;
            case "light_orb_1" or "light_orb_2" or "light_orb_3" or "light_orb_4":
                root.Add(new IdleAnimation());
                root.Add(new LightTrail("Camp@puff", Color.FromHex("#7df0dc")) { Source = new Vector2(0f, .5f) });
                break;
            // Any id not named above becomes a minion as soon as it has a "_sleep" picture.
            case { } when Pictures.Has(PictureOf(id + "_sleep")):
                AddMinion(root, id, renderer);
                break;
        }

        return root;
    }

    private static SpriteRenderer AddPicture(SceneNode root, Sprite picture, Vector2 middle)
    {
        // The root stays on the middle of the first cell. A larger picture is moved on a child
        // node instead, and then the renderer is not on the root.
        if (middle == Vector2.Zero)
        {
            return root.Add(new SpriteRenderer(picture));
        }

        var node = new SceneNode("Picture") { Parent = root, Position = new Vector3(middle, 0f) };
        return node.Add(new SpriteRenderer(picture));
    }

    /// <summary>
    /// Buildings get a box around their middle, raised by .8. A single cell gets one only if its id
    /// is in tall.
    /// </summary>
    private static void AddShape(SceneNode root, string id, int columns, int rows, Vector2 middle)
    {
        if (columns > 1)
        {
            root.Add(new BoxCollider { Size = rows > 1 ? new Vector2(3.8f, 3.2f) : new Vector2(3.4f, 2.8f), Offset = middle + new Vector2(0f, .8f) });
        }
        else if (tall.Contains(id))
        {
            root.Add(new BoxCollider { Size = new Vector2(1.4f, 1.8f), Offset = new Vector2(0f, .65f) });
        }
    }

    /// <summary>What is inside shows through the bubble, smaller and in its middle.</summary>
    private static void AddBubble(SceneNode root)
    {
        var inner = new SceneNode("Inside") { Parent = root, Position = new Vector3(0f, .3f, 0f), Scale = new Vector2(.82f) };
        root.Add(new BubbleView { InnerContainer = inner });
        root.Add(new IdleAnimation());
        // Works because a bubble covers one cell, so that its renderer is on the root. The higher
        // order draws it over what is inside.
        root.Get<SpriteRenderer>()!.Order = 1;
    }

    private static void AddFruits(SceneNode root, string id, SpriteRenderer plant)
    {
        // Replaces the full picture, which Find still requires to exist. "bush" needs "bush_bare"
        // and "bush_fruit" as well.
        plant.Sprite = Pictures.Get(PictureOf(id + "_bare"));
        // The spread runs the Select at once, so the fruits hang on the root right away, in the
        // order of the table.
        root.Add(new NestViewController([.. fruits[id].Select(place =>
        {
            var fruit = new SceneNode("Fruit") { Parent = root, Position = new Vector3(place, 0f) };
            fruit.Add(new SpriteRenderer(PictureOf(id + "_fruit")));
            return fruit;
        })]));
    }

    private static void AddMinion(SceneNode root, string id, SpriteRenderer picture)
    {
        var isBat = id.StartsWith("bat", StringComparison.Ordinal);

        // Hedgehogs are drawn walking to the left.
        picture.FlipX = id.StartsWith("hog", StringComparison.Ordinal);
        var load = new SceneNode("Load") { Parent = root, Position = new Vector3(0f, .95f, 0f), Scale = new Vector2(.6f) };
        root.Add(new ObjectCarryingViewController { Anchor = load });
        root.Add(new MinionViewController { IsOnFoot = !isBat });
        var working = PictureOf(id + "_work");
        // Awake takes the sprite that the renderer has now, so nothing may change it earlier. A
        // missing "_work" picture falls back to that sprite; "_blink" is fetched without such a
        // check.
        root.Add(new MinionPose
        {
            Picture = picture,
            Awake = picture.Sprite!,
            Blinking = Pictures.Get(PictureOf(id + "_blink")),
            Working = Pictures.Has(working) ? Pictures.Get(working) : picture.Sprite!,
            Asleep = Pictures.Get(PictureOf(id + "_sleep")),
            IsBat = isBat,
        });
        if (isBat)
        {
            root.Add(new IdleAnimation());
        }
    }
}
