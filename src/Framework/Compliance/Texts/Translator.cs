using System.Globalization;
using System.Text.Json.Nodes;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;
using static Quorvel.Framework.Compliance.SupportedLanguage;

namespace Quorvel.Framework.Compliance;

/// <summary>Each has a file of its name.</summary>
public enum SupportedLanguage
{
    EN = 10,
    DE = 15,
    ES = 34,
    FR = 14,
    IT = 21,
    CH = 40,
    JP = 22,
    KR = 23,
    RU = 30,
    CH_TW = 41,
}

/// <summary>What the privacy dialogs say, in the player's language.</summary>
public sealed class Translator
{
    /// <summary>Each table, the language it is for, how locales of that language begin, and what a font must be made for.</summary>
    private static readonly (SupportedLanguage? Table, string Language, string Locale, string? Font)[] Tables =
    [
        (CH_TW, "ChineseTraditional", "zh_TW", "zh-Hant"), (CH_TW, "ChineseTraditional", "zh_HK", "zh-Hant"),
        (CH_TW, "ChineseTraditional", "zh_Hant", "zh-Hant"), (CH, "ChineseSimplified", "zh", "zh-Hans"),
        (JP, "Japanese", "ja", "ja"), (KR, "Korean", "ko", "ko"),
        (DE, "German", "de", null), (ES, "Spanish", "es", null), (FR, "French", "fr", null), (IT, "Italian", "it", null), (RU, "Russian", "ru", null),
    ];

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(Translator));

    private readonly Dictionary<string, string> phrases;

    private Translator(SupportedLanguage language, Dictionary<string, string> phrases) => (Language, this.phrases) = (language, phrases);

    /// <summary>English until the player's language is known.</summary>
    public static Translator Instance { get; private set; } = CreateTranslator(EN);

    public SupportedLanguage Language { get; }

    /// <summary>A language whose letters no font of this system has is no help: then it is English.</summary>
    public static void SwitchTranslationViaSystemLanguage(string locale) => SwitchTranslation(OfLocale(locale).Table ?? EN);

    /// <param name="language">In English, as "German". What is no language changes nothing.</param>
    public static void SwitchTranslationViaSystemLanguageString(string language)
    {
        if (OfLanguage(language).Table is { } table)
        {
            SwitchTranslation(table);
        }
        else if (language == "English" || CultureInfo.GetCultures(CultureTypes.NeutralCultures).Any(culture => culture.EnglishName == language))
        {
            SwitchTranslation(EN);
        }
    }

    /// <summary>The language of a locale in English, as servers know it.</summary>
    public static string GetSystemLanguage(string locale) => OfLocale(locale).Language ?? locale.ToLanguage().GetEnglishName();

    /// <summary>Takes the phrases of a server's answer in place of those that come with the game.</summary>
    public static void SetTranslationsFromJSON(string json)
    {
        var texts = QVJson.Deserialize<Dictionary<string, string>>(JsonNode.Parse(json)!["languageText"]!.ToString())!;
        texts.Remove("language", out var language);
        SwitchTranslationViaSystemLanguageString(language ?? throw new KeyNotFoundException("The texts do not say their language."));
        if (OfLanguage(language).Table is { } table && table != Instance.Language)
        {
            return;
        }

        foreach (var (key, text) in texts)
        {
            if (Instance.phrases.ContainsKey(key))
            {
                Instance.phrases[key] = text;
            }
            else
            {
                logger.Warning("Key is not exists in translation: " + key);
            }
        }
    }

    public static void SwitchTranslation(SupportedLanguage language)
    {
        if (language == Instance.Language)
        {
            return;
        }

        var font = Tables.FirstOrDefault(found => found.Table == language).Font;
        var next = CreateTranslator(language);
        var letters = new string([.. string.Concat(next.phrases.Values).Distinct().Where(letter => letter != '\n')]);
        Instance = font == null || SystemFonts.Choose(letters, font) ? next : CreateTranslator(EN);
        logger.Debug("Switching to language: " + Instance.Language);
    }

    /// <summary>The phrase with its names filled in. A phrase that is missing is shown by its key, so that somebody notices.</summary>
    public string GetPhrase(string key, params object[] arguments)
    {
        if (phrases.TryGetValue(key, out var phrase))
        {
            return arguments.Length == 0 ? phrase : string.Format(phrase, arguments);
        }

        return arguments.Length == 0 ? $"{{{key}}}" : $"{{{key} with ARGS: [ {string.Join(", ", arguments)} ]}}";
    }

    private static (SupportedLanguage? Table, string? Language, string? Locale, string? Font) OfLocale(string locale) =>
        Tables.FirstOrDefault(found => $"{locale}_".StartsWith(found.Locale + "_", StringComparison.OrdinalIgnoreCase));

    private static (SupportedLanguage? Table, string? Language, string? Locale, string? Font) OfLanguage(string language) =>
        Tables.FirstOrDefault(found => found.Language == language);

    private static Translator CreateTranslator(SupportedLanguage language) => new(
        language, JSONHelpers.Deserialize<Dictionary<string, string>>(TextAssets.Shipped.Load("Texts/privacy/" + language) ?? "{}") ?? []);
}
