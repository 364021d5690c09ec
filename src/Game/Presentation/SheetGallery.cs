/*
 * Makes one gallery entry for each list in sheets. Show draws three rows: large on living ground,
 * large on dead ground, and a row with both kinds small. StepOf, WidthOf, HeightOf and OverhangOf
 * work out the measures in world units, and Register and Show both use them, so that picture and
 * camera agree.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Contact sheets: the things of a kind side by side, large and as small as players see them, on living and on dead ground.</summary>
internal static class SheetGallery
{
    private const float Width = 2.5f;

    private static readonly Dictionary<string, string[]> sheets = new()
    {
        ["tree"] = ["tree_1", "tree_2", "tree_3", "tree_4", "tree_5"],
        ["fruit"] = ["fruit_1", "fruit_2", "fruit_3", "juice_bottle", "juice_crate", "juice_barrel"],
        ["lantern"] = ["lantern_1", "lantern_2", "lantern_3", "lantern_4", "lantern_5"],
        ["hive"] = ["hive_1", "hive_2", "hive_3", "hive_4", "hive_5"],
        ["candle"] = ["wax_1", "wax_2", "wax_3", "candle_1", "candle_2", "candle_3"],
        ["gem"] = ["gem_stone", "gem_cluster", "gem_crown", "energy_bag", "battery"],
        ["coin"] = ["coin", "coin_pile", "coin_jar", "coin_trunk", "gold_bag"],
        ["chest"] = ["chest_first", "chest", "chest_iron", "chest_gilded", "vault_1", "vault_2", "vault_3"],
        ["crew"] = ["minion_1", "minion_2", "minion_3", "hog_1", "hog_2", "bat_1", "bat_2"],
        ["egg"] = ["minion_egg", "hog_egg", "bat_egg", "orb_ground_1", "orb_ground_2", "orb_ground_3", "orb_ground_4"],
        ["orb"] = ["light_orb_1", "light_orb_2", "light_orb_3", "light_orb_4", "bubble", "moon_cake"],
        ["wild"] = ["moss", "rock", "boulder", "stump", "bush", "bramble", "bench"],
        ["place"] = ["wishing_well", "moon_basin", "statue", "potting_shed", "crate"],
        ["building"] = ["burrow", "lodge", "press", "oven", "candle_works"],
    };

    public static void Register()
    {
        foreach (var (name, ids) in sheets)
        {
            // The height follows the sheet's proportions, so that nothing is cut off or left
            // empty. Five trees are 12.5 wide and 7.65 high, which makes 2000 by 1224.
            Gallery.Add("sheet/" + name, stage => Show(stage, ids), new Vector2(2000f, 2000f * HeightOf(ids) / WidthOf(ids)), 1f);
        }
    }

    /// <summary>
    /// Looks at the first id alone, so the list of buildings has to begin with "burrow" to get its
    /// double step.
    /// </summary>
    private static float StepOf(string[] ids) => ids[0] == "burrow" ? 2f * Width : Width;

    private static float WidthOf(string[] ids) => ids.Length * StepOf(ids);

    private static float HeightOf(string[] ids) => (2.1f * StepOf(ids)) + 2.4f + (3f * OverhangOf(ids));

    /// <summary>Buildings reach up and to the right of the cell that they are placed by.</summary>
    private static float OverhangOf(string[] ids) => StepOf(ids) > Width ? .6f : 0f;

    private static void Show(Stage stage, string[] ids)
    {
        var step = StepOf(ids);
        var camera = stage.Add("Camera").Add(new Camera { Size = HeightOf(ids) / 2f });
        // Objects stand from 0 to (count - 1) steps, and this is halfway: (12.5 - 2.5) / 2 = 5 for
        // five trees, the place of the third.
        camera.Position = new Vector2(((WidthOf(ids) - step) / 2f) + OverhangOf(ids), 0f);
        var top = (HeightOf(ids) / 2f) - (.6f * step) - .5f - OverhangOf(ids);
        for (var i = 0; i < ids.Length; i++)
        {
            Add(stage.Root, ids[i], new Vector2(i * step, top), 1f, isDead: false);
            Add(stage.Root, ids[i], new Vector2(i * step, top - (1.25f * step)), 1f, isDead: true);
            // The small ones stand .45 of a step apart, and the .4 pushes the two sets away from
            // each other. Five living trees reach from -.4 to 4.1, the dead ones from 6.025 to
            // 10.525.
            Add(stage.Root, ids[i], new Vector2((i * .45f * step) - .4f, top - (2f * step)), .4f, isDead: false);
            Add(stage.Root, ids[i], new Vector2(((i + ids.Length) * .45f * step) + .4f, top - (2f * step)), .4f, isDead: true);
        }
    }

    private static void Add(SceneNode root, string id, Vector2 place, float scale, bool isDead)
    {
        var node = new SceneNode(id) { Parent = root, Position = new Vector3(place, 0f), Scale = new Vector2(scale) };
        node.Add(new SpriteRenderer(isDead ? "Camp@ground_dead" : "Camp@ground_1") { Layer = DrawLayer.Ground });
        var thing = SceneObjectPool.Instance.GetObject(CampObjectTemplates.Folder + id);
        thing.Parent = node;
        thing.Active = true;
        var color = new DeadColor();
        // Init gets the object without the ground, which has a dead picture of its own, and must
        // come before SetColor.
        color.Init(thing);
        color.SetColor(isDead);
    }
}
