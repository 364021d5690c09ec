
/*
 * Gives static access to one set of game services, each property reading its service from the
 * current Instance. Most are built together with the set, while the shop and the notification
 * manager come into being at first use. Replacing Instance therefore swaps them all at once, but a
 * reference that a caller has kept still leads to the old set.
 */
using Quorvel.Framework.Core.App;

namespace Quorvel.Shadeforge;

/// <summary>Holds the game's own services.</summary>
public sealed class GameServices
{
    private readonly EntityService entityService = new();
    private readonly PathfindingService pathService = new();
    private readonly DataService dataService = new();
    private readonly WalletService walletService = new();
    private readonly TimeService timeService = new(ServiceSettings.Get("time.address"));
    private readonly TutorialManager tutorialManager = new();
    private readonly VFXService vfxService = new();
    private readonly LevelService levelService;
    private ShopManager? shopManager;
    private NotificationManager? notificationManager;

    /// <summary>
    /// Set here because a field initialiser cannot use another instance field, and the level
    /// service needs this same tutorial manager.
    /// </summary>
    public GameServices() => levelService = new LevelService(tutorialManager);

    /// <summary>Whoever starts the game anew in this process puts a new one in its place.</summary>
    public static GameServices Instance { get; set; } = new();

    public static EntityService Entity => Instance.entityService;

    public static PathfindingService PathService => Instance.pathService;

    public static DataService Data => Instance.dataService;

    public static WalletService Wallet => Instance.walletService;

    public static TimeService TimeService => Instance.timeService;

    /// <summary>
    /// Built late because it takes AppServices.StoreService, which therefore has to be available
    /// only when the shop is first asked for.
    /// </summary>
    public static ShopManager Shop => Instance.shopManager ??= new ShopManager(AppServices.StoreService);

    public static NotificationManager Notification => Instance.notificationManager ??= new NotificationManager();

    public static TutorialManager Tutorial => Instance.tutorialManager;

    public static LevelService Level => Instance.levelService;

    public static VFXService VFX => Instance.vfxService;
}
