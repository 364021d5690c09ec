using Quorvel.Framework.Analytics;
using Quorvel.Framework.Services;
using Quorvel.Framework.Store;

namespace Quorvel.Shadeforge;

/// <summary>The framework's services, as game code reaches them. Asking for one that was never started is an error.</summary>
public static class AppServices
{
    public static IAnalyticsService Analytics => ServiceLocator.GetService<IAnalyticsService>();

    public static IAudioService Audio => ServiceLocator.GetService<IAudioService>();

    public static IStoreService StoreService => ServiceLocator.GetService<IStoreService>();
}
