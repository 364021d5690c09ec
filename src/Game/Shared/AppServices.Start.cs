using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Storage;
using Quorvel.Framework.AbTest;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Crash;
using Quorvel.Framework.Http;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Notifications;
using Quorvel.Framework.Services;
using Quorvel.Framework.Social;
using Quorvel.Framework.Store;
using Quorvel.Framework.Store.Verification;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

public static partial class AppServices
{
    private const string SettingsName = "settings.json";

    private static SettingsFile? settings;

    /// <summary>The player's stored settings, for what is kept beside the key-value service.</summary>
    public static StoredSettings Settings => settings ?? throw new InvalidOperationException("The game has not started");

    /// <summary>Starts the framework and then the game's share of its services; the continuation runs once, when all are there.</summary>
    /// <param name="sound">Plays them.</param>
    /// <param name="continuation">The rest of the start.</param>
    /// <param name="asksPlayer">There is somebody to accept the terms.</param>
    public static void Initialize(ISoundPlayer sound, Action continuation, bool asksPlayer = false)
    {
        settings = new SettingsFile(Path.Combine(PlayerFolder.Current, SettingsName));
        EventDispatcher.AddEventListener(
            CoreAppConsts.QVEvent.QVAPP_INIT_COMPLETE,
            (_, _) =>
            {
                ContextInitializer.Initialize();
                LoadSecondBatch(sound);
                Facebook.Initialize();
                continuation();
            },
            i_dispatchOnce: true);
        QVApp.Init(new QVAppConfig
        {
            QVAppID = ContextInitializer.APPLICATION_ID,
            Compliance = new ComplianceOptions
            {
                AsksPlayer = asksPlayer,
                DeleteDataFromDevice = DeleteDataFromDevice,
                WriteReadableCopy = ReadableCopy.Write,
            },
            StoredSettings = settings,
            ABTestHandlers = new ABTestHandlers
            {
                OnRegisterSuccess = OnABRegisterSuccess,
                OnRegisterError = OnABRegisterFail,
                OnExitTest = OnABExitTest,
                OnBootFlowCompleted = OnABTestBootFlowCompleted,
            },
        });
    }

    /// <summary>The game has no test to begin, and so none to end.</summary>
    public static void OnABRegisterSuccess(ABTestInstanceData instance)
    {
    }

    public static void OnABRegisterFail(int code, string message)
    {
    }

    public static void OnABExitTest(string testKey, string? extraPayload)
    {
    }

    public static void OnABTestBootFlowCompleted()
    {
    }

    /// <summary>
    /// Leaves nothing of the player on this device. Nothing more is saved or sent until the program ends. What cannot be deleted
    /// does not keep the rest.
    /// </summary>
    /// <exception cref="AggregateException">Some is still there.</exception>
    public static void DeleteDataFromDevice()
    {
        var faults = new List<Exception>();
        Action[] steps =
        [
            WebAccess.Close,
            Analytics.DestroyAnalyticsData,
            DB.DeleteAll,
            GameServices.Data.DeleteSavedGame,
            settings!.Erase,
            ErrorReporting.Reset,
            LogOutput.Erase,
            new RollingFile(Path.Combine(PlayerFolder.Current, FirebaseService.FileName)).Delete,
            ReadableCopy.Delete,
            LegalPages.Delete,
            Snapshot.DeleteAll,
            Device.Current.Forget,
        ];
        foreach (var step in steps)
        {
            try
            {
                step();
            }
            catch (Exception exception)
            {
                faults.Add(exception);
            }
        }

        if (faults.Count > 0)
        {
            throw new AggregateException(faults);
        }
    }

    private static void LoadSecondBatch(ISoundPlayer sound) => ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
    {
        [typeof(IFacebook)] = new FacebookAdapterService(
            new AbsentFacebookSdk(), [FacebookAdapterService.PUBLIC_PROFILE, FacebookAdapterService.USER_FRIENDS]),
        [typeof(IInstrumentsSDKService)] = ServiceSettings.Get("instruments.address") is { } address
            ? new InstrumentsSDKService(new QVInstrumentsSDKServiceAPIWebRequestAdapter(address))
            : new AbsentInstrumentsSDKService(),
        [typeof(IOFACIntegrationService)] = ServiceSettings.Get("risk.address") is { } riskAddress
            ? new OFACIntegrationService(new OFACOrvaneAPIWebRequestAdapter(riskAddress, ServiceSettings.Get("risk.key") ?? ""))
            : new AbsentOFACIntegrationService(),
        [typeof(IStoreService)] = CreateStore(),
        [typeof(TutorialService)] = new TutorialService(new SQLiteTutorialPersistency(), TutorialContent.Load, Settings),
        [typeof(INotification)] = new NotificationProvider(),
        [typeof(IAudioService)] = new AudioService(sound),
        [typeof(IFirebaseService)] = new FirebaseService(PlayerFolder.Current),
    });

    /// <summary>No store sells for a game on the desktop. Developers may switch on one for play money.</summary>
    private static IStoreService CreateStore()
    {
        if (!Enum.TryParse<LocalStoreMode>(ServiceSettings.Get("store.local"), ignoreCase: true, out var mode))
        {
            return new AbsentStoreService();
        }

        return new StoreService(
            new LocalStoreAdapter(DB, ServiceLocator.GetService<ITaskSchedulerService>()) { Mode = mode },
            static () => VerifierConsts.API_ENDPOINT == null ? new MockVerifier() : VerifierFactory.create(new RoutineControllerImpl()));
    }
}
