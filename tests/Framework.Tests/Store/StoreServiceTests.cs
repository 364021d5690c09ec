/*
 * Checks how StoreService takes a purchase from the compliance question through payment,
 * verification and the revenue report. Start builds a fresh set of services around a
 * LocalStoreAdapter. A test then buys something and gives the compliance answer by hand through
 * Risk. The outcome lands in two lists: the recorder writes analytics steps and revenue to "told",
 * while the store's handlers write purchases, failures and verifications to "heard". Only the
 * stored settings outlive a second Start in the same test, which is how a restart of the app is
 * played.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Services;
using Quorvel.Framework.Store;
using Quorvel.Framework.Store.Verification;
using Quorvel.Framework.Tests.Compliance;

namespace Quorvel.Framework.Tests.Store;

/// <summary>
/// Start and Dispose replace static state (service locator, context, stage, device), so these tests
/// must not run in parallel with others that use it; xUnit runs the tests of one collection one
/// after another.
/// </summary>
[Collection(GlobalState.Name)]
public sealed class StoreServiceTests : IDisposable
{
    private readonly StoredSettings settings = new();
    /// <summary>
    /// Kept from before the test so that Dispose can put it back after a test has gone offline.
    /// </summary>
    private readonly Device device = Device.Current;
    private readonly Risk risk = new();
    private readonly List<string> told = [];
    private readonly List<string> heard = [];
    private readonly StepRecorder recorder;
    private LocalStoreAdapter store = null!;

    public StoreServiceTests() => recorder = new StepRecorder(told);

    public void Dispose()
    {
        Device.Current = device;
        ServiceLocator.Reset();
        Context.Destroy();
    }

    /// <summary>
    /// The answer goes to onSuccess, or to onError when it is null. Only "enabled" leads to a
    /// payment; "blocked", for example, records the step iap_banned and fails with OFACBlocked, and
    /// an unfamiliar word fails as OFACUnknown.
    /// </summary>
    [Theory]
    [InlineData("enabled", "iap_ok", "bought gems", "verified")]
    [InlineData("blocked", "iap_banned", "OFACBlocked")]
    [InlineData("error", "error", "OFACError")]
    [InlineData("perhaps", "unknown_response", "OFACUnknown")]
    [InlineData(null, "request_failed", "OFACError")]
    public void OnlyWhoMayBuyPays(string? answer, string step, params string[] outcome)
    {
        Start().Purchase("gems", VerificationType.AsyncVerification);
        risk.Answer(answer);
        // Only the first entry is compared, because the "enabled" row goes on to record its
        // revenue as a second one.
        Assert.Equal(step + " ", told[0]);
        Assert.Equal(outcome, heard);
    }

    [Fact]
    public void WhoWaitsHalfAMinuteIsToldSoAndPaysNothingLater()
    {
        Start().Purchase("gems", VerificationType.AsyncVerification);
        // 29 seconds are still inside the limit and 31 are past it. The margin on both sides keeps
        // the rounding of many .1 steps from deciding the test.
        Steps(29);
        Assert.Empty(heard);
        Steps(2);
        // The answer would allow the purchase, but it comes after the timeout and must neither pay
        // nor record another step.
        risk.Answer("enabled");
        Assert.Equal(["OFACTimeOut"], heard);
        Assert.Equal(["did_timeout "], told);
    }

    [Fact]
    public void AnswersBelongToPurchasesInTheOrderOfTheirStart()
    {
        var store = Start();
        store.Purchase("gems", VerificationType.AsyncVerification);
        // Risk remembers only the latest question, so the first callback has to be taken before
        // the second purchase overwrites it.
        var slow = risk.Answer;
        store.Purchase("gold", VerificationType.AsyncVerification);
        // This answers the question asked for gold, yet gems is the one refused: the first answer
        // to arrive goes to the oldest waiting purchase, and the next one to gold.
        risk.Answer("blocked");
        slow("enabled");
        Assert.Equal(["OFACBlocked", "bought gold", "verified"], heard);
    }

    [Fact]
    public void WithoutAConnectionOrAProductNobodyIsAsked()
    {
        var store = Start();
        // This product is not among those given to Initialize. The second purchase is of a known
        // product but offline, and both end in the same failure before the compliance service is
        // called.
        store.Purchase("nothing", VerificationType.AsyncVerification);
        Device.Current = new OfflineDevice();
        store.Purchase("gems", VerificationType.AsyncVerification);
        Assert.Equal(["ProductUnavailable", "ProductUnavailable"], heard);
        Assert.Null(risk.Answer);
    }

    /// <summary>
    /// Without verification the params array is empty, so only "bought gems" is expected in
    /// "heard"; the revenue must be the same in both rows.
    /// </summary>
    [Theory]
    [InlineData(VerificationType.AsyncVerification, "verified")]
    [InlineData(VerificationType.NoVerification)]
    public void RevenueIsReportedOnceWithItsPurchase(VerificationType type, params string[] verified)
    {
        var transaction = "";
        var service = Start();
        service.AddPurchaseCompleteHandler(product => transaction = product.TransactionId);
        service.Purchase("gems", type);
        risk.Answer("enabled");
        Assert.Equal(["iap_ok ", "gems 99"], told);
        Assert.Equal((transaction, transaction), (recorder.Revenue["transactionID"], recorder.Revenue["receipt"]));
        Assert.Equal(["bought gems", .. verified], heard);
    }

    [Fact]
    public void APurchaseThatIsDeliveredTwiceIsRevenueOnce()
    {
        var service = Start();
        // Set after Start, because Start creates a new adapter and would drop the mode.
        store.Mode = LocalStoreMode.Twice;
        service.Purchase("gems", VerificationType.AsyncVerification);
        risk.Answer("enabled");
        Assert.Equal(["iap_ok ", "gems 99"], told);
        // The buyer's handler runs for both deliveries, but verification and revenue follow only
        // the first.
        Assert.Equal(["bought gems", "verified", "bought gems"], heard);
    }

    [Fact]
    public void WhatWasPaidForBeforeComesAtTheStart()
    {
        Start();
        // The first Start only provides a persistency service to write with. The entry maps a
        // transaction "old" to the product gems, and the next Start finds it because both use the
        // same settings.
        ServiceLocator.GetService<IPersistencyService>().SetString("localStore_open", """{"old":"gems"}""", flush: true);
        Start();
        Assert.Equal(["bought gems", "verified"], heard);
        Start();
        // The handler completed the purchase during the second start, so the third delivers
        // nothing and the count stays at two.
        Assert.Equal(2, heard.Count);
    }

    /// <summary>
    /// Moves the stage on in tenths of a second, so 29 seconds are 290 steps.
    /// </summary>
    private static void Steps(int seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
        {
            Stage.Current.Step(.1f);
        }
    }

    /// <summary>
    /// Plays a start of the app: everything static is thrown away first, then the services are
    /// built anew over the same settings. "heard" and "told" are not cleared and go on growing over
    /// several starts.
    /// </summary>
    private StoreService Start()
    {
        ServiceLocator.Reset();
        Context.Destroy();
        Stage.Current = new Stage();
        ContextBuilder.Create().BeginContext(AnalyticsServiceConsts.Context.NAME)
            .PutData(AnalyticsServiceConsts.Context.APPLICATION_ID, "app").EndContext();
        var db = new PersistencyService(new DevicePrefsAdapter(settings));
        store = new LocalStoreAdapter(db, new TaskSchedulerService());
        var service = new StoreService(store, () => new MockVerifier());
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = db,
            [typeof(IUserService)] = new UserService(),
            [typeof(IAnalyticsService)] = new AnalyticsService([recorder]),
            [typeof(IOFACIntegrationService)] = risk,
            [typeof(IStoreService)] = service,
        });
        // The handlers are added before Initialize because purchases left open are delivered
        // during it. Completing the purchase in the handler is what keeps it from coming again at
        // the next start.
        service.AddPurchaseCompleteHandler(product =>
        {
            heard.Add("bought " + product.StoreProductDefinition.ProductId);
            service.CompletePurchase(product);
        });
        service.AddPurchaseFailedHandler((_, reason) => heard.Add(reason.ToString()));
        service.AddVerificationCompleteHandler((isVerified, _, _) => heard.Add(isVerified ? "verified" : "refused"));
        service.Initialize([new StoreProductDefinition("gems"), new StoreProductDefinition("gold")]);
        return service;
    }

    private sealed class Risk : AbsentService, IOFACIntegrationService
    {
        public Action<string?> Answer { get; private set; } = null!;

        public void CheckIP(string ip, Action<string> onSuccess, Action onError) => throw new NotSupportedException();

        /// <summary>
        /// Answers nothing by itself but stores a callback, so the test decides when the answer
        /// comes, if at all.
        /// </summary>
        public void CheckStatusForClient(Action<string> onSuccess, Action onError) => Answer = answer =>
        {
            if (answer == null)
            {
                onError();
            }
            else
            {
                onSuccess(answer);
            }
        };
    }

    private sealed class OfflineDevice : Device
    {
        public override bool IsOnline => false;
    }
}
