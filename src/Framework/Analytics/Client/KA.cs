/*
 * Keeps the one analytics client of the process behind static methods, so that callers need no
 * reference to it. Init checks the configuration and builds the client, which gathers nothing
 * until Enable(true) has given it a session. The tracking methods reach it through Started, which
 * logs a line when there is no client yet; the state queries, Enable and DestroyAnalyticsData go
 * on without that notice. After Reset, Init can build another client.
 */
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>The way to the analytics client. Until it is started and switched on, everything given to it is dropped.</summary>
public static class KA
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(KA));
    private static KAnalytics? instance;

    public static KAConfig? config => instance?.config;

    /// <summary>
    /// The first client stays: a later call with another valid config changes nothing, and the
    /// client keeps the object it was built with.
    /// </summary>
    public static void Init(KAConfig config)
    {
        if (!IsValidConfig(config))
        {
            logger.Info("Invalid configuration provided.");
        }
        else if (instance != null)
        {
            logger.Info("Already initialized, no action taken.");
        }
        else
        {
            instance = new KAnalytics(config, new HttpAdapterWebRequestImpl(new RoutineControllerImpl(), 15f));
        }
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    public static void Reset() => instance = null;

    public static bool IsValidConfig(KAConfig config)
    {
        // The first matching arm ends the search, so a config that lacks both user id and version
        // reports only the user id.
        var fault = config switch
        {
            { ApplicationId: "" } => "Config does not provide an application identifier.",
            { UserUniqueId: "" } => "Config does not provide a unique user identifier.",
            { ApplicationVersion: "" } => "Config does not provide an Application Version, events will not be logged without a version.",
            _ => null,
        };
        if (fault != null)
        {
            logger.Info(fault);
        }

        return fault == null;
    }

    public static void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? parameters) =>
        Started()?.TrackEvent(eventName, parameters);

    public static void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters) => Started()?.TrackRevenue(amount, parameters);

    public static Event? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters) =>
        Started()?.CreateServerRevenueEvent(amount, parameters);

    public static void TrackAttribution(string attributionId, string? advertisingId = null)
    {
        if (Started() is not { } client)
        {
            return;
        }

        // An id passed in goes before the configured one; null and an empty string both fall back
        // to the latter.
        var idfa = string.IsNullOrEmpty(advertisingId) ? client.config.IDFA : advertisingId;
        if (idfa.Length == 0)
        {
            logger.Info("You need to provide IDFA either via parameter or in Config for Attribution.");
        }

        client.TrackAttribution(attributionId, idfa);
    }

    public static bool IsEnabled => instance?.IsEnabled == true;

    /// <summary>What the collector has not taken yet.</summary>
    public static IReadOnlyList<Event> PendingEvents => instance?.PendingEvents ?? [];

    public static bool HasPendingEvents() => instance?.HasPendingEvents() == true;

    public static void Enable(bool isEnabled) => instance?.Enable(isEnabled);

    public static void DestroyAnalyticsData()
    {
        EngineLog.Info("------------------------------- delete 003");
        instance?.DestroyAnalyticsData();
    }

    /// <summary>
    /// Callers chain on the result with a null check, so a missing client ends their call after the
    /// log line.
    /// </summary>
    private static KAnalytics? Started()
    {
        if (instance == null)
        {
            logger.Info("SDK has not been initialized. Initialize it first with KelmAnalytics.Init().");
        }

        return instance;
    }
}
