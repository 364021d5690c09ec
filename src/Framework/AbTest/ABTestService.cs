/*
 * Runs the player's test from start to exit. Wake must come first, since it builds the adapter and
 * loads the memory that Start works on. Start either ends at once or sends one call, whose answer
 * goes through OnRegistered or OnTestStatus and, when a status must be reported, on through
 * OnNotified. Those paths lead to a Finish method, which marks the service as loaded. The current
 * test and the list of forced exits are shared by all these steps and are stored whenever they
 * change, so that the next start can go on from them.
 */
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Http;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.AbTest;

/// <summary>
/// Asks the server once per start whether this player belongs into a test, takes or refuses it, and leaves a test that has
/// ended. The start of the game does not wait for it.
/// </summary>
public sealed partial class ABTestService(string address, ABTestHandlers handlers)
    : AbstractService(new ABTestServiceContextDef()), IABTestService
{
    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService persistenceService = null!;

    [ServiceDependency(typeof(IUserService))]
    private readonly IUserService userService = null!;

    [ServiceDependency(typeof(IAnalyticsService))]
    private readonly IAnalyticsService analyticsService = null!;

    /// <summary>
    /// Filled by Wake with the slug as key; of two implementations with the same slug, the later
    /// one stays.
    /// </summary>
    private readonly Dictionary<string, ITestImpl> testImplMap = [];
    /// <summary>
    /// Null until Wake has run, so Start and ForceToExitCurrentTest must not be called before it.
    /// </summary>
    private IABTestAPIAdapter adapter = null!;

    /// <summary>
    /// True as soon as a test is assigned, even before the server has confirmed that the player
    /// takes part.
    /// </summary>
    public bool IsInABTest => !string.IsNullOrEmpty(current?.TestKey);
    public bool IsABTestLoading { get; private set; }
    public bool IsABTestLoaded { get; private set; }

    /// <summary>
    /// Asked anew at each reading, because the player can decide while a call is under way.
    /// </summary>
    private bool HasRefused => new ComplianceDecisions(persistenceService).HasRefused;

    public ABTestInstanceData? GetRegisteredTest() => current;

    public void Wake()
    {
        if (ABTestServiceContextDef.Implementations is { } implementations)
        {
            implementations.ForEach(implementation => testImplMap[implementation.TestSlug] = implementation);
            logger.Info($"Read KEY__TEST_IMPLEMENTATIONS from context with {implementations.Count} implementations.");
        }

        adapter = new QuorvelABTestAPIAdapter(address, new HttpAdapterEngineImpl(new RoutineControllerImpl(), ABTestServiceContextDef.Timeout));
        Load();
    }

    /// <summary>
    /// The order of the branches matters: a disabled service or a player who refused sends nothing,
    /// a known test is checked without regard to the time limit, and only a player without a test
    /// can be throttled or registered.
    /// </summary>
    public void Start()
    {
        IsABTestLoading = true;
        if (ABTestServiceContextDef.IsDisabled)
        {
            logger.Info("AB test service forced to disable by the application...");
            Finish();
        }
        else if (HasRefused)
        {
            logger.Info("The player does not want to be counted, so no test is asked for.");
            Finish();
        }
        else if (current is { TestKey: { } key })
        {
            logger.Info($"User is already in an AB test, skipping AB Test service \"register\" API call. [TestKey:{key} | VariantKey:{current.VariantKey}]");
            // Adds something only for an accepted test. One that is still assigned appears in
            // analytics after its acceptance is confirmed.
            ShowInAnalytics();
            // A failed call brings no answer, so the status is null and OnTestStatus ends the flow
            // with the test kept.
            adapter.GetTestStatus(new GetTestStatusRequest(userService.GetUserID(), key), (answer, error, raw) =>
            {
                LogAnswer("GetTestStatus", error, raw);
                OnTestStatus(answer?.TestStatus);
            });
        }
        else if (SecondsToNextCall() is > 0 and var seconds)
        {
            logger.Info($"AB test register call is throttled (for another {seconds} seconds)...");
            Finish();
        }
        else
        {
            logger.Info("User is not in an AB test, calling AB Test service \"register\" API call! "
                + $"[SDK Test Implementation policy: {ABTestServiceContextDef.Policy}]");
            // Noted and stored before the call goes out, so a failed call, or a run that ends
            // before the answer, counts against the time limit too.
            abTestServiceConfigData.LastRegisterCalledTimestamp = TimeUtils.GetEpochTimestamp();
            SaveMemory();
            var userType = userService.IsFirstInstall() ? UserType.NEW_USER : UserType.EXISTING_USER;
            adapter.Register(new RegisterRequest(userService.GetUserID(), userType), (answer, error, raw) =>
            {
                LogAnswer("Register", error, raw);
                OnRegistered(answer?.TestData, error);
            });
        }
    }

    /// <summary>
    /// Resets only the two flags; the current test and the stored data stay as they are.
    /// </summary>
    public void Destroy() => IsABTestLoading = IsABTestLoaded = false;

    /// <summary>The server hears of it now, or when it offers the test again.</summary>
    public bool ForceToExitCurrentTest()
    {
        logger.Info("Trying to force client to exit current test...");
        if (current is not { TestKey: { } key })
        {
            return true;
        }

        logger.Info($"User found on test \"{key}\"");
        // The key is already waiting for the server, so it is neither added nor sent a second
        // time.
        if (abTestServiceConfigData.ForcedExitButNotNotifiedTestKeyList.Contains(key))
        {
            return true;
        }

        // Stored before the call, so the exit is remembered if the answer fails or never comes.
        // Until the key is removed, Refuse turns down an offer of the same test.
        abTestServiceConfigData.ForcedExitButNotNotifiedTestKeyList.Add(key);
        SaveMemory();
        adapter.NotifyStatus(new(userService.GetUserID(), key, TestInstanceStatus.REJECTED, TestRejectReason.CLIENT_FORCED_TO_REJECT), (_, error, raw) =>
        {
            var outcome = error == null ? "success..." : $"error... [{raw}]";
            logger.Info($"Server call for force exit current test test  \"{key}\" completed with {outcome}");
            // Remove answers false when the key is already gone, which spares a needless save.
            if (error == null && abTestServiceConfigData.ForcedExitButNotNotifiedTestKeyList.Remove(key))
            {
                SaveMemory();
            }
        });
        analyticsService.TrackEvent(
            "abtest_forced_exit", new Dictionary<string, string> { ["kestrine_id"] = userService.GetUserID(), ["test_key"] = key });
        // The check at the top guarantees the current test that this needs. The player is out at
        // once, whatever the server answers.
        MoveToHistory();
        return true;
    }

    private void OnRegistered(ABTestInstanceData? offer, ErrorResponse? error)
    {
        // The player may have refused meanwhile, and any answer would name him.
        if (HasRefused)
        {
            Finish();
        }
        else if (error != null)
        {
            FinishWithError(error.ErrorCode, error.ErrorMessage ?? "");
        }
        else if (string.IsNullOrEmpty(offer?.TestKey))
        {
            FinishWithError(ClientErrorCodes.INVALID_JSON, TestRejectReason.INVALID_JSON);
        }
        else if (Refuse(offer) is var (code, reason))
        {
            // The flow ends without waiting for the answer. When that arrives, OnNotified can
            // still take a forced exit off the list, and its call to Finish then does nothing.
            NotifyStatus(offer.TestKey, TestInstanceStatus.REJECTED, reason);
            FinishWithError(code, reason);
        }
        else if (current != null)
        {
            // The test already held stays, and the application hears of no error, only that the
            // flow is completed.
            NotifyStatus(offer.TestKey, TestInstanceStatus.REJECTED, TestRejectReason.ALREADY_IN_TEST);
            ShowInAnalytics();
            Finish();
        }
        else
        {
            Accept(offer);
        }
    }

    /// <summary>Why the player does not take part; null when he may.</summary>
    private (int Code, string Reason)? Refuse(ABTestInstanceData offer)
    {
        // Comes before the check for a current test, so a test left by force is refused for that
        // reason even when the player is in another one. The key is not empty here, as
        // OnRegistered has checked it.
        if (abTestServiceConfigData.ForcedExitButNotNotifiedTestKeyList.Contains(offer.TestKey!))
        {
            logger.Info("Client forced to exit registered test before, so sending REJECTED status");
            return (ClientErrorCodes.NO_CLIENT_TEST_INSTANCE_IMPL, TestRejectReason.CLIENT_FORCED_TO_REJECT);
        }

        // Null lets OnRegistered go on to its own branch for a player who already has a test.
        if (current != null)
        {
            return null;
        }

        // Under STRICT, an offer without a slug or with an unknown one is refused. Under WEAK this
        // is passed over, but the offer still needs variant data.
        if (ABTestServiceContextDef.Policy == EnumTestImplPolicy.STRICT && (string.IsNullOrEmpty(offer.TestSlug) || !testImplMap.ContainsKey(offer.TestSlug)))
        {
            return (ClientErrorCodes.NO_CLIENT_TEST_INSTANCE_IMPL, TestRejectReason.NO_CLIENT_TEST_INSTANCE_IMPL);
        }

        return offer.VariantData == null ? (ClientErrorCodes.INVALID_VARIANT, TestRejectReason.INVALID_VARIANT) : null;
    }

    private void Accept(ABTestInstanceData offer)
    {
        // A test that the server already counts as accepted succeeds at once. Any other is stored
        // as assigned first and waits for the server's word. If the run ends before that, the next
        // Start finds the stored test, and OnTestStatus sends the acceptance again while the test
        // is published.
        var isKnown = offer.TestInstanceStatus == TestInstanceStatus.ACCEPTED;
        SetCurrent(offer with
        {
            RegisterTimestamp = Now,
            RegisterAppVersion = AppSettings.version,
            RegisterBuildNumber = BuildNumber,
            TestInstanceStatus = isKnown ? TestInstanceStatus.ACCEPTED : TestInstanceStatus.ASSIGNED,
        });
        if (isKnown)
        {
            FinishWithSuccess();
        }
        else
        {
            // The flow stays open here; OnNotified ends it.
            NotifyStatus(offer.TestKey!, TestInstanceStatus.ACCEPTED);
        }
    }

    private void NotifyStatus(string testKey, string status, string? reason = null) =>
        adapter.NotifyStatus(new(userService.GetUserID(), testKey, status, reason), (answer, error, raw) =>
        {
            LogAnswer("NotifyStatus", error, raw);
            OnNotified(answer);
        });

    /// <summary>Only the server's word makes the player part of a test, or lets a forced exit be forgotten.</summary>
    private void OnNotified(NotifyStatusResponse? answer)
    {
        // The keys must match, so that an answer about another test, such as a refused one, cannot
        // make the current one accepted.
        if (current != null && answer is { ResponseStatus: "ok", TestInstanceStatus: TestInstanceStatus.ACCEPTED } && answer.TestKey == current.TestKey)
        {
            // Stored before anyone is told, so the handlers receive the test with its accepted
            // status.
            SetCurrent(current with { TestInstanceStatus = TestInstanceStatus.ACCEPTED });
            testImplMap.GetValueOrDefault(current.TestSlug ?? "")?.RegisterSuccessHandler(current);
            FinishWithSuccess();
            return;
        }

        // Without an answer the search result does not matter, because the status check below
        // fails.
        var index = abTestServiceConfigData.ForcedExitButNotNotifiedTestKeyList.IndexOf(answer?.TestKey ?? "");
        if (answer?.TestInstanceStatus == TestInstanceStatus.REJECTED && index >= 0)
        {
            logger.Info($"Force to exit successfully notified successfully, removing from ForcedExitButNotNotifiedTestKeyList.({index})");
            abTestServiceConfigData.ForcedExitButNotNotifiedTestKeyList.RemoveAt(index);
            SaveMemory();
        }

        // Also reached when the acceptance failed. The test then stays assigned, and a later start
        // can try again.
        Finish();
    }

    private void OnTestStatus(string? status)
    {
        // Only these two statuses release the player; STOPPED, COMPLETED and the others fall
        // through to Finish and leave him in his test. The pattern keeps the test in a local,
        // since MoveToHistory clears the current one before FinishWithExit needs it.
        if (status is TestStatus.ABORTED or TestStatus.USERS_RELEASED && current is { } left)
        {
            logger.Info($"Test this user currently in changed status to {status}. So releasing user \"{userService.GetUserID()}\" from test \"{left.TestKey}\"");
            MoveToHistory();
            FinishWithExit(left);
        }
        else if (status == TestStatus.PUBLISHED && current is { TestKey: { } key, TestInstanceStatus: TestInstanceStatus.ASSIGNED } && !HasRefused)
        {
            // An assigned test means that no confirmation was stored earlier, so the acceptance is
            // sent again and OnNotified ends the flow.
            NotifyStatus(key, TestInstanceStatus.ACCEPTED);
        }
        else
        {
            Finish();
        }
    }

    private void LogAnswer(string call, ErrorResponse? error, string? raw) =>
        logger.Info($"{call} API call returned {(error == null ? "SUCCESS" : "ERROR")}. [{raw}]");
}
