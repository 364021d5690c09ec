using Quorvel.Shadeforge.Data;
using Quorvel.Shadeforge.Presentation;

namespace Quorvel.Shadeforge;

/// <summary>Holds the game's own services. They are made when the first of them is asked for.</summary>
public sealed class GameServices
{
    private static GameServices? instance;

    private readonly EntityService entityService = new();
    private readonly DataService dataService = new();
    private readonly WalletService walletService = new();
    private readonly TimeService timeService = new();
    private ShopManager? shopManager;
    private NotificationManager? notificationManager;
    private readonly TutorialManager tutorialManager = new();
    private readonly VFXService vfxService = new();

    /// <summary>Tests put a new one in its place to start from nothing.</summary>
    public static GameServices Instance
    {
        get => instance ??= new GameServices();
        set => instance = value;
    }

    public static EntityService Entity => Instance.entityService;

    public static DataService Data => Instance.dataService;

    public static WalletService Wallet => Instance.walletService;

    public static TimeService TimeService => Instance.timeService;

    public static ShopManager Shop => Instance.shopManager ??= new ShopManager(AppServices.StoreService);

    public static NotificationManager Notification => Instance.notificationManager ??= new NotificationManager();

    public static TutorialManager Tutorial => Instance.tutorialManager;

    public static VFXService VFX => Instance.vfxService;

    /// <summary>The next use makes new services, for a game that starts anew in this process.</summary>
    public static void Forget() => instance = null;
}
