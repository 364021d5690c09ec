using System.Text;
using Markdig;
using Markdig.Extensions.EmphasisExtras;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Compliance;

public static class Util
{
    /// <summary>The regions whose law asks for consent.</summary>
    public static readonly IReadOnlyList<string> EEACountries =
    [
        "BE", "BG", "CZ", "DK", "DE", "EE", "IE", "GR", "ES", "FR", "HR", "IT", "CY", "LV", "LT", "LU", "HU", "MT", "NL", "AT", "PL", "PT", "RO", "SI",
        "SK", "FI", "SE", "GB", "IS", "LI", "NO", "CH",
    ];

    private static readonly MarkdownPipeline Pipeline = new MarkdownPipelineBuilder().UseEmphasisExtras(EmphasisExtraOptions.Strikethrough).Build();

    /// <param name="currentLocale">Language and region, as in "de_DE"; null for this device's.</param>
    public static bool IsEEAUser(string? currentLocale)
    {
        currentLocale ??= AppSettings.CurrentLocale;
        return currentLocale.Length == 0
            ? throw new ArgumentException("Locale is not a valid string.", nameof(currentLocale))
            : currentLocale.Split('_') is [_, var region, ..] && EEACountries.Contains(region.ToUpperInvariant());
    }

    /// <summary>Legal texts come in Markdown, and labels understand tags.</summary>
    public static string MarkDownToRichText(string markdown)
    {
        var text = new StringBuilder();
        foreach (var block in Markdown.Parse(markdown, Pipeline))
        {
            RichTextFormatter.Write(text, block, isTight: false);
        }

        return text.ToString().Trim();
    }
}
