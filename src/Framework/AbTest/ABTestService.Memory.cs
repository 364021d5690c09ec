using System.Globalization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.AbTest;

/// <summary>What the service keeps between two starts, and whom it tells.</summary>
public sealed partial class ABTestService
{
    private const string CURRENT = "razu/abservice/abconfig";
    private const string HISTORY = "razu/abservice/abtest_history";
    private const string CONFIG = "razu/abservice/config";
    private const string TEST_KEY = "test_key";
    private const string VARIANT_KEY = "variant_key";

    private ABTestConfigData memory = new();
    private ABTestInstanceData? current;

    private static string Now => TimeUtils.GetEpochTimestamp().ToString(CultureInfo.InvariantCulture);

    private static string BuildNumber => AppSettings.buildNumber.ToString(CultureInfo.InvariantCulture);

    private void Load()
    {
        memory = Read<ABTestConfigData>(CONFIG, "ab test service configuration") ?? new ABTestConfigData();
        current = Read<ABTestInstanceData>(CURRENT, "test instance");
    }

    private long SecondsToNextCall() => memory.LastRegisterCalledTimestamp == -1
        ? 0
        : memory.LastRegisterCalledTimestamp + ABTestServiceContextDef.SecondsBetweenCalls - TimeUtils.GetEpochTimestamp();

    private T? Read<T>(string key, string name) where T : class
    {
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

    private void SaveMemory() => Save(CONFIG, "ab test service configuration", memory);

    private void SetCurrent(ABTestInstanceData? instance)
    {
        current = instance;
        Save(CURRENT, "test instance", instance);
    }

    private void MoveToHistory()
    {
        var history = Read<List<ABTestInstanceHistoryData>>(HISTORY, "test instance history") ?? [];
        var left = current!;
        history.Add(new ABTestInstanceHistoryData(
            left.TestKey, left.VariantKey, left.RegisterTimestamp, left.RegisterAppVersion, left.RegisterBuildNumber,
            Now, AppSettings.version, BuildNumber, left.TestSlug));
        SetCurrent(null);
        Save(HISTORY, "test instance history", history);
        analyticsService.RemoveConfigFromContext(TEST_KEY);
        analyticsService.RemoveConfigFromContext(VARIANT_KEY);
    }

    /// <summary>Every event says which variant the player sees.</summary>
    private void ShowInAnalytics()
    {
        if (current?.TestInstanceStatus == TestInstanceStatus.ACCEPTED)
        {
            analyticsService.AddConfigFromContext(TEST_KEY, () => current?.TestKey ?? "");
            analyticsService.AddConfigFromContext(VARIANT_KEY, () => current?.VariantKey ?? "");
        }
    }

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

    private void FinishWithExit(ABTestInstanceData left)
    {
        logger.Info("Finishing AB Test flow with exit test");
        SetLoaded();
        testImplMap.GetValueOrDefault(left.TestSlug ?? "")?.ExitTestHandler(left.TestKey!, left.TestSlug!);
        handlers.OnExitTest?.Invoke(left.TestKey!, null);
        EventDispatcher.DispatchEvent("ab-exit-test", new Dictionary<string, object> { ["testInstance"] = left });
        TellCompleted();
    }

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
