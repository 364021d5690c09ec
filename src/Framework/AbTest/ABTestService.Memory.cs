/*
 * Keeps the service's memory as JSON text under separate storage keys and ends each start in one
 * of four ways. Load brings back the configuration and the current test, while the history is read
 * only when a test joins it. SetCurrent and SaveMemory write at once, so what is in memory and
 * what is stored change together. The Finish methods share one order: set the flags, tell those
 * the outcome concerns, then tell that the boot flow is completed.
 */
using System.Globalization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using static Quorvel.Framework.AbTest.ABTestServiceConsts;

namespace Quorvel.Framework.AbTest;

/// <summary>What the service keeps between two starts, and whom it tells.</summary>
public sealed partial class ABTestService
{
    private readonly ABTestUserData abTestUserData = new();
    private ABTestConfigData abTestServiceConfigData = new();

    private ABTestInstanceData? current => abTestUserData.currentInstance;

    private static string Now => TimeUtils.GetEpochTimestamp().ToString(CultureInfo.InvariantCulture);

    private static string BuildNumber => AppSettings.buildNumber.ToString(CultureInfo.InvariantCulture);

    private void Load()
    {
        abTestServiceConfigData = Read<ABTestConfigData>(PERSISTENCY__AB_TEST_SERVICE_CONFIG, "ab test service configuration") ?? new();
        abTestUserData.currentInstance = Read<ABTestInstanceData>(PERSISTENCY__CURRENT_AB_TEST_INSTANCE, "test instance");
    }

    /// <summary>
    /// Zero or less means that a call may go out. With a last call at 1000, a limit of 43200 and
    /// the time at 2000, 42200 seconds remain. The value -1 is tested first because it marks
    /// "never" and is no time to add to.
    /// </summary>
    private long SecondsToNextCall() => abTestServiceConfigData.LastRegisterCalledTimestamp == -1
        ? 0
        : abTestServiceConfigData.LastRegisterCalledTimestamp + ABTestServiceContextDef.SecondsBetweenCalls - TimeUtils.GetEpochTimestamp();

    private T? Read<T>(string key, string name) where T : class
    {
        // Absent and empty text both give null, so the caller chooses what stands in for missing
        // data.
        if (persistenceService.GetString(key, "") is not { Length: > 0 } text)
        {
            return null;
        }

        logger.Info($"Local persisted {name} data read [{text}]");
        return JSONHelpers.Deserialize<T>(text);
    }

    private void Save<T>(string key, string name, T value)
    {
        var text = QVJson.Serialize(value);
        persistenceService.SetString(key, text, flush: true);
        logger.Info($"Local persisted {name} data updated [{text}]");
    }

    private void SaveMemory() => Save(PERSISTENCY__AB_TEST_SERVICE_CONFIG, "ab test service configuration", abTestServiceConfigData);

    private void SetCurrent(ABTestInstanceData? instance)
    {
        abTestUserData.currentInstance = instance;
        Save(PERSISTENCY__CURRENT_AB_TEST_INSTANCE, "test instance", instance);
    }

    private void MoveToHistory()
    {
        // Load does not fetch the history, so it must be read here before anything is added.
        // Otherwise the save below would replace the stored entries with only those from this run.
        var history = abTestUserData.historyData =
            Read<List<ABTestInstanceHistoryData>>(PERSISTENCY__AB_TEST_HISTORY, "test instance history") ?? abTestUserData.historyData;
        // Callers must have checked that there is a current test. It is held in a local because
        // the entry needs its values and SetCurrent(null) then clears it.
        var left = current!;
        history.Add(new ABTestInstanceHistoryData(
            left.TestKey, left.VariantKey, left.RegisterTimestamp, left.RegisterAppVersion, left.RegisterBuildNumber,
            Now, AppSettings.version, BuildNumber, left.TestSlug));
        SetCurrent(null);
        Save(PERSISTENCY__AB_TEST_HISTORY, "test instance history", history);
        analyticsService.RemoveConfigFromContext(ANALYTICS_EVENT_PAYLOAD_KEY__AB_TEST_KEY);
        analyticsService.RemoveConfigFromContext(ANALYTICS_EVENT_PAYLOAD_KEY__AB_VARIANT_KEY);
    }

    /// <summary>Every event says which variant the player sees.</summary>
    private void ShowInAnalytics()
    {
        if (current?.TestInstanceStatus == TestInstanceStatus.ACCEPTED)
        {
            // The functions look up the current test whenever they are called, so they follow a
            // later change and give an empty text once there is none.
            analyticsService.AddConfigFromContext(ANALYTICS_EVENT_PAYLOAD_KEY__AB_TEST_KEY, () => current?.TestKey ?? "");
            analyticsService.AddConfigFromContext(ANALYTICS_EVENT_PAYLOAD_KEY__AB_VARIANT_KEY, () => current?.VariantKey ?? "");
        }
    }

    /// <summary>
    /// Needs a current test that is already stored as accepted, since handlers and event both
    /// receive it.
    /// </summary>
    private void FinishWithSuccess()
    {
        logger.Info("Finishing AB Test flow with success");
        ShowInAnalytics();
        SetLoaded();
        handlers.OnRegisterSuccess?.Invoke(current!);
        EventDispatcher.DispatchEvent("ab-register-test-success", new Dictionary<string, object> { ["testInstanceData"] = current! });
        TellCompleted();
    }

    private void FinishWithError(int code, string message)
    {
        logger.Info("Finishing AB Test flow with error");
        SetLoaded();
        handlers.OnRegisterError?.Invoke(code, message);
        EventDispatcher.DispatchEvent("ab-register-test-error", new Dictionary<string, object> { ["errorCode"] = code, ["errorMessage"] = message });
        TellCompleted();
    }

    /// <summary>
    /// The test comes as an argument because MoveToHistory has already cleared the current one.
    /// </summary>
    private void FinishWithExit(ABTestInstanceData left)
    {
        logger.Info("Finishing AB Test flow with exit test");
        SetLoaded();
        testImplMap.GetValueOrDefault(left.TestSlug ?? "")?.ExitTestHandler(left.TestKey!, left.TestSlug!);
        handlers.OnExitTest?.Invoke(left.TestKey!, null);
        EventDispatcher.DispatchEvent("ab-exit-test", new Dictionary<string, object> { ["testInstance"] = left });
        TellCompleted();
    }

    /// <summary>
    /// Does nothing once the flow has ended. After a refused offer, for example, FinishWithError
    /// ends the flow first, and the server's answer to the notification reaches this method later;
    /// without the check, completion would be told twice.
    /// </summary>
    private void Finish()
    {
        if (IsABTestLoaded)
        {
            return;
        }

        logger.Info("Finishing AB Test flow with silently");
        SetLoaded();
        TellCompleted();
    }

    /// <summary>Whoever hears of the end finds it done.</summary>
    private void SetLoaded() => (IsABTestLoading, IsABTestLoaded) = (false, true);

    private void TellCompleted()
    {
        handlers.OnBootFlowCompleted?.Invoke();
        EventDispatcher.DispatchEvent("ab-test-boot-flow-completed");
    }
}
