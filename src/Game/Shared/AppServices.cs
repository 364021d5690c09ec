/*
 * Gives game code one short name for each framework service. Every property asks ServiceLocator
 * again each time it is read, so nothing is cached here and no order of initialisation arises
 * within the class; only the registration must come first.
 */
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Crash;
using Quorvel.Framework.Database;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Notifications;
using Quorvel.Framework.Services;
using Quorvel.Framework.Social;
using Quorvel.Framework.Store;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>The framework's services, for game code. Asking for one before the start has registered it is an error.</summary>
public static partial class AppServices
{
    public static IPersistencyService DB => ServiceLocator.GetService<IPersistencyService>();
    public static IUserService User => ServiceLocator.GetService<IUserService>();
    public static IAnalyticsService Analytics => ServiceLocator.GetService<IAnalyticsService>();
    public static IComplianceService GDPR => ServiceLocator.GetService<IComplianceService>();
    public static IFacebook Facebook => ServiceLocator.GetService<IFacebook>();
    public static IStoreService StoreService => ServiceLocator.GetService<IStoreService>();
    /// <summary>
    /// Looked up by its concrete class, where the other properties ask for an interface, so the
    /// registration has to be made under TutorialService itself.
    /// </summary>
    public static TutorialService Tutorial => ServiceLocator.GetService<TutorialService>();
    public static INotification NotificationService => ServiceLocator.GetService<INotification>();
    public static IAudioService Audio => ServiceLocator.GetService<IAudioService>();
    public static IFirebaseService Firebase => ServiceLocator.GetService<IFirebaseService>();
}
