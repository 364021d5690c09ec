using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What flies apart when things merge: leaves of trees, wax of candles, juice of fruits.</summary>
public static class MergeBursts
{
    private const string Folder = "Prefabs/Effects/MergeBurst";

    private static readonly Color gold = Color.FromHex("#ffdc6c");
    private static readonly Color violet = Color.FromHex("#c9a6ff");

    private static readonly ParticleStyle sparks = new("Camp@spark", 14, .6f) { Reach = (.7f, 2f), Fall = 0f, Size = (.4f, 1.1f), Spin = 2f };

    /// <summary>By the first word of the things' ids; all others burst into leaves.</summary>
    private static readonly Dictionary<string, ParticleStyle> pieces = new()
    {
        ["wax"] = Drips("#fff1c9"),
        ["candle"] = Drips("#fff1c9"),
        ["hive"] = Drips("#ffc247"),
        ["fruit"] = Drips("#ff7d8c"),
        ["juice"] = Drips("#ff7d8c"),
        ["moon"] = Drips("#8cf0f5"),
        ["gem"] = Shards(violet),
        ["rock"] = Shards(Color.FromHex("#c9cdea")),
        ["vault"] = Shards(Color.FromHex("#c9cdea")),
        ["lantern"] = Shards(gold),
        ["coin"] = Shards(gold),
        ["chest"] = Shards(gold),
        ["light"] = Shards(Color.FromHex("#9df5e4")),
        ["minion"] = Puffs(Color.FromHex("#e6c4f0")),
        ["hog"] = Puffs(Color.FromHex("#f6cf9a")),
        ["bat"] = Puffs(violet),
    };

    /// <summary>The effect for a merge of things with that id.</summary>
    public static string PathFor(string id) => KindOf(id) is var kind && pieces.ContainsKey(kind) ? $"{Folder}/{kind}" : Folder;

    internal static void Register()
    {
        Templates.Add(Folder, () => Create(new ParticleStyle("Camp@leaf", 12, .75f) { Reach = (.8f, 1.8f), Fall = .5f, Spin = 4f }));
        foreach (var (kind, style) in pieces)
        {
            Templates.Add($"{Folder}/{kind}", () => Create(style));
        }
    }

    private static string KindOf(string id) => id.IndexOf('_') is var end and > 0 ? id[..end] : id;

    private static SceneNode Create(ParticleStyle style) => VFXView.AddTo(EffectTemplates.CreateBurst("MergeBurst", style, sparks));

    private static ParticleStyle Drips(string color) =>
        new("Camp@drip", 12, .65f) { Color = Color.FromHex(color), Reach = (.7f, 1.6f), Fall = 1.1f, Size = (.4f, .95f), Spin = .6f };

    private static ParticleStyle Shards(Color color) =>
        new("Camp@shard", 12, .65f) { Color = color, Reach = (.8f, 1.8f), Fall = .6f, Size = (.35f, .85f), Spin = 3f };

    private static ParticleStyle Puffs(Color color) => new("Camp@puff", 12, .7f) { Color = color, Reach = (.5f, 1.3f), Fall = -.3f, Size = (.9f, 1.7f) };
}
