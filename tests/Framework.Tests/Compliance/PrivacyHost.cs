/*
 * Starts the compliance service with the services around it, and builds signed server answers for
 * the tests. Each Start throws away the static services, events, context and stage, but keeps the
 * stored settings, so a second Start is the same player opening the application again. The
 * ComplianceDecisions it returns read from the same store as the services. Answer fills in user
 * data from a request and passes it to Sign, which other response types can use directly.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Compliance;

/// <summary>The services that ask about privacy, to be started as often as a test wants for the same player.</summary>
internal sealed class PrivacyHost : IDisposable
{
    public const string Secret = "secret";

    /// <summary>
    /// Outlives the single Start, and so carries the player's earlier answers into the next one.
    /// </summary>
    private readonly StoredSettings settings = new();
    /// <summary>
    /// Taken when the host is created, so a test must put in its own device afterwards for Dispose
    /// to bring back the right one.
    /// </summary>
    private readonly Device device = Device.Current;

    public bool HasBooted { get; private set; }

    /// <summary>Country and region that the player's address belongs to; none where nobody can tell.</summary>
    public (string Country, string Region)? Place { get; set; }

    public void Dispose()
    {
        ServiceSettings.Values = new Dictionary<string, string>();
        Device.Current = device;
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        Context.Destroy();
    }

    public ComplianceDecisions Start(ComplianceOptions options, IAnalyticsAdapter analytics)
    {
        HasBooted = false;
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        Context.Destroy();
        Stage.Current = new Stage();
        ContextBuilder.Create().BeginContext(AnalyticsServiceConsts.Context.NAME).PutData(AnalyticsServiceConsts.Context.APPLICATION_ID, "app").EndContext()
            .BeginContext(CoreAppConsts.Context.NAME).PutData(CoreAppConsts.Context.KEY__ENVIRONMENT, QVEnvironment.PRODUCTION).EndContext();
        // Has to stand after EventDispatcher.Reset, which would remove it, and before
        // LoadServices, during which the boot may already complete.
        EventDispatcher.AddEventListener(ComplianceServiceConsts.BOOT_COMPLETE, (_, _) => HasBooted = true);
        var store = new PersistencyService(new DevicePrefsAdapter(settings));
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = store,
            [typeof(IUserService)] = new UserService(),
            [typeof(IAnalyticsService)] = new AnalyticsService([analytics]),
            [typeof(IInstrumentsSDKService)] = Place is { } place ? new Map(place) : new AbsentInstrumentsSDKService(),
            [typeof(IComplianceService)] = new ComplianceService(options),
        });
        return new ComplianceDecisions(store);
    }

    /// <summary>What the server says about a player, signed.</summary>
    public static string Answer(string body, string secret = Secret, JsonObject? more = null, string status = "ok")
    {
        var request = JsonNode.Parse(body)!;
        var data = more ?? [];
        // Echoes these six request fields as text, an absent one as an empty string. They
        // overwrite entries of the same name in more, and are written into the object the caller
        // passed.
        foreach (var key in (string[])["appId", "appVersion", "language", "platform", "sdkVersion", "userId"])
        {
            data[key] = request[key]?.ToString() ?? "";
        }

        return Sign(new UserDataResponse { UserData = data.ToDictionary(pair => pair.Key, pair => JsonSerializer.SerializeToElement(pair.Value)) }, secret, status);
    }

    public static string Sign<T>(T answer, string secret = Secret, string status = "ok") where T : QVRESTBaseResponse
    {
        (answer.Status, answer.ResponseTimestamp) = (status, 5);
        // The header is the Base64 form of the hash's text, not of its raw bytes. It is computed
        // last, because a value changed afterwards would no longer match what was hashed.
        answer.Header = Convert.ToBase64String(Encoding.UTF8.GetBytes(MD5Tool.CalculateMD5Hash(answer.CreateValidationString(secret)!)));
        return QVJson.Serialize(answer);
    }

    /// <summary>
    /// Answers at once, inside the call, with the given country and region and an empty address.
    /// Asking for the address alone throws, so a test notices it.
    /// </summary>
    private sealed class Map((string Country, string Region) place) : AbsentService, IInstrumentsSDKService
    {
        public void GetPublicIP(Action<string> onSuccess, Action onError) => throw new NotSupportedException();

        public void GetPublicIPAndLocation(Action<string, string, string> onSuccess, Action onError) => onSuccess("", place.Country, place.Region);
    }
}

/// <summary>
/// A device whose language, connection and reaction to quitting the test decides. Place can change
/// during a test, the other two only at creation.
/// </summary>
internal sealed class TestDevice : Device
{
    public Action? Quitting { get; init; }
    public bool HasConnection { get; init; } = true;
    public string Place { get; set; } = "en_US";
    public override string Locale => Place;
    public override bool IsOnline => HasConnection;
    public override void Quit() => Quitting?.Invoke();
}
