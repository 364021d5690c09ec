namespace Quorvel.Framework.Core;

/// <summary>The languages that the framework's own texts come in.</summary>
public enum Language
{
    NONE = 0,
    DE = 1,
    EN = 2,
    ES = 3,
    FR = 4,
    IT = 5,
    PT_BR = 6,
    RU = 7,
    TR = 8,
}

public static class LanguageExtensions
{
    /// <summary>The language's name in that language.</summary>
    public static string GetName(this Language language) => language switch
    {
        Language.DE => "Deutsch",
        Language.ES => "Español",
        Language.FR => "Français",
        Language.IT => "Italiano",
        Language.PT_BR => "Português (BR)",
        Language.RU => "русский язык",
        Language.TR => "Türkçe",
        _ => "English",
    };

    public static string GetEnglishName(this Language language) => language switch
    {
        Language.DE => "German",
        Language.ES => "Spanish",
        Language.FR => "French",
        Language.IT => "Italian",
        Language.PT_BR => "Portuguese",
        Language.RU => "Russian",
        Language.TR => "Turkish",
        _ => "English",
    };

    /// <summary>Maps a device locale such as "pt_PT"; a language without texts reads English.</summary>
    public static Language ToLanguage(this string deviceLocale) => deviceLocale.Split('_', '-')[0].ToLowerInvariant() switch
    {
        "de" => Language.DE,
        "es" => Language.ES,
        "fr" => Language.FR,
        "it" => Language.IT,
        "pt" => Language.PT_BR,
        "ru" => Language.RU,
        "tr" => Language.TR,
        _ => Language.EN,
    };
}
