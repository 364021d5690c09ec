using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>How a thing looks and what it does by itself. What is left out is as with most things.</summary>
/// <param name="Sheet">The contact sheet of the gallery that shows it beside its like.</param>
internal sealed record Look(string Sheet)
{
    /// <summary>For a thing whose picture has another name.</summary>
    public string? Picture { get; init; }

    /// <summary>The pictures that it belongs to.</summary>
    public string Atlas { get; init; } = "Camp";

    /// <summary>It reaches far above its cell, and the finger finds it there too.</summary>
    public bool IsTall { get; init; }

    /// <summary>It lies at the edge of a cell without taking it, and leaves in sight what comes to stand there.</summary>
    public bool IsAside { get; init; }

    public bool Flies { get; init; }

    /// <summary>It is drawn walking to the left.</summary>
    public bool FacesLeft { get; init; }

    public PictureMotion? Motion { get; init; }

    /// <summary>How much ground its light reaches, 1 being a cell and what lies around it.</summary>
    public float Lamp { get; init; }

    /// <summary>Where a beam turns that reaches far over the land.</summary>
    public Vector2? Beam { get; init; }

    /// <summary>Where a star of light opens on it.</summary>
    public Vector2? Glint { get; init; }

    /// <summary>The mouth of the chimney, seen from the middle of the building.</summary>
    public Vector2? Chimney { get; init; }

    /// <summary>Where its fruits hang. They are pictures of their own, so that they can be picked one by one.</summary>
    public Vector2[] Fruits { get; init; } = [];

    public bool HasTrail { get; init; }

    /// <summary>What flies apart when it merges; leaves, if nothing is said.</summary>
    public string? Burst { get; init; }
}

/// <summary>
/// The looks of everything, one line each: things of the camp by their ids, skins of the levels by the names of their
/// pictures. The contact sheets keep this order. How many cells a thing covers, the game data says.
/// </summary>
internal static class Looks
{
    public const string Buildings = "building";
    public const string Finds = "find";

    public static readonly IReadOnlyDictionary<string, Look> All = new Dictionary<string, Look>
    {
        ["tree_1"] = new("tree") { Motion = new Sway(.02f) },
        ["tree_2"] = new("tree") { Motion = new Sway(.06f) },
        ["tree_3"] = new("tree") { IsTall = true, Motion = new Sway(.05f) },
        ["tree_4"] = new("tree") { IsTall = true, Motion = new Sway(.045f) },
        ["tree_5"] = new("tree") { IsTall = true, Motion = new Sway(.04f), Lamp = 1.1f },

        ["fruit_1"] = new("fruit") { Burst = MergeBursts.Juice },
        ["fruit_2"] = new("fruit") { Burst = MergeBursts.Juice },
        ["fruit_3"] = new("fruit") { IsTall = true, Burst = MergeBursts.Juice },
        ["juice_bottle"] = new("fruit") { Burst = MergeBursts.Juice },
        ["juice_crate"] = new("fruit") { Burst = MergeBursts.Juice },
        ["juice_barrel"] = new("fruit") { Burst = MergeBursts.Juice },

        ["lantern_1"] = new("lantern") { Burst = MergeBursts.Gold },
        ["lantern_2"] = new("lantern") { IsTall = true, Lamp = .7f, Burst = MergeBursts.Gold },
        ["lantern_3"] = new("lantern") { IsTall = true, Lamp = .9f, Burst = MergeBursts.Gold },
        ["lantern_4"] = new("lantern") { IsTall = true, Lamp = 1.1f, Burst = MergeBursts.Gold },
        ["lantern_5"] = new("lantern") { IsTall = true, Lamp = 1.4f, Beam = new(0f, 1.1f), Burst = MergeBursts.Gold },

        ["hive_1"] = new("hive") { Burst = MergeBursts.Honey },
        ["hive_2"] = new("hive") { Burst = MergeBursts.Honey },
        ["hive_3"] = new("hive") { Burst = MergeBursts.Honey },
        ["hive_4"] = new("hive") { IsTall = true, Burst = MergeBursts.Honey },
        ["hive_5"] = new("hive") { IsTall = true, Lamp = .8f, Burst = MergeBursts.Honey },

        ["wax_1"] = new("candle") { Burst = MergeBursts.Wax },
        ["wax_2"] = new("candle") { Burst = MergeBursts.Wax },
        ["wax_3"] = new("candle") { Burst = MergeBursts.Wax },
        ["candle_1"] = new("candle") { IsTall = true, Lamp = .7f, Burst = MergeBursts.Wax },
        ["candle_2"] = new("candle") { IsTall = true, Lamp = .9f, Burst = MergeBursts.Wax },
        ["candle_3"] = new("candle") { IsTall = true, Lamp = 1.1f, Burst = MergeBursts.Wax },

        ["gem_stone"] = new("gem") { Picture = "gem", Glint = new(-.24f, .82f), Burst = MergeBursts.Gem },
        ["gem_cluster"] = new("gem") { Glint = new(-.1f, .95f), Burst = MergeBursts.Gem },
        ["gem_crown"] = new("gem") { Glint = new(.3f, .8f), Burst = MergeBursts.Gem },
        ["energy_bag"] = new("gem") { IsAside = true },
        ["battery"] = new("gem"),

        ["coin"] = new("coin") { Glint = new(-.2f, .7f), Burst = MergeBursts.Gold },
        ["coin_pile"] = new("coin") { Glint = new(-.2f, .6f), Burst = MergeBursts.Gold },
        ["coin_jar"] = new("coin") { Glint = new(-.25f, .8f), Burst = MergeBursts.Gold },
        ["coin_trunk"] = new("coin") { Glint = new(.1f, .8f), Burst = MergeBursts.Gold },
        ["gold_bag"] = new("coin") { IsAside = true },

        ["chest_first"] = new("chest") { Burst = MergeBursts.Gold },
        ["chest"] = new("chest") { Burst = MergeBursts.Gold },
        ["chest_iron"] = new("chest") { Burst = MergeBursts.Gold },
        ["chest_gilded"] = new("chest") { Glint = new(-.3f, .8f), Burst = MergeBursts.Gold },
        ["vault_1"] = new("chest") { IsTall = true, Burst = MergeBursts.Stone },
        ["vault_2"] = new("chest") { Burst = MergeBursts.Stone },
        ["vault_3"] = new("chest") { Glint = new(.2f, .9f), Burst = MergeBursts.Stone },

        ["minion_1"] = new("crew") { Burst = MergeBursts.Mole },
        ["minion_2"] = new("crew") { Burst = MergeBursts.Mole },
        ["minion_3"] = new("crew") { Burst = MergeBursts.Mole },
        ["hog_1"] = new("crew") { FacesLeft = true, Burst = MergeBursts.Hedgehog },
        ["hog_2"] = new("crew") { FacesLeft = true, Burst = MergeBursts.Hedgehog },
        ["bat_1"] = new("crew") { Flies = true, Burst = MergeBursts.Bat },
        ["bat_2"] = new("crew") { Flies = true, Burst = MergeBursts.Bat },

        ["minion_egg"] = new("egg") { Motion = new Rocking(), Burst = MergeBursts.Mole },
        ["hog_egg"] = new("egg") { Motion = new Rocking(), Burst = MergeBursts.Hedgehog },
        ["bat_egg"] = new("egg") { Motion = new Rocking(), Burst = MergeBursts.Bat },
        ["orb_ground_1"] = new("egg"),
        ["orb_ground_2"] = new("egg"),
        ["orb_ground_3"] = new("egg") { IsTall = true },
        ["orb_ground_4"] = new("egg"),

        ["light_orb_1"] = new("orb") { Picture = "light_orb", HasTrail = true, Burst = MergeBursts.Light },
        ["light_orb_2"] = new("orb") { HasTrail = true, Burst = MergeBursts.Light },
        ["light_orb_3"] = new("orb") { HasTrail = true, Burst = MergeBursts.Light },
        ["light_orb_4"] = new("orb") { HasTrail = true, Burst = MergeBursts.Light },
        ["bubble"] = new("orb"),
        ["moon_cake"] = new("orb") { IsTall = true, Burst = MergeBursts.Moonlight },

        ["moss"] = new("wild") { Motion = new Sway(.03f) },
        ["rock"] = new("wild") { Burst = MergeBursts.Stone },
        ["boulder"] = new("wild"),
        ["stump"] = new("wild"),
        ["bush"] = new("wild") { Fruits = [new(-.383f, .226f), new(-.052f, .487f), new(.365f, .365f), new(.087f, .122f)] },
        ["bramble"] = new("wild") { Fruits = [new(.085f, .476f), new(-.442f, .17f), new(.391f, .161f)] },
        ["bench"] = new("wild"),

        ["wishing_well"] = new("place") { IsTall = true },
        ["moon_basin"] = new("place") { IsTall = true, Burst = MergeBursts.Moonlight },
        ["statue"] = new("place") { IsTall = true, Burst = MergeBursts.Stone },
        ["statue_2"] = new("place") { IsTall = true, Burst = MergeBursts.Stone },
        ["statue_3"] = new("place") { IsTall = true, Lamp = 1.2f, Glint = new(.5f, 1.6f), Burst = MergeBursts.Gold },
        ["potting_shed"] = new("place") { IsTall = true },
        ["crate"] = new("place"),

        ["burrow"] = new(Buildings) { Lamp = 1.5f, Chimney = new(1.04f, 2.6f) },
        ["lodge"] = new(Buildings) { Lamp = 1.4f },
        ["press"] = new(Buildings),
        ["oven"] = new(Buildings) { Lamp = 1.1f, Chimney = new(-.04f, 2.48f) },
        ["candle_works"] = new(Buildings) { Lamp = 1.1f, Burst = MergeBursts.Wax },

        ["drop_seed"] = new(Finds) { Atlas = "Level" },
        ["drop_apple"] = new(Finds) { Atlas = "Level", Picture = "drop_fruit" },
        ["drop_coin"] = new(Finds) { Atlas = "Level" },
        ["drop_glass"] = new(Finds) { Atlas = "Level" },
        ["drop_repair"] = new(Finds) { Atlas = "Level", Picture = "drop_health" },
        ["drop_oil"] = new(Finds) { Atlas = "Level", Picture = "drop_speed" },
    };

    private static readonly Look plain = new("");

    public static Look Of(string id) => All.GetValueOrDefault(id, plain);

    public static string PictureOf(string id)
    {
        var look = Of(id);
        return $"{look.Atlas}@{look.Picture ?? id}";
    }

    /// <summary>Those of one contact sheet, in their order.</summary>
    public static IEnumerable<string> On(string sheet) => All.Keys.Where(id => All[id].Sheet == sheet);
}
