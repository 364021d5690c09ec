using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Compliance;

/// <summary>What the privacy dialogs say, in the player's language.</summary>
public sealed class Translator
{
    /// <summary>Each table's name, the languages it serves as a locale begins, and what a font must be made for.</summary>
    private static readonly (string Table, string Locale, string? Font)[] Tables =
    [
        ("CH_TW", "zh_TW", "zh-Hant"), ("CH_TW", "zh_HK", "zh-Hant"), ("CH_TW", "zh_Hant", "zh-Hant"), ("CH", "zh", "zh-Hans"),
        ("JP", "ja", "ja"), ("KR", "ko", "ko"), ("DE", "de", null), ("ES", "es", null), ("FR", "fr", null), ("IT", "it", null), ("RU", "ru", null),
    ];

    private readonly Dictionary<string, string> phrases;

    private Translator(string language, Dictionary<string, string> phrases) => (Language, this.phrases) = (language, phrases);

    /// <summary>English until the player's language is known.</summary>
    public static Translator Instance { get; private set; } = Load("EN");

    public static IReadOnlyList<string> Languages { get; } = ["EN", .. Tables.Select(table => table.Table).Distinct()];

    public string Language { get; }

    /// <summary>A language whose letters no font of this system has is no help: then it is English.</summary>
    public static void SwitchTranslation(string locale) =>
        UseTable(Tables.FirstOrDefault(found => locale.StartsWith(found.Locale, StringComparison.OrdinalIgnoreCase), ("EN", "", null)).Table);

    internal static void UseTable(string table)
    {
        var font = Tables.FirstOrDefault(found => found.Table == table).Font;
        var next = Load(table);
        var letters = new string([.. string.Concat(next.phrases.Values).Distinct().Where(letter => letter != '\n')]);
        Instance = font == null || SystemFonts.Choose(letters, font) ? next : Load("EN");
    }

    /// <summary>The phrase with its names filled in. A phrase that is missing is shown by its key, so that somebody notices.</summary>
    public string GetPhrase(string key, params object[] arguments) => phrases.TryGetValue(key, out var phrase) ? string.Format(phrase, arguments) : key;

    private static Translator Load(string table) => new(
        table, JSONHelpers.Deserialize<Dictionary<string, string>>(TextAssets.Shipped.Load("Texts/privacy/" + table) ?? "{}") ?? []);
}
