/*
 * Plays the privacy dialogs by pressing their buttons: terms, consent, settings, data requests and
 * deletion. Start launches the game on the test's PrivacyHost, which keeps the player's decisions
 * between launches, and returns these decisions. The static helpers of Hands then press, type and
 * step the stage. A test that needs the privacy server puts its address and key into
 * ServiceSettings before Start and answers through server.Handle. The list told receives the steps
 * of the dialogs, and isDeleted shows whether the data was erased.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Services;
using Quorvel.UI;
using static Quorvel.Framework.Tests.Compliance.Hands;

namespace Quorvel.Framework.Tests.Compliance;

/// <summary>
/// The tests replace static state such as Device.Current, ServiceSettings.Values and Stage.Current,
/// so they must not run beside others of this collection.
/// </summary>
[Collection(GlobalState.Name)]
public sealed class ComplianceServiceTests : IDisposable
{
    private readonly PrivacyHost host = new();
    private readonly LocalServer server = new();
    private readonly System.Collections.Concurrent.ConcurrentQueue<string> asked = [];
    private readonly List<string> told = [];
    private bool isDeleted;

    public void Dispose()
    {
        host.Dispose();
        server.Dispose();
    }

    [Fact]
    public void TheGameWaitsForTheTermsOnce()
    {
        var decisions = Start();
        Steps(30);
        Assert.False(host.HasBooted);
        Assert.False(decisions.MayGather);
        Press("ACCEPT");
        Steps(5);
        Assert.True(host.HasBooted && decisions.MayGather);

        // A second launch without a press: the stored acceptance alone lets the game boot.
        Start();
        Steps(5);
        Assert.True(host.HasBooted);
    }

    [Fact]
    public void WithoutAServerTheDataIsDeletedHereAndTheGameEnds()
    {
        var quits = 0;
        // The device only counts the calls, so the game runs on after quitting and the test can
        // see what follows.
        Device.Current = new TestDevice { Quitting = () => quits++ };
        Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press("DELETE MY DATA");
        // Cancelling erases nothing and leaves no entry in told; the settings are then opened
        // again.
        Press("CANCEL");
        Assert.False(isDeleted);
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press("DELETE MY DATA");
        Press("YES");
        Press("YES");
        Assert.True(isDeleted);
        Press("OK");
        Assert.Equal(1, quits);
        // A program still running some time after OK is told to quit once more, here within 600
        // steps.
        Steps(600);
        Assert.Equal(2, quits);
        Assert.Empty(asked);
        Assert.Equal(
            [
                "tos_notice visible", "tos_notice accept",
                "privacy_settings visible", "delete_my_data visible", "privacy_settings visible", "delete_my_data visible",
                "delete_my_data confirm_first", "delete_my_data confirm_second", "delete_my_data ok",
            ],
            told);
    }

    /// <summary>On some systems nobody can delete a file that another program holds.</summary>
    [Fact]
    public void WhoseDataIsOnlyPartlyDeletedIsToldSoAndTheGameEnds()
    {
        var quits = 0;
        Device.Current = new TestDevice { Quitting = () => quits++ };
        // The deletion fails with an AggregateException around an IOException. The player must be
        // told, and the game must end all the same.
        Start(delete: () => throw new AggregateException(new IOException("in use")));
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press("DELETE MY DATA");
        Press("YES");
        Press("YES");
        var labels = new List<Label>();
        Stage.Current.Root.CollectInChildren(labels, includeInactive: false);
        Assert.Contains(labels, label => label.Text.Contains("could not be deleted"));
        Press("OK");
        Assert.Equal(1, quits);
    }

    [Theory]
    [InlineData("signed", "Confirmation")]
    [InlineData("foreign", "Something went wrong")]
    [InlineData("half", "Something went wrong")]
    [InlineData("nothing", "Something went wrong")]
    public void TheServerIsBelievedOnlyWhenItSigns(string answer, string title)
    {
        // Signed answers use this same key. The foreign answer is signed with another, half breaks
        // off inside the JSON, and nothing gives no answer at all.
        ServiceSettings.Values = new Dictionary<string, string> { ["compliance.address"] = server.Address, ["compliance.key"] = PrivacyHost.Secret };
        server.Handle = (path, body) =>
        {
            asked.Enqueue(path);
            return answer switch
            {
                "nothing" => null,
                "half" => """{"status": "ok", "userda""",
                _ => PrivacyHost.Answer(body, answer == "signed" ? PrivacyHost.Secret : "other"),
            };
        };
        Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        // With a server set, the settings may need its answer first, so the test steps until the
        // button appears.
        Until(() => Find("SHOW MY DATA") != null);
        Press("SHOW MY DATA");
        Type("Email", "mole@grove.example");
        Press("SUBMIT");
        Until(() => Find(title) != null);
        Assert.Contains("/personal-data/show", asked);
        if (answer == "signed")
        {
            Press("REQUEST NEW CODE");
            Type("Email", "bat@grove.example");
            Press("ENTER CODE");
            Type("Code", "123");
            Press("SUBMIT");
            Until(() => Find("Success") != null);
            Assert.Contains("/personal-data/verify-email", asked);
        }
    }

    [Theory]
    [InlineData("ok", "OK", true)]
    [InlineData("error", "Something went wrong", false)]
    public void ADeletionThatTheServerRefusesErasesNothing(string status, string shown, bool erases)
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["compliance.address"] = server.Address, ["compliance.key"] = PrivacyHost.Secret };
        // Only the request to delete gets the given status; the others get ok, so that the dialogs
        // reach that point.
        server.Handle = (path, body) => PrivacyHost.Answer(body, status: path == "/personal-data/delete" ? status : "ok");
        var decisions = Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Until(() => Find("DELETE MY DATA") != null);
        Press("DELETE MY DATA");
        Press("YES");
        Press("YES");
        Until(() => Find(shown) != null);
        // A deletion takes the acceptance of the terms with it, while a refusal leaves both data
        // and acceptance in place.
        Assert.Equal((erases, !erases), (isDeleted, decisions.AreTermsAccepted));
    }

    /// <summary>The player may close the game before the server has answered, and has still said what he wants.</summary>
    [Fact]
    public void NothingIsGatheredWhileADeletionIsUnderWay()
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["compliance.address"] = server.Address, ["compliance.key"] = PrivacyHost.Secret };
        server.Handle = (_, body) => PrivacyHost.Answer(body);
        var decisions = Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Until(() => Find("DELETE MY DATA") != null);
        // Set only now, because opening the settings still needed an answer. From here on the
        // deletion stays unanswered.
        server.Delay = Timeout.InfiniteTimeSpan;
        Press("DELETE MY DATA");
        Press("YES");
        Press("YES");
        Assert.False(decisions.MayGather);

        server.Delay = TimeSpan.Zero;
        Start();
        // The next launch asks for the terms again although the deletion was never answered, so
        // the withdrawal must be stored before the answer comes.
        Until(() => Find("ACCEPT") != null);
        Assert.False(host.HasBooted);
    }

    [Fact]
    public void WhoOpensALinkWithoutAConnectionIsAskedAgain()
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["legal.terms-of-service"] = "https://grove.example/terms" };
        Device.Current = new TestDevice { HasConnection = false };
        Start();
        Steps(2);
        TapLink("tosLink");
        // OK closes the notice about the missing connection and leads back to the terms; it does
        // not count as accepting them.
        Press("OK");
        Assert.False(host.HasBooted);
        Press("ACCEPT");
        Assert.True(host.HasBooted);
    }

    [Fact]
    public void WhoCannotReadTheTermsIsToldSoAndAskedAgain()
    {
        using var folder = new TemporaryFolder();
        PlayerFolder.Current = folder.Path;
        // A directory under the name of the page makes access to it as a file fail.
        Directory.CreateDirectory(folder.File("terms-of-service.html"));
        Start();
        Steps(2);
        TapLink("tosLink");
        Assert.NotNull(Find("Something went wrong"));
        Press("OK");
        Press("ACCEPT");
        Assert.True(host.HasBooted);
    }

    /// <summary>The disk may be full, or something may be wrong that nobody thought of.</summary>
    [Theory]
    [InlineData(typeof(IOException), true)]
    [InlineData(typeof(UnauthorizedAccessException), true)]
    [InlineData(typeof(InvalidOperationException), false)]
    public void AFaultInAnAnswerGivesTheGameBack(Type fault, bool isTold)
    {
        // The two faults of file access are expected and told to the player; the other kind is
        // passed on to whoever pressed the button.
        Start(writeCopy: () => throw (Exception)Activator.CreateInstance(fault)!);
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        if (isTold)
        {
            Press("SHOW MY DATA");
            Assert.NotNull(Find(Translator.Instance.GetPhrase(Phrase.Error_BodyUnwritten)));
            Press("OK");
        }
        else
        {
            Assert.Throws(fault, () => Press("SHOW MY DATA"));
        }

        // Either way the canvas must be off, or it would stay over the game.
        Assert.False(Stage.Current.Root.Find("ComplianceCanvas")!.Active);
    }

    [Theory]
    [InlineData("en_GB", "Adnet", false)]
    [InlineData("en_GB", "Adnet Other", true)]
    [InlineData("en_US", "Other", false)]
    public void ConsentIsAskedAgainForOtherPartners(string locale, string partners, bool isAsked)
    {
        Device.Current = new TestDevice { Place = locale };
        var decisions = Start(partners: "Adnet");
        Press("ACCEPT");
        // Of the two locales only en_GB is asked for consent, so only there is an answer to give.
        if (locale == "en_GB")
        {
            Press("Decline");
        }

        // The stored version is made to differ, so that the names alone decide: Adnet was answered
        // before, Other was not. With en_US even a new name raises no question.
        decisions.AdNetworksVersion = "an older one";
        Start(partners);
        Steps(5);
        Assert.Equal(isAsked, Find("Decline") != null);
    }

    [Theory]
    [InlineData("en_GB", true)]
    [InlineData("en_CA", false)]
    public void ConsentIsAskedAfterAMoveToARegionThatWantsIt(string locale, bool isAsked)
    {
        var device = new TestDevice();
        Device.Current = device;
        Start(partners: "Adnet");
        Press("ACCEPT");
        Stage.Current.SetPaused(true);
        // The place changes while the game is paused and takes effect on resume, without a new
        // launch.
        device.Place = locale;
        Stage.Current.SetPaused(false);
        Steps(2);
        Assert.Equal(isAsked, Find("Decline") != null);
    }

    /// <summary>A game without a server for privacy may still gather events.</summary>
    [Theory]
    [InlineData("US", "CA", true)]
    [InlineData("US", "NV", false)]
    [InlineData("ES", "CA", false)]
    public void OnlyCaliforniansAreOfferedTheQuestionAboutSales(string country, string region, bool isOffered)
    {
        // Country and region must both fit: CA within ES does not count.
        host.Place = (country, region);
        Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Assert.Equal(isOffered, Find("DON'T SELL MY PERSONAL INFORMATION") != null);
    }

    /// <summary>Who has turned the switch has answered, also when it stands as before.</summary>
    [Theory]
    [InlineData(0, ConsentStatus.NO_RESPONSE)]
    [InlineData(1, ConsentStatus.ACCEPT)]
    [InlineData(2, ConsentStatus.DENY)]
    public void TheSwitchOfTheSettingsIsAnAnswerOnceItIsTurned(int turns, ConsentStatus status)
    {
        var decisions = Start(partners: "Adnet");
        Press("ACCEPT");
        // Marks the question as shown though nobody has answered it, so the status is still
        // NO_RESPONSE.
        decisions.WasConsentShown = true;
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press("CHANGE CONSENT STATUS");
        // The switch starts off: one turn gives ACCEPT, and two give DENY, although it then stands
        // as it did at first.
        for (var i = 0; i < turns; i++)
        {
            Stage.Current.Root.GetInChildren<OnOffButton>()!.Node.Get<Button>()!.Click();
            Steps(1);
        }

        Press("Ok");
        Assert.Equal(status, decisions.Consent);
    }

    /// <summary>
    /// Without partners the consent question is skipped; otherwise the names are split at spaces,
    /// so "Adnet Other" gives a list of two. A test that passes no delete gets one that only sets
    /// isDeleted.
    /// </summary>
    private ComplianceDecisions Start(string? partners = null, Func<string>? writeCopy = null, Action? delete = null) => host.Start(
        new ComplianceOptions
        {
            AsksPlayer = true, SkipsConsent = partners == null,
            NetworkList = partners == null ? null : QVJson.Serialize(new AdNetworkList { localNetworkList = [.. partners.Split(' ')] }),
            DeleteDataFromDevice = delete ?? (() => isDeleted = true),
            WriteReadableCopy = writeCopy,
        },
        new StepRecorder(told));
}
