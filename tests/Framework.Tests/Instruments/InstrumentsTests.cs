/*
 * Checks the public address lookup and the risk judgement of a client, both through the callback
 * services and through the task adapters. One LocalServer plays both backends: paths beginning
 * with /ip get addressAnswer, others go to Judge, which notes the question and returns riskAnswer.
 * A test sets these fields, asks, and steps the stage until a callback is heard. Locator, context
 * and clock are process-wide, so they are reset around each test.
 */
using System.Buffers.Text;
using System.Text;
using System.Web;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Services;
using Quorvel.Framework.Tests.Compliance;

namespace Quorvel.Framework.Tests.Instruments;

[Collection(GlobalState.Name)]
public sealed class InstrumentsTests : IDisposable
{
    private readonly LocalServer server = new();
    /// <summary>
    /// Holds the decoded questions in the order they reached the server; its count shows whether an
    /// answer came from the cache.
    /// </summary>
    private readonly List<string> askedAbout = [];
    private string addressAnswer = """{"ipAddress":"1.2.3.4","country":"DE","location":"Hesse"}""";
    private string riskAnswer = """{"success":true,"action":"screen"}""";

    public InstrumentsTests()
    {
        Stage.Current = new Stage();
        ServiceLocator.Reset();
        Context.Destroy();
        ContextBuilder.Create()
            .BeginContext(AnalyticsServiceConsts.Context.NAME).EndContext()
            .BeginContext(CoreAppConsts.Context.NAME).PutData(CoreAppConsts.Context.KEY__ENVIRONMENT, QVEnvironment.PRODUCTION);
        // The handler reads the answer fields at each request, so a test can change them after the
        // server has started.
        server.Handle = (path, _) => path.StartsWith("/ip", StringComparison.Ordinal) ? addressAnswer : Judge(path);
    }

    public void Dispose()
    {
        server.Dispose();
        ServiceLocator.Reset();
        Context.Destroy();
        // Only one test replaces the clock, but putting the system clock back here covers it even
        // when an assertion fails.
        TimeUtils.Clock = TimeProvider.System;
    }

    [Theory]
    [InlineData("""{"ipAddress":"1.2.3.4","country":"DE","location":"Hesse"}""", "1.2.3.4 DE Hesse")]
    [InlineData("""{"ipAddress":"1.2.3.4"}""", "1.2.3.4  ")]
    [InlineData("{}", "error")]
    [InlineData("<html>", "error")]
    public void AnAnswerWithoutAddressIsNone(string answer, string expected)
    {
        addressAnswer = answer;
        var service = new InstrumentsSDKService(new QVInstrumentsSDKServiceAPIWebRequestAdapter(server.Address));
        // Both callbacks end in one string, so "error" shows that the failure callback ran.
        // Missing country and place come as empty, which leaves the two trailing blanks in the
        // second row.
        Assert.Equal(expected, Wait(heard => service.GetPublicIPAndLocation((ip, country, place) => heard($"{ip} {country} {place}"), () => heard("error"))));
    }

    [Theory]
    [InlineData("""{"success":true,"action":"reject"}""", "blocked", true)]
    [InlineData("""{"success":true}""", "enabled", true)]
    [InlineData("""{"success":true,"action":"ponder"}""", "enabled", false)]
    [InlineData("""{"success":false,"action":"reject","error":"tired"}""", "enabled", false)]
    [InlineData("nonsense", "enabled", false)]
    public void AJudgementHoldsForTenMinutesAndAFailureForNone(string answer, string expected, bool isKept)
    {
        var clock = new HandClock();
        // The clock is replaced before the services load, because the first judgement is already
        // made and timed while they start.
        TimeUtils.Clock = clock;
        riskAnswer = answer;
        var reported = new List<string>();
        var service = new OFACIntegrationService(new OFACOrvaneAPIWebRequestAdapter(server.Address, "secret"));
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService([new DevicePrefsAdapter(new StoredSettings())]),
            [typeof(IAnalyticsService)] = new AnalyticsService([new StepRecorder(reported)]),
            [typeof(IInstrumentsSDKService)] = new InstrumentsSDKService(new QVInstrumentsSDKServiceAPIWebRequestAdapter(server.Address)),
            [typeof(IOFACIntegrationService)] = service,
        });
        // Loading alone asks for a judgement and reports it. Waiting for that report keeps the
        // counts below from depending on timing.
        StepUntil(() => reported.Count > 0);

        Assert.Equal(expected, Ask());
        clock.Seconds += 599;
        Assert.Equal(expected, Ask());
        // A kept judgement from the start serves both calls, which makes one question. Without
        // keeping, the start and the two calls each ask, which makes three.
        Assert.Equal(isKept ? 1 : 3, askedAbout.Count);
        // Now 601 s have passed since the judgement, just over the ten minutes, so even a kept one
        // is asked for again.
        clock.Seconds += 2;
        Assert.Equal(expected, Ask());
        Assert.Equal(isKept ? 2 : 4, askedAbout.Count);
        Assert.All(reported, status => Assert.Equal(expected + " ", status));
        Assert.All(askedAbout, question => Assert.Equal("""{"ip_address": "1.2.3.4"}""", question));

        // An answer of "never" would show that the failure callback ran. Unusable judgements must
        // arrive through the first callback as "enabled".
        string Ask() => Wait(heard => service.CheckStatusForClient(heard, () => heard("never")));
    }

    [Fact]
    public async Task TheSameAnswersCanBeHadAsTasks()
    {
        Assert.Equal("1.2.3.4", (await new QVInstrumentsSDKServiceAPIAdapter(server.Address).GetPublicIP()).IPAddress);
        riskAnswer = """{"success":true,"action":"reject"}""";
        Assert.Equal("blocked", (await new OFACOrvaneAdapter(server.Address, "secret").CheckIP(new CheckIPRequest("1.2.3.4"))).ClientOFACStatus);

        // Both backends now send something that is not JSON. The address adapter throws on it,
        // while the judging adapter returns a status of "error" with a reason.
        addressAnswer = riskAnswer = "nonsense";
        var failure = await Assert.ThrowsAsync<QVException>(new QVInstrumentsSDKServiceAPIAdapter(server.Address).GetPublicIP);
        Assert.Equal(QVCoreErrors.SERVICE_SDK_COMM_ADAPTER_ERROR, failure.ErrorCode);
        var judgement = await new OFACOrvaneAdapter(server.Address, "secret").CheckIP(new CheckIPRequest("1.2.3.4"));
        Assert.Equal(("error", "MALFORMED_RESPONSE"), (judgement.ClientOFACStatus, judgement.Reason));
    }

    private static string Wait(Action<Action<string>> ask)
    {
        string? answer = null;
        ask(text => answer = text);
        StepUntil(() => answer != null);
        return answer!;
    }

    private static void StepUntil(Func<bool> isDone)
    {
        // Allows about 10 s of real time but only 2 s of game time, since each round sleeps 5 ms
        // and steps 1 ms.
        for (var i = 0; i < 2000 && !isDone(); i++)
        {
            Stage.Current.Step(.001f);
            Thread.Sleep(5);
        }

        Assert.True(isDone());
    }

    private string Judge(string path)
    {
        // Relies on the path having a query part; a request without one would fail at the index.
        var query = HttpUtility.ParseQueryString(path.Split('?')[1]);
        Assert.Equal("kelm", query["client"]);
        lock (askedAbout)
        {
            // The question travels as Base64Url over UTF-8 JSON in "msg". The lock keeps requests
            // handled at the same time from adding to the list together.
            askedAbout.Add(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(query["msg"])));
        }

        return riskAnswer;
    }

    /// <summary>
    /// A frequency of 1 makes one timestamp unit a whole second, so adding 599 to Seconds lets
    /// exactly 599 s pass for code that measures elapsed time by TimeUtils.Clock.
    /// </summary>
    private sealed class HandClock : TimeProvider
    {
        public long Seconds { get; set; } = 1000;

        public override long TimestampFrequency => 1;

        public override long GetTimestamp() => Seconds;
    }
}
