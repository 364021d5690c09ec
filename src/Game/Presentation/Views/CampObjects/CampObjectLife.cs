/*
 * Gives a new camp object the effects that its id is listed for. CampObjectTemplates calls AddTo
 * once while it builds the object, with the renderer of its picture and the middle of its cells.
 * Motion goes onto that renderer, while light, glint and smoke become child nodes of the root. The
 * tables are independent of each other: "burrow" has both light and smoke, and an id in none of
 * them gets no child.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What makes the graphics of camp objects alive by themselves: wind, lamplight, glints and smoke.</summary>
internal static class CampObjectLife
{
    /// <summary>How much ground their light reaches, 1 being a cell and what lies around it.</summary>
    private static readonly Dictionary<string, float> lamps = new()
    {
        ["tree_5"] = 1.1f, ["hive_5"] = .8f, ["lantern_2"] = .7f, ["lantern_3"] = .9f, ["lantern_4"] = 1.1f, ["lantern_5"] = 1.4f,
        ["candle_1"] = .7f, ["candle_2"] = .9f, ["candle_3"] = 1.1f, ["candle_works"] = 1.1f, ["oven"] = 1.1f, ["burrow"] = 1.5f, ["lodge"] = 1.4f,
    };

    /// <summary>What moves by itself while it stands.</summary>
    private static readonly Dictionary<string, PictureMotion> motions = new()
    {
        ["tree_1"] = new Sway(.02f), ["tree_2"] = new Sway(.06f), ["tree_3"] = new Sway(.05f), ["tree_4"] = new Sway(.045f), ["tree_5"] = new Sway(.04f),
        ["moss"] = new Sway(.03f), ["minion_egg"] = new Rocking(), ["hog_egg"] = new Rocking(), ["bat_egg"] = new Rocking(),
    };

    /// <summary>Where a star of light opens on what shines.</summary>
    private static readonly Dictionary<string, Vector2> glints = new()
    {
        ["gem"] = new(-.24f, .82f), ["gem_cluster"] = new(-.1f, .95f), ["gem_crown"] = new(.3f, .8f), ["coin"] = new(-.2f, .7f), ["coin_pile"] = new(-.2f, .6f),
        ["coin_jar"] = new(-.25f, .8f), ["coin_trunk"] = new(.1f, .8f), ["chest_gilded"] = new(-.3f, .8f), ["vault_3"] = new(.2f, .9f),
    };

    /// <summary>The mouths of chimneys, seen from the middle of the building.</summary>
    private static readonly Dictionary<string, Vector2> chimneys = new() { ["burrow"] = new(1.04f, 2.6f), ["oven"] = new(-.04f, 2.48f) };

    /// <summary>
    /// One instance serves all lamps, just as an entry in motions serves all objects of its id.
    /// State kept inside a motion would therefore be shared between them.
    /// </summary>
    private static readonly Flicker flicker = new();
    private static readonly Glint glint = new();

    private static readonly ParticleStyle smoke =
        new("Camp@puff", 6, 4.2f) { Loops = true, Spread = 1f, Reach = (.05f, .3f), Fall = -1.5f, Size = (.5f, .8f), Growth = 1.1f };

    public static void AddTo(SceneNode root, string id, SpriteRenderer picture, Vector2 middle)
    {
        // Null for an id that is not listed.
        picture.Motion = motions.GetValueOrDefault(id);
        if (lamps.TryGetValue(id, out var reach))
        {
            var light = Child(root, "Light", middle);
            light.Scale = new Vector2(reach);
            light.Add(new SpriteRenderer("Camp@light_pool") { Blend = BlendMode.Screen, Layer = DrawLayer.Ground, Order = GroundOrder.Light, Motion = flicker });
        }

        if (glints.TryGetValue(id, out var shine))
        {
            // Counted from the root, unlike light and smoke, which start from the middle of the
            // cells.
            Child(root, "Glint", shine).Add(new SpriteRenderer("Camp@spark") { Blend = BlendMode.Add, Order = 1, Motion = glint });
        }

        if (chimneys.TryGetValue(id, out var mouth))
        {
            // For a building of two by two cells the middle is about (.51, .87), so a mouth at
            // (1.04, 2.6) lies at (1.55, 3.47) from the root.
            Child(root, "Smoke", middle + mouth).Add(new ParticleBurst(smoke));
        }
    }

    private static SceneNode Child(SceneNode parent, string name, Vector2 place) => new(name) { Parent = parent, Position = new Vector3(place, 0f) };
}
