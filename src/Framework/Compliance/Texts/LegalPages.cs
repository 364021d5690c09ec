using System.Text.RegularExpressions;
using Markdig;
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Compliance;

/// <summary>The pages behind the links: the publisher's own where an address is set, else those that come with the game.</summary>
public static partial class LegalPages
{
    private static readonly Dictionary<string, string> Pages = new()
    {
        ["tosLink"] = "terms-of-service",
        ["privacyPolicyLink"] = "privacy-policy",
        ["kelmPrivacyPolicyLink"] = "privacy-policy",
        ["legalAds"] = "ads",
    };

    /// <summary>Null for a page that comes with the game.</summary>
    public static string? GetAddress(string link) => Pages.TryGetValue(link, out var page) ? ServiceSettings.Get("legal." + page) : null;

    /// <summary>Opens the page of a link in the browser; a link that is none of ours does nothing.</summary>
    public static void Open(string link)
    {
        if (!Pages.TryGetValue(link, out var page))
        {
            return;
        }

        if (GetAddress(link) is { } address)
        {
            Device.Current.OpenUrl(address);
            return;
        }

        foreach (var shipped in Pages.Values)
        {
            Write(shipped);
        }

        Device.Current.OpenPage(FileOf(page));
    }

    public static void Delete() => PlayerFolder.Delete(Pages.Values.Select(FileOf));

    private static string FileOf(string page) => Path.Combine(PlayerFolder.Current, page + ".html");

    /// <summary>Browsers do not show Markdown. The pages lead to each other, so each needs the others beside it.</summary>
    private static void Write(string page)
    {
        var text = LinkToPage().Replace(TextAssets.Shipped.Load("Texts/legal/" + page)!, static link =>
            $"({ServiceSettings.Get("legal." + link.Groups[1].Value) ?? Path.GetFileName(FileOf(link.Groups[1].Value))})");
        File.WriteAllText(FileOf(page), $"""
            <!doctype html><meta charset="utf-8"><title>Shadeforge</title>
            <style>body {"{"} max-width: 42em; margin: 3em auto; padding: 0 1em; font: 18px/1.6 sans-serif {"}"}</style>
            {Markdown.ToHtml(text)}
            """);
    }

    [GeneratedRegex(@"\(([a-z-]+)\.md\)")]
    private static partial Regex LinkToPage();
}
