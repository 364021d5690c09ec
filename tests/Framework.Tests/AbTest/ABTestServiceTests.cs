/*
 * Plays the life of an A/B test against a local server. Each call of Start stands for one launch
 * of the game: it saves what the last launch stored, resets the static services, builds a new
 * ABTestService and steps the stage until its flow has ended. The settings object outlives a
 * launch, and with it what the service remembers. The server's handler notes requests in asked,
 * the service's handlers note events in heard, and the tests compare these lists.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.AbTest;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.AbTest;

/// <summary>
/// Classes of one xUnit collection run one after another, which is needed here because the tests
/// change static state such as ServiceLocator and Stage.Current.
/// </summary>
[Collection(GlobalState.Name)]
public sealed class ABTestServiceTests : IDisposable
{
    private const string Offer = """{"testKey":"t1","variantKey":"red","variantData":{"color":"red"},"testSlug":"colour"}""";

    private readonly LocalServer server = new();
    private readonly StoredSettings settings = new();
    private readonly List<string> heard = [];
    private readonly List<string> asked = [];
    private string testStatus = "PUBLISHED";
    /// <summary>
    /// The server's answer to a status notice: ok confirms that the player takes part, while error
    /// leaves the test ASSIGNED.
    /// </summary>
    private string noted = "ok";

    public ABTestServiceTests() => server.Handle = (path, body) =>
    {
        lock (asked)
        {
            asked.Add(path + (body.Contains("REJECTED") ? " REJECTED" : ""));
        }

        return path switch
        {
            "/v2/register" => Offer,
            "/v2/test/t1/notify-status" => $$"""{"status":"{{noted}}","testKey":"t1","testInstanceStatus":"ACCEPTED"}""",
            _ => $$"""{"status":"ok","testStatus":"{{testStatus}}"}""",
        };
    };

    public void Dispose()
    {
        server.Dispose();
        ServiceLocator.Reset();
        Context.Destroy();
    }

    [Fact]
    public void APlayerTakesPartUntilTheTestEnds()
    {
        Start(EnumTestImplPolicy.WEAK);
        Assert.Equal(["in t1 red", "done"], heard);
        Start(EnumTestImplPolicy.WEAK);
        // The second launch finds the player in the test already, so only the end of the flow is
        // reported.
        Assert.Equal(["in t1 red", "done", "done"], heard);
        testStatus = "USERS_RELEASED";
        var service = Start(EnumTestImplPolicy.WEAK);
        Assert.Equal(["in t1 red", "done", "done", "out t1", "done"], heard);
        Assert.False(service.IsInABTest);

        // The server is not asked for another test on the same day.
        asked.Clear();
        Start(EnumTestImplPolicy.WEAK);
        Assert.Empty(asked);
    }

    [Fact]
    public void WhoRefusesToBeCountedIsNotAskedAboutAtTheServer()
    {
        Start(EnumTestImplPolicy.WEAK);
        Decide(ConsentStatus.DENY);
        asked.Clear();
        Start(EnumTestImplPolicy.WEAK);
        Assert.Empty(asked);
        // Accepting brings the requests back, which shows that the silence before came from the
        // refusal and not from the time limit.
        Decide(ConsentStatus.ACCEPT);
        Start(EnumTestImplPolicy.WEAK);
        Assert.NotEmpty(asked);
    }

    /// <summary>The question was on its way already.</summary>
    [Theory]
    [InlineData("/v2/register")]
    [InlineData("/v2/test/t1")]
    public void WhoRefusesMeanwhileIsNotNamedInAFurtherCall(string question)
    {
        if (question != "/v2/register")
        {
            // An unconfirmed notice keeps the test ASSIGNED, so the next launch asks about t1 and
            // would then notify the server again.
            noted = "error";
            Start(EnumTestImplPolicy.WEAK);
            asked.Clear();
        }

        var handle = server.Handle!;
        server.Handle = (path, body) =>
        {
            Decide(ConsentStatus.DENY);
            return handle(path, body);
        };
        Start(EnumTestImplPolicy.WEAK);
        // The flow may end before a further call is sent, so the stage runs another 50 steps to
        // let one show up.
        for (var i = 0; i < 50; i++)
        {
            Stage.Current.Step(1 / 600f);
            Thread.Sleep(1);
        }

        Assert.StartsWith(question, Assert.Single(asked));
    }

    [Fact]
    public void OnlyTheServersWordMakesAPlayerPartOfATest()
    {
        noted = "error";
        Assert.Equal(TestInstanceStatus.ASSIGNED, Start(EnumTestImplPolicy.WEAK).GetRegisteredTest()!.TestInstanceStatus);
        noted = "ok";
        Start(EnumTestImplPolicy.WEAK);
        Assert.Equal(["done", "in t1 red", "done"], heard);
    }

    [Fact]
    public void ATestThatTheGameDoesNothingForIsRefused()
    {
        Assert.False(Start(EnumTestImplPolicy.STRICT).IsInABTest);
        Assert.Equal(["error 906 NO_CLIENT_TEST_INSTANCE_IMPL", "done"], heard);
        // The refusal may reach the server after the flow has ended, so the test waits up to five
        // seconds for it.
        Assert.True(SpinWait.SpinUntil(() => asked.Contains("/v2/test/t1/notify-status REJECTED"), 5000));
    }

    [Fact]
    public void WhoWasTakenOutIsNotTakenInAgain()
    {
        var service = Start(EnumTestImplPolicy.WEAK);
        var handle = server.Handle;
        server.Handle = (_, _) => null;
        Assert.True(service.ForceToExitCurrentTest());
        Assert.False(service.IsInABTest);
        heard.Clear();

        // The server never heard of it, and offers the same test again.
        server.Handle = handle;
        // With the usual limit the service would not ask again so soon, and the renewed offer
        // would never arrive to be refused.
        Assert.False(Start(EnumTestImplPolicy.WEAK, secondsBetweenCalls: 0).IsInABTest);
        Assert.Equal(["error 906 CLIENT_FORCED_TO_REJECT", "done"], heard);
    }

    private static void Decide(ConsentStatus answer) => new ComplianceDecisions(ServiceLocator.GetService<IPersistencyService>()).CCPA = answer;

    private ABTestService Start(EnumTestImplPolicy policy, long secondsBetweenCalls = 43200)
    {
        // What the last launch changed must be written to settings before its services are
        // dropped.
        if (ServiceLocator.HasService<IPersistencyService>())
        {
            ServiceLocator.GetService<IPersistencyService>().PersistData();
        }

        ServiceLocator.Reset();
        Context.Destroy();
        Stage.Current = new Stage();
        ContextBuilder.Create().BeginContext("ctx/abservice").PutData("testimplementationpolicy", policy)
            .PutData("registertestcalltimelimit", secondsBetweenCalls).EndContext()
            .BeginContext(AnalyticsServiceConsts.Context.NAME).EndContext()
            .BeginContext(CoreAppConsts.Context.NAME).PutData(CoreAppConsts.Context.KEY__ENVIRONMENT, QVEnvironment.PRODUCTION).EndContext();
        var service = new ABTestService(server.Address, new ABTestHandlers
        {
            OnRegisterSuccess = test =>
            {
                // A handler may look the service up, so it must already count as loaded when this
                // is called.
                Assert.True(ServiceLocator.GetService<IABTestService>().IsABTestLoaded);
                heard.Add($"in {test.TestKey} {test.VariantKey}");
            },
            OnRegisterError = (code, message) => heard.Add($"error {code} {message}"),
            OnExitTest = (key, _) => heard.Add("out " + key),
            OnBootFlowCompleted = () => heard.Add("done"),
        });
        // The dictionary keeps its order, with the A/B test service after the ones for storage,
        // user and analytics.
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(settings)),
            [typeof(IUserService)] = new UserService(),
            [typeof(IAnalyticsService)] = new AnalyticsService([]),
            [typeof(IABTestService)] = service,
        });
        // Stage time and real time both have to pass: the steps drive the flow, and the sleep
        // leaves the server time to answer. After 5000 rounds the test fails instead of hanging.
        for (var i = 0; !service.IsABTestLoaded; i++)
        {
            Assert.True(i < 5000, "The flow does not end.");
            Stage.Current.Step(1 / 600f);
            Thread.Sleep(1);
        }

        return service;
    }
}
