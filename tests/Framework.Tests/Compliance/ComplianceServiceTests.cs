using System.Numerics;
using System.Text.Json.Nodes;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Services;
using Quorvel.Framework.Tests.Http;

namespace Quorvel.Framework.Tests.Compliance;

[Collection(GlobalState.Name)]
public sealed class ComplianceServiceTests : IDisposable
{
    private readonly StoredSettings settings = new();
    private readonly LocalServer server = new();
    private readonly List<string> asked = [];
    private readonly List<string> told = [];
    private readonly Device device = Device.Current;
    private bool isDeleted;
    private bool hasBooted;

    public void Dispose()
    {
        ServiceSettings.Values = new Dictionary<string, string>();
        Device.Current = device;
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        Context.Destroy();
        server.Dispose();
    }

    [Fact]
    public void TheGameWaitsForTheTermsOnce()
    {
        var decisions = Start();
        Steps(30);
        Assert.False(hasBooted);
        Assert.False(decisions.MayGather);
        Press("ACCEPT");
        Steps(5);
        Assert.True(hasBooted && decisions.MayGather);

        Start();
        Steps(5);
        Assert.True(hasBooted);
    }

    [Fact]
    public void WithoutAServerTheDataIsDeletedHereAndTheGameEnds()
    {
        var quits = 0;
        Device.Current = new TestDevice { Quitting = () => quits++ };
        Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press("DELETE MY DATA");
        Press("CANCEL");
        Assert.False(isDeleted);
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press("DELETE MY DATA");
        Press("YES");
        Press("YES");
        Assert.True(isDeleted);
        Press("OK");
        Assert.Equal(1, quits);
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

    [Theory]
    [InlineData("signed", "Confirmation")]
    [InlineData("foreign", "Something went wrong")]
    [InlineData("half", "Something went wrong")]
    [InlineData("nothing", "Something went wrong")]
    public void TheServerIsBelievedOnlyWhenItSigns(string answer, string title)
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["compliance.address"] = server.Address, ["compliance.key"] = "secret" };
        server.Handle = (path, body) =>
        {
            lock (asked)
            {
                asked.Add(path);
            }

            return answer switch
            {
                "nothing" => null,
                "half" => """{"status": "ok", "userda""",
                _ => Answer(JsonNode.Parse(body)!, answer == "signed" ? "secret" : "other"),
            };
        };
        Start();
        Press("ACCEPT");
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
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
            Assert.Equal("/personal-data/verify-email", asked[^1]);
        }
    }

    [Fact]
    public void WhoOpensALinkWithoutAConnectionIsAskedAgain()
    {
        ServiceSettings.Values = new Dictionary<string, string> { ["legal.terms-of-service"] = "https://grove.example/terms" };
        Device.Current = new TestDevice { HasConnection = false };
        Start();
        Steps(2);
        TapLink("tosLink");
        Press("OK");
        Assert.False(hasBooted);
        Press("ACCEPT");
        Assert.True(hasBooted);
    }

    [Theory]
    [InlineData("en_GB", "Adnet", false)]
    [InlineData("en_GB", "Adnet Other", true)]
    [InlineData("en_US", "Other", false)]
    public void ConsentIsAskedAgainForOtherPartners(string locale, string partners, bool isAsked)
    {
        Device.Current = new TestDevice { Place = locale };
        Start(partners: "Adnet");
        Press("ACCEPT");
        if (locale == "en_GB")
        {
            Press("Decline");
        }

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
        device.Place = locale;
        Stage.Current.SetPaused(false);
        Steps(2);
        Assert.Equal(isAsked, Find("Decline") != null);
    }

    private static Label? Find(string text)
    {
        var labels = new List<Label>();
        Stage.Current.Root.CollectInChildren(labels, includeInactive: false);
        return labels.Find(label => label.Text == text);
    }

    private static void Press(string caption)
    {
        Steps(2);
        var node = Find(caption)?.Node;
        while (node != null && node.Get<Button>() == null)
        {
            node = node.Parent;
        }

        Assert.True(node != null, $"There is no button '{caption}'.");
        node.Get<Button>()!.Click();
        Steps(2);
    }

    private static void Type(string title, string text)
    {
        var field = Find(title)!.Node.Parent!.Find("Field")!.Get<TextField>()!;
        field.Text = "";
        field.OnTyped(text);
        Steps(2);
    }

    private static void TapLink(string link)
    {
        var ui = UiRoot.Of(Stage.Current);
        for (var point = Vector2.Zero; point.Y < 4000f; point = point.X < 4000f ? point with { X = point.X + 10f } : new Vector2(0f, point.Y + 10f))
        {
            if (ui.Input.Find(point) is Label label && label.FindLink(point) == link)
            {
                ui.Input.Down(0, point);
                ui.Input.Up(0, point);
                return;
            }
        }

        Assert.Fail("There is no such link.");
    }

    private static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Stage.Current.Step(1 / 60f);
        }
    }

    private static void Until(Func<bool> isTrue)
    {
        for (var i = 0; !isTrue(); i++)
        {
            Assert.True(i < 5000, "It did not happen.");
            Steps(1);
            Thread.Sleep(1);
        }
    }

    private ComplianceDecisions Start(string? partners = null)
    {
        hasBooted = false;
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        Context.Destroy();
        Stage.Current = new Stage();
        ContextBuilder.Create().BeginContext(AnalyticsServiceConsts.Context.NAME).EndContext().BeginContext(CoreAppConsts.Context.NAME).EndContext();
        EventDispatcher.AddEventListener(ComplianceServiceConsts.BOOT_COMPLETE, (_, _) => hasBooted = true);
        var store = new PersistencyService(new DevicePrefsAdapter(settings));
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = store,
            [typeof(IUserService)] = new UserService(),
            [typeof(IAnalyticsService)] = new AnalyticsService([new StepRecorder(told)]),
            [typeof(IInstrumentsSDKService)] = new AbsentInstrumentsSDKService(),
            [typeof(IComplianceService)] = new ComplianceService(new ComplianceOptions
            {
                AsksPlayer = true, SkipsConsent = partners == null, AdNetworks = partners?.Split(' ') ?? [], DeleteDataFromDevice = () => isDeleted = true,
            }),
        });
        return new ComplianceDecisions(store);
    }

    private static string Answer(JsonNode request, string secret)
    {
        var data = new JsonObject();
        foreach (var key in (string[])["appId", "appVersion", "language", "platform", "sdkVersion", "userId"])
        {
            data[key] = request[key]?.ToString() ?? "";
        }

        var answer = new UserDataResponse
        {
            Status = "ok",
            ResponseTimestamp = 5,
            UserData = data.ToDictionary(pair => pair.Key, pair => System.Text.Json.JsonSerializer.SerializeToElement(pair.Value)),
        };
        answer.Header = Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(MD5Tool.CalculateMD5Hash(answer.CreateValidationString(secret)!)));
        return QVJson.Serialize(answer);
    }

    private sealed class TestDevice : Device
    {
        public Action? Quitting { get; init; }
        public bool HasConnection { get; init; } = true;
        public string Place { get; set; } = "en_US";
        public override string Locale => Place;
        public override bool IsOnline => HasConnection;
        public override void Quit() => Quitting?.Invoke();
    }
}
