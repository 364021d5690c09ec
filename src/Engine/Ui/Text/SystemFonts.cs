using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Fonts of the player's system, for letters that the game's own fonts lack.</summary>
public static class SystemFonts
{
    private static readonly string[] Folders =
    [
        "/usr/share/fonts", "/usr/local/share/fonts",
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts"),
    ];

    private static FontFace? chosen;

    /// <summary>
    /// Finds one font with all these letters, which is used from now on wherever the game's own ones lack a letter. False
    /// when there is none. With many fonts it takes up to half a second.
    /// </summary>
    /// <param name="letters">All that will be shown.</param>
    /// <param name="language">ja, ko, zh-Hans or zh-Hant: the same letter looks different in each.</param>
    public static bool Choose(string letters, string language)
    {
        var font = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Normal, [language], letters.First(IsFullWidth)) ?? FindFile(letters, language);
        chosen = font == null ? null : new FontFace(font);
        return chosen != null;
    }

    /// <summary>Signs that stand without blanks between words.</summary>
    internal static bool IsFullWidth(char letter) => letter > 0x2E80;

    internal static FontFace? Find(int rune) => chosen?.Has(rune) == true ? chosen : null;

    /// <summary>On Linux the drawing library knows no fonts.</summary>
    private static SKTypeface? FindFile(string letters, string language)
    {
        var ending = language switch { "ja" => "JP", "ko" => "KR", "zh-Hans" => "SC", _ => "TC" };
        return Folders.Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.?t?", new EnumerationOptions { RecurseSubdirectories = true }))
            .SelectMany(file => Enumerable.Range(0, 16).Select(i => SKTypeface.FromFile(file, i)).TakeWhile(font => font is not null))
            .Where(font => HasAll(font, letters))
            .MaxBy(font => (font.FamilyName.EndsWith(ending, StringComparison.Ordinal), font.FamilyName.Contains("Sans"),
                !font.FamilyName.Contains("Mono"), font.FontWeight == 400));
    }

    private static bool HasAll(SKTypeface typeface, string letters)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyphs(letters);
    }
}
