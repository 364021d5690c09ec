/*
 * Checks the texts a player reads about privacy: which language is picked, how phrases are looked
 * up and filled in, where legal links lead and how markdown becomes rich text tags. Translator,
 * ServiceSettings, PlayerFolder and Device.Current are static, so a test changes them for whatever
 * runs next. The constructor and Dispose therefore both end on English, and the link tests go
 * through Open, which swaps the device for a recording one and puts it back.
 */
using System.Text.RegularExpressions;
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Tests.Compliance;

/// <summary>
/// xUnit does not run the tests of one collection in parallel with each other, which matters here
/// because they write to the same static state.
/// </summary>
[Collection(GlobalState.Name)]
public sealed class ComplianceTextTests : IDisposable
{
    public ComplianceTextTests() => Translator.SwitchTranslationViaSystemLanguageString("English");

    public void Dispose()
    {
        // Going through German first makes the switch to English a real change, whatever language
        // the test left selected.
        Translator.SwitchTranslationViaSystemLanguageString("German");
        Translator.SwitchTranslationViaSystemLanguageString("English");
    }

    /// <summary>
    /// The reported name and the table in use can differ: pt_BR is still called Portuguese but
    /// reads the English table. kok_IN, with its three-letter code, gets English for both.
    /// </summary>
    [Theory]
    [InlineData("de_AT", SupportedLanguage.DE, "German")]
    [InlineData("fr_FR", SupportedLanguage.FR, "French")]
    [InlineData("pt_BR", SupportedLanguage.EN, "Portuguese")]
    [InlineData("kok_IN", SupportedLanguage.EN, "English")]
    public void PlayersReadTheirLanguageOrEnglish(string locale, SupportedLanguage table, string name)
    {
        Translator.SwitchTranslationViaSystemLanguage(locale);
        Assert.Equal(table, Translator.Instance.Language);
        Assert.Equal(name, Translator.GetSystemLanguage(locale));
    }

    [Theory]
    [InlineData("Spanish", SupportedLanguage.ES)]
    [InlineData("Portuguese", SupportedLanguage.EN, Skip = GameCulture.HasNoOthers, SkipUnless = nameof(GameCulture.HasOthers), SkipType = typeof(GameCulture))]
    [InlineData("english", SupportedLanguage.DE)]
    public void OnlyALanguageChangesTheLanguage(string name, SupportedLanguage table)
    {
        // Starting from German tells an ignored name from a fallback to English. The lower-case
        // "english" is not taken as a language name, so German stays.
        Translator.SwitchTranslationViaSystemLanguage("de_DE");
        Translator.SwitchTranslationViaSystemLanguageString(name);
        Assert.Equal(table, Translator.Instance.Language);
    }

    [Fact]
    public void EveryLanguageSaysEverything()
    {
        // The field names of Phrase are the expected keys. Both sides are sorted and compared
        // whole, so a language file fails for a surplus key as well as for a missing one.
        var keys = typeof(Phrase).GetFields().Select(field => field.Name).Order().ToArray();
        Assert.All(Enum.GetNames<SupportedLanguage>(), language => Assert.Equal(
            keys, QVJson.Deserialize<Dictionary<string, string>>(TextAssets.Shipped.Load("Texts/privacy/" + language)!)!.Keys.Order()));
    }

    [Fact]
    public void AMissingPhraseIsSeen()
    {
        // An unknown key comes back in braces, together with its arguments if there are some,
        // instead of throwing. A known phrase asked for without arguments keeps its {0}.
        Assert.Equal("{Nothing}", Translator.Instance.GetPhrase("Nothing"));
        Assert.Equal("{Nothing with ARGS: [ one, 2 ]}", Translator.Instance.GetPhrase("Nothing", "one", 2));
        Assert.Contains("{0}", Translator.Instance.GetPhrase("Consent_Body"));
        Assert.Contains("Mole & Co", Translator.Instance.GetPhrase("Consent_Body", "Mole & Co"));
    }

    [Fact]
    public void AServerCanSendOtherPhrases()
    {
        // The German phrases arrive while English is selected and show once German is chosen. A
        // key that is not among the known phrases is dropped, so asking for it gives the braces of
        // a missing phrase.
        Translator.SetTranslationsFromJSON("""{"languageText": {"language": "German", "Notice_Accept": "JA, GERN", "Unknown": "?"}}""");
        Translator.SwitchTranslationViaSystemLanguage("de_DE");
        Assert.Equal("JA, GERN", Translator.Instance.GetPhrase("Notice_Accept"));
        Assert.Equal("{Unknown}", Translator.Instance.GetPhrase("Unknown"));
    }

    [Fact]
    public void ShippedPagesLeadToEachOther()
    {
        using var folder = new TemporaryFolder();
        PlayerFolder.Current = folder.Path;
        var page = Open("tosLink");
        var target = Regex.Match(File.ReadAllText(page.LocalPath), "href=\"([^\"]+)\"").Groups[1].Value;
        // The first href of the page is resolved against the page's own address, so a relative
        // link works only if the policy lies where the terms expect it.
        Assert.Contains("Privacy Policy", File.ReadAllText(new Uri(page, target).LocalPath));
    }

    /// <summary>Texts from a server may know it by both names.</summary>
    [Theory]
    [InlineData("privacyPolicyLink")]
    [InlineData("kelmPrivacyPolicyLink")]
    public void ThePublisherNamesOnePrivacyPolicy(string link)
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["legal.privacy-policy"] = "https://grove.example/privacy" };
        var page = Open(link);
        // Emptied before the assertion, since a failing assertion throws and would leave the
        // address to later tests.
        ServiceSettings.Values = new Dictionary<string, string>();
        Assert.Equal("https://grove.example/privacy", page.AbsoluteUri);
    }

    [Theory]
    [InlineData("Read **this**, ~~not that~~.", "Read <b>this</b>, <s>not that</s>.")]
    [InlineData("[Partners](legalAds) & more", "<color=#1078FC><b><link=\"legalAds\">Partners</link></b></color> & more")]
    [InlineData("<https://a.example>", "<color=#1078FC><b><link=\"https://a.example\">https://a.example</link></b></color>")]
    [InlineData("# Terms\n\nOne.\n\nTwo.", "<size=+1>Terms</size>\n\nOne.\n\nTwo.")]
    [InlineData("* one\n* two", "<indent=15%>one</indent>\n<indent=15%>two</indent>")]
    [InlineData("A <mark=#cecece>tag</mark> stays", "A <mark=#cecece>tag</mark> stays")]
    [InlineData("Fish &amp; chips", "Fish & chips")]
    public void MarkdownBecomesTags(string markdown, string expected) => Assert.Equal(expected, Util.MarkDownToRichText(markdown));

    /// <summary>
    /// Returns the address that LegalPages handed to the device, without starting a browser.
    /// </summary>
    private static Uri Open(string link)
    {
        var device = Device.Current;
        var browser = new Browser();
        Device.Current = browser;
        LegalPages.Open(link);
        Device.Current = device;
        return browser.Opened!;
    }

    private sealed class Browser : Device
    {
        public Uri? Opened { get; private set; }

        protected override bool Open(Uri address)
        {
            Opened = address;
            return true;
        }
    }
}
