/*
 * Connects the analytics service to the static client KA. Start fills one config object from
 * settings, user service and context, starts the client if the result is valid, and then applies
 * the player's consent. Tracking calls go directly to KA, while payload additions change the
 * config that the client also holds. Separately, it listens to the service for an attribution
 * found by another back end and passes that on once, remembering this in the persisted settings.
 */
using System.Security.Cryptography;
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics.Client;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Analytics;

/// <summary>Leads the game's events to the maker's own analytics client.</summary>
public sealed class KelmAnalyticsAdapter : AbstractAnalyticsAdapter
{
    public const string ID = "KelmAnalytics";
    private const string ATTRIBUTION_SENT = "AttributionSent";
    private const string FILE_KEY = "AnalyticsFileKey";

    private readonly KAConfig config = new();

    public override string GetImplementationId() => ID;

    public override void SetService(IAnalyticsService? service)
    {
        // The handler leaves the old service before the base call takes the new one, or it would
        // go on receiving events from it. Destroy passes null, so nothing is subscribed again.
        this.service?.implementationEventDelegate -= OnImplementationEvent;
        base.SetService(service);
        service?.implementationEventDelegate += OnImplementationEvent;
    }

    public override void Start()
    {
        isReady = SetConfigFromContext() && KA.IsValidConfig(config);
        if (isReady)
        {
            KA.Init(config);
        }

        // Runs even when the config was refused; if no client exists, it has no effect. A refusal
        // by the player also clears events left from an earlier run.
        Enable(new ComplianceDecisions(ServiceLocator.GetService<IPersistencyService>()).MayGather);
    }

    public override void Destroy() => SetService(null);

    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data) => KA.TrackEvent(eventName, data);

    public override void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters) => KA.TrackRevenue(amount, parameters);

    public override object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters) =>
        KA.CreateServerRevenueEvent(amount, parameters);

    /// <summary>
    /// Setting by key replaces an earlier function of the same name, and works after Start too
    /// because the client reads this same dictionary.
    /// </summary>
    public override void AddConfigFromContext(string key, Func<string> value) => config.PayloadAdditions[key] = value;

    public override void RemoveConfigFromContext(string key) => config.PayloadAdditions.Remove(key);

    public override void DestroyAnalyticsData()
    {
        EngineLog.Info("------------------------------- delete 002");
        KA.DestroyAnalyticsData();
    }

    /// <summary>Without the player's consent nothing is gathered, not even to be sent later; nor where there is no collector.</summary>
    public override void Enable(bool isEnabled)
    {
        logger.Info("Enable is called with parameter: " + isEnabled);
        // A missing address counts as switching off, which also forgets waiting events and the
        // stored session.
        KA.Enable(isEnabled && config.Address != null);
    }

    private bool SetConfigFromContext()
    {
        config.ApplicationVersion = AppSettings.version;
        if (ServiceLocator.HasService<IUserService>())
        {
            config.IDFA = ServiceLocator.GetService<IUserService>().GetIDFA();
            config.UserUniqueId = ServiceLocator.GetService<IUserService>().GetUserID();
        }

        config.Folder = PlayerFolder.Current;
        config.FileKey = ReadFileKey();
        config.Mode = GetService().Environment is QVEnvironment.DEVELOPMENT or QVEnvironment.TEST ? Mode.DEBUG : Mode.PROD;
        // The values above serve as starting points, handed over by reference so that the context
        // can replace them. The chain stops at the first step that returns false, and Start then
        // does not start the client.
        return HasContext()
            && SetConfigFromContext(ref config.ApplicationId, AnalyticsServiceConsts.Context.APPLICATION_ID, ConfigOptions.Required)
            && SetConfigFromContext(ref config.ApplicationVersion, "ApplicationVersion")
            && SetConfigFromContext(ref config.IDFA, "IDFA")
            && SetConfigFromContext(ref config.UserUniqueId, "UserUniqueId")
            && SetConfigFromContext(ref config.PayloadAdditions, "PayloadExtras")
            && SetConfigEnumFromContext(ref config.bufferType, "BufferType");
    }

    /// <summary>Each installation has its own key, so that none stands in the program.</summary>
    private static string ReadFileKey()
    {
        var settings = ServiceLocator.GetService<IPersistencyService>();
        var key = settings.GetString(FILE_KEY, "");
        // 32 digits for the key and 32 for the vector. Any other length, such as the empty default
        // of a first start, brings a new key, with which files written under another one cannot be
        // read.
        if (key.Length != 64)
        {
            key = RandomNumberGenerator.GetHexString(64);
            // Flushed at once, since files written with this key are of no use if it is lost.
            settings.SetString(FILE_KEY, key, flush: true);
        }

        return key;
    }

    /// <summary>The collector learns the advertising id once per installation.</summary>
    private void OnImplementationEvent(AnalyticsImplementationEvent found)
    {
        // While the client is off the sent mark is not set, so a later report can still go
        // through.
        if (found is not AdjustAttributionEvent { adId: { } adId } || !KA.IsEnabled)
        {
            return;
        }

        var settings = ServiceLocator.GetService<IPersistencyService>();
        if (settings.GetBool(ATTRIBUTION_SENT))
        {
            logger.Debug("Adjust attribution sent previously. Skipping resending.");
            return;
        }

        KA.TrackAttribution(adId);
        settings.SetBool(ATTRIBUTION_SENT, true);
    }
}
