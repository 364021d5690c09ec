/*
 * Defines the bursts shown at merges and registers one template for each kind of piece, plus one
 * with leaves for things without a kind. PathFor turns the id of a thing into the path of its
 * template, and Register must have run before that path is used. Each burst is built by Create
 * from three layers: a shared flash, the pieces of the kind and shared sparks.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What flies apart when things merge: leaves of trees, wax of candles, juice of fruits.</summary>
public static class MergeBursts
{
    public const string Wax = "wax";
    public const string Honey = "honey";
    public const string Juice = "juice";
    public const string Moonlight = "moonlight";
    public const string Gem = "gem";
    public const string Stone = "stone";
    public const string Gold = "gold";
    public const string Light = "light";
    public const string Mole = "mole";
    public const string Hedgehog = "hedgehog";
    public const string Bat = "bat";

    private const string Folder = "Prefabs/Effects/MergeBurst";

    /// <summary>
    /// Static fields are initialized in the order of the text, so these colours must stay above the
    /// dictionary that reads them.
    /// </summary>
    private static readonly Color gold = Color.FromHex("#ffdc6c");
    private static readonly Color violet = Color.FromHex("#c9a6ff");

    private static readonly ParticleStyle sparks = new("Camp@spark", 16, .7f) { Reach = (.8f, 2.4f), Fall = 0f, Size = (.5f, 1.4f), Spin = 2f };

    /// <summary>Hides for a moment that three things become one.</summary>
    private static readonly ParticleStyle flash = new("Camp@flash", 1, .42f) { Reach = (0f, 0f), Fall = 0f, Size = (1.1f, 1.1f), Growth = 1.1f, Spin = .8f };

    private static readonly Dictionary<string, ParticleStyle> pieces = new()
    {
        [Wax] = Drips("#fff1c9"),
        [Honey] = Drips("#ffc247"),
        [Juice] = Drips("#ff7d8c"),
        [Moonlight] = Drips("#8cf0f5"),
        [Gem] = Shards(violet),
        [Stone] = Shards(Color.FromHex("#c9cdea")),
        [Gold] = Shards(gold),
        [Light] = Shards(Color.FromHex("#9df5e4")),
        [Mole] = Puffs(Color.FromHex("#e6c4f0")),
        [Hedgehog] = Puffs(Color.FromHex("#f6cf9a")),
        [Bat] = Puffs(violet),
    };

    /// <summary>The effect for a merge of things with that id.</summary>
    public static string PathFor(string id) => Looks.Of(id).Burst is { } kind ? $"{Folder}/{kind}" : Folder;

    internal static void Register()
    {
        Templates.Add(Folder, () => Create(new ParticleStyle("Camp@leaf", 12, .75f) { Reach = (.8f, 1.8f), Fall = .5f, Spin = 4f }));
        foreach (var (kind, style) in pieces)
        {
            Templates.Add($"{Folder}/{kind}", () => Create(style));
        }
    }

    private static SceneNode Create(ParticleStyle style) => VFXView.AddTo(EffectTemplates.CreateBurst("MergeBurst", flash, style, sparks));

    /// <summary>
    /// Drips have the strongest pull downwards, 1.1 units by the end of their life. The default
    /// Growth of -.6 shrinks them to .4 of their size meanwhile.
    /// </summary>
    private static ParticleStyle Drips(string color) =>
        new("Camp@drip", 12, .65f) { Color = Color.FromHex(color), Reach = (.7f, 1.6f), Fall = 1.1f, Size = (.4f, .95f), Spin = .6f };

    private static ParticleStyle Shards(Color color) =>
        new("Camp@shard", 12, .65f) { Color = color, Reach = (.8f, 1.8f), Fall = .6f, Size = (.35f, .85f), Spin = 3f };

    /// <summary>
    /// Puffs drift upwards, since their Fall is below 0, and fly less far than drips and shards.
    /// </summary>
    private static ParticleStyle Puffs(Color color) =>
        new("Camp@puff", 12, .7f) { Color = color, Reach = (.5f, 1.3f), Fall = -.3f, Size = (.9f, 1.7f) };
}
