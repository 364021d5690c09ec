using System.Globalization;
using Quorvel.Framework.AbTest;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Core.App;

public static partial class QVApp
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(QVApp));

    private static ABTestHandlers abTestHandlers = new();
    private static bool flagGDPRCompletedEventReceived;
    private static bool flagQVAppCoreInitCompletedEventReceived;
    private static bool flagVersionTrackerEnabled;

    /// <summary>The whole start-up has finished.</summary>
    public static bool Initialized { get; private set; }

    /// <summary>
    /// Starts the framework services. The end is told by the event "qvapp-init-complete", which can come before this
    /// call returns or many frames later: it waits until the privacy service has asked the player what it must.
    /// </summary>
    public static void Init(QVAppConfig? i_config)
    {
        if (Initialized)
        {
            Banner(QVLogger.COLOR__GREEN, "Quorvel Core App already initialized, skipping init this request!!!");
        }
        else
        {
            Banner(QVLogger.COLOR__GREEN, "Starting initialization Quorvel Core App " + new string('=', 49));
            StartCore(i_config);
            Banner(QVLogger.COLOR__YELLOW, "Waiting for Compliance boot event...");
        }

        flagQVAppCoreInitCompletedEventReceived = true;
        ContinueWhenReady();
    }

    /// <summary>Forgets the start-up, so that the application can be started anew in the same process.</summary>
    public static void Reset()
    {
        Initialized = false;
        flagGDPRCompletedEventReceived = flagQVAppCoreInitCompletedEventReceived = flagVersionTrackerEnabled = false;
        QVAppVersionTracker.Reset();
    }

    private static void StartCore(QVAppConfig? config)
    {
        ForceCulture(config?.ForceCultureThreadInfo);
        logger.Info("Starting QVErrorRepository...");
        QVErrorRepository.Start();
        EventDispatcher.AddEventListener(ComplianceServiceConsts.BOOT_COMPLETE, onGDPRServiceBootCompleteEventHandler, true);

        if (config is null || !config.Validate())
        {
            throw QVExceptionHelper.CreateException(
                QVCoreErrors.SDK_NOT_CONFIGURED_PROPERLY_TO_RUN, typeof(QVApp), typeof(QVApp).FullName!);
        }

        logger.Info("Creating CoreApp context.");
        CoreAppContextInitializer.Run(config);
        var context = Context.GetInstance();
        flagVersionTrackerEnabled = bool.TryParse(
            context.GetData(CoreAppConsts.Context.NAME, CoreAppConsts.Context.KEY__VERSION_TRACKING_ENABLED) as string, out var isTracking)
            && isTracking;

        var skip = context.GetData(CoreAppConsts.Context.NAME, CoreAppConsts.Context.KEY__SKIP_USING_DATABASE_FUTURE_ADAPTERS);
        var skipsFuture = !bool.TryParse(skip?.ToString(), out var isSkipped) || isSkipped;
        logger.Debug("SkipUsingFutureDatabaseAdapters: " + skipsFuture);

        abTestHandlers = config.ABTestHandlers;
        logger.Info("Updating necessary Core SDK contexts.");
        CoreSDKContextUpdater.Run();
        logger.Info($"Starting core frameworks... [{ctxInitialized}]");
        IDataStoreAdapter[] future = skipsFuture ? [] : [new SqlitePrefsAdapterFuture()];
        Load(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService([new DevicePrefsAdapter(config.StoredSettings), .. future]),
            [typeof(IUserService)] = new UserService(),
            [typeof(IAnalyticsService)] = new AnalyticsService(),
            [typeof(IIDService)] = new IDService(),
            [typeof(IComplianceService)] = new ComplianceService(config.Compliance),
            [typeof(ITaskSchedulerService)] = new TaskSchedulerService(),
        });

        // Without it nobody would ever raise the event that the start waits for, and its consent must not be skipped.
        if (!ServiceLocator.HasService<IComplianceService>())
        {
            throw QVExceptionHelper.CreateException(
                QVCoreErrors.SERVICE_NOT_INITIALIZED_OR_NOT_FOUND, typeof(QVApp), typeof(IComplianceService).FullName!);
        }
    }

    private static void onGDPRServiceBootCompleteEventHandler(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        flagGDPRCompletedEventReceived = true;
        ContinueWhenReady();
    }

    private static void ContinueWhenReady()
    {
        if (!flagGDPRCompletedEventReceived || !flagQVAppCoreInitCompletedEventReceived)
        {
            return;
        }

        Banner(QVLogger.COLOR__YELLOW, "GDPR boot complete event received... continuing to initialize the Quorvel Core App...");
        if (flagVersionTrackerEnabled)
        {
            QVAppVersionTracker.Track();
        }

        Load(new OrderedDictionary<Type, IService>
        {
            [typeof(IABTestService)] = ServiceSettings.Get("abtest.address") is { } address
                ? new ABTestService(address, abTestHandlers)
                : new AbsentABTestService(),
        });
        Initialized = true;
        Banner(QVLogger.COLOR__GREEN, "Starting initialization Quorvel Core App ended successfully! " + new string('=', 29));
        EventDispatcher.DispatchEvent(CoreAppConsts.QVEvent.QVAPP_INIT_COMPLETE);
    }

    /// <summary>A repeated start leaves the services of the first one alone.</summary>
    private static void Load(OrderedDictionary<Type, IService> services)
    {
        foreach (var type in services.Keys.Where(ServiceLocator.Instance.HasService).ToArray())
        {
            services.Remove(type);
        }

        ServiceLocator.Instance.LoadServices(services);
    }

    private static void ForceCulture(string? name)
    {
        if (string.IsNullOrEmpty(name))
        {
            return;
        }

        logger.Debug("Current Culture = " + CultureInfo.CurrentCulture);
        var isInvariant = name.Equals("invariant", StringComparison.OrdinalIgnoreCase);
        logger.Debug(isInvariant
            ? "Culture info overwriting for current thread to Invariant"
            : "Culture info overwriting for current thread: " + name);
        var culture = isInvariant ? CultureInfo.InvariantCulture : CultureInfo.GetCultureInfo(name);
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = culture;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = culture;
        logger.Debug("Current Culture After Modification = " + culture.DisplayName);
    }

    private static void Banner(string color, string message) => logger.Log(LogLevel.Custom, message, color);
}
