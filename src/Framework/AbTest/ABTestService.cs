using Quorvel.Framework.Analytics;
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
    private const int INVALID_JSON = 904;
    private const int INVALID_VARIANT = 905;
    private const int NO_CLIENT_TEST_INSTANCE_IMPL = 906;

    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService persistenceService = null!;

    [ServiceDependency(typeof(IUserService))]
    private readonly IUserService userService = null!;

    [ServiceDependency(typeof(IAnalyticsService))]
    private readonly IAnalyticsService analyticsService = null!;

    private readonly Dictionary<string, ITestImpl> testImplMap = [];
    private IABTestAPIAdapter adapter = null!;

    public bool IsInABTest => !string.IsNullOrEmpty(current?.TestKey);
    public bool IsABTestLoading { get; private set; }
    public bool IsABTestLoaded { get; private set; }

    public ABTestInstanceData? GetRegisteredTest() => current;

    public void Wake()
    {
        foreach (var implementation in ABTestServiceContextDef.Implementations)
        {
            testImplMap[implementation.TestSlug] = implementation;
        }

        Load();
        adapter = new QuorvelABTestAPIAdapter(
            address, new HttpAdapterEngineImpl(new RoutineControllerImpl(), ABTestServiceContextDef.Timeout), userService.GetUserID());
    }

    public void Start()
    {
        IsABTestLoading = true;
        if (ABTestServiceContextDef.IsDisabled)
        {
            logger.Info("AB test service forced to disable by the application...");
            Finish();
        }
        else if (current is { TestKey: { } key })
        {
            logger.Info($"User is already in an AB test, skipping AB Test service \"register\" API call. [TestKey:{key} | VariantKey:{current.VariantKey}]");
            ShowInAnalytics();
            adapter.GetTestStatus(key, (answer, _) => OnTestStatus(answer?.TestStatus));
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
            memory.LastRegisterCalledTimestamp = TimeUtils.GetEpochTimestamp();
            SaveMemory();
            adapter.Register(userService.IsFirstInstall(), OnRegistered);
        }
    }

    public void Destroy() => IsABTestLoading = IsABTestLoaded = false;

    /// <summary>The server hears of it now, or when it offers the test again.</summary>
    public bool ForceToExitCurrentTest()
    {
        if (current is not { TestKey: { } key } || memory.ForcedExitButNotNotifiedTestKeyList.Contains(key))
        {
            return true;
        }

        memory.ForcedExitButNotNotifiedTestKeyList.Add(key);
        SaveMemory();
        Reject(key, "CLIENT_FORCED_TO_REJECT", isForced: true);
        analyticsService.TrackEvent(
            "abtest_forced_exit", new Dictionary<string, string> { ["kestrine_id"] = userService.GetUserID(), ["test_key"] = key });
        MoveToHistory();
        return true;
    }

    private void OnRegistered(ABTestInstanceData? offer, ABTestError? error)
    {
        if (error != null)
        {
            FinishWithError(error.Code, error.Message);
        }
        else if (string.IsNullOrEmpty(offer?.TestKey))
        {
            FinishWithError(INVALID_JSON, "INVALID_JSON");
        }
        else if (Refuse(offer) is var (code, reason))
        {
            Reject(offer.TestKey, reason);
            FinishWithError(code, reason);
        }
        else
        {
            Accept(offer);
        }
    }

    /// <summary>Why the player does not take part; null when he does.</summary>
    private (int Code, string Reason)? Refuse(ABTestInstanceData offer)
    {
        if (memory.ForcedExitButNotNotifiedTestKeyList.Contains(offer.TestKey!))
        {
            return (NO_CLIENT_TEST_INSTANCE_IMPL, "CLIENT_FORCED_TO_REJECT");
        }

        if (ABTestServiceContextDef.Policy == EnumTestImplPolicy.STRICT && (string.IsNullOrEmpty(offer.TestSlug) || !testImplMap.ContainsKey(offer.TestSlug)))
        {
            return (NO_CLIENT_TEST_INSTANCE_IMPL, "NO_CLIENT_TEST_INSTANCE_IMPL");
        }

        return offer.VariantData == null ? (INVALID_VARIANT, "INVALID_VARIANT") : null;
    }

    private void Accept(ABTestInstanceData offer)
    {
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
            AskToAccept();
        }
    }

    /// <summary>Only the server's word makes the player part of the test.</summary>
    private void AskToAccept() => adapter.NotifyStatus(current!.TestKey!, TestInstanceStatus.ACCEPTED, null, (answer, _) =>
    {
        // The game may have left the test meanwhile.
        if (current == null || answer != new ABTestAnswer("ok", current.TestKey, TestInstanceStatus.ACCEPTED))
        {
            Finish();
            return;
        }

        SetCurrent(current with { TestInstanceStatus = TestInstanceStatus.ACCEPTED });
        testImplMap.GetValueOrDefault(current.TestSlug ?? "")?.RegisterSuccessHandler(current);
        FinishWithSuccess();
    });

    private void Reject(string testKey, string reason, bool isForced = false) =>
        adapter.NotifyStatus(testKey, TestInstanceStatus.REJECTED, reason, (answer, error) =>
        {
            // What the server has confirmed need not be remembered here.
            var isConfirmed = error == null && (isForced || answer?.TestInstanceStatus == TestInstanceStatus.REJECTED);
            if (isConfirmed && memory.ForcedExitButNotNotifiedTestKeyList.Remove(testKey))
            {
                SaveMemory();
            }
        });

    private void OnTestStatus(string? status)
    {
        if (status is "ABORTED" or "USERS_RELEASED" && current is { } left)
        {
            logger.Info($"Test this user currently in changed status to {status}. So releasing user from test \"{left.TestKey}\"");
            MoveToHistory();
            FinishWithExit(left);
        }
        else if (status == "PUBLISHED" && current?.TestInstanceStatus == TestInstanceStatus.ASSIGNED)
        {
            AskToAccept();
        }
        else
        {
            Finish();
        }
    }
}
