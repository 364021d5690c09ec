using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Contact sheets: the things of a kind side by side, large and as small as players see them, on living and on dead ground.</summary>
internal static class SheetGallery
{
    private const float Width = 2.5f;

    /// <summary>The things of levels stand together in a gallery of their own.</summary>
    public static void Register()
    {
        foreach (var sheet in Looks.All.Where(entry => entry.Value.Atlas == "Camp").GroupBy(entry => entry.Value.Sheet, entry => entry.Key))
        {
            string[] ids = [.. sheet];
            Gallery.Add("sheet/" + sheet.Key, stage => Show(stage, ids), new Vector2(2000f, 2000f * HeightOf(ids) / WidthOf(ids)), 1f);
        }
    }

    private static float StepOf(string[] ids) => Looks.Of(ids[0]).Sheet == Looks.Buildings ? 2f * Width : Width;

    private static float WidthOf(string[] ids) => ids.Length * StepOf(ids);

    private static float HeightOf(string[] ids) => (2.1f * StepOf(ids)) + 2.4f + (3f * OverhangOf(ids));

    /// <summary>Buildings reach up and to the right of the cell that they are placed by.</summary>
    private static float OverhangOf(string[] ids) => StepOf(ids) > Width ? .6f : 0f;

    private static void Show(Stage stage, string[] ids)
    {
        Contexts.sharedInstance = new Contexts();
        DataService.LoadGameDataAtOnce();
        var step = StepOf(ids);
        var camera = stage.Add("Camera").Add(new Camera { Size = HeightOf(ids) / 2f });
        camera.Position = new Vector2(((WidthOf(ids) - step) / 2f) + OverhangOf(ids), 0f);
        var top = (HeightOf(ids) / 2f) - (.6f * step) - .5f - OverhangOf(ids);
        for (var i = 0; i < ids.Length; i++)
        {
            Add(stage.Root, ids[i], new Vector2(i * step, top), 1f, isDead: false);
            Add(stage.Root, ids[i], new Vector2(i * step, top - (1.25f * step)), 1f, isDead: true);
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
        color.Init(thing);
        color.SetColor(isDead);
    }
}
