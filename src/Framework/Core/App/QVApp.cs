using Quorvel.Framework.Analytics;

namespace Quorvel.Framework.Core.App;

/// <summary>The framework's core application: starts the framework services and knows who the application is.</summary>
public static partial class QVApp
{
    public static string? AppID => Read<string>(CoreAppConsts.Context.KEY__QV_APP_ID, nameof(CoreAppConsts.Context.KEY__QV_APP_ID));

    public static QVPlatform Platform =>
        Read<QVPlatform?>(CoreAppConsts.Context.KEY__PLATFORM, nameof(CoreAppConsts.Context.KEY__PLATFORM)) ?? QVPlatform.UNKNOWN;

    public static string? PlatformStr => Read<string>(CoreAppConsts.Context.KEY__PLATFORM_STR, nameof(CoreAppConsts.Context.KEY__PLATFORM_STR));

    public static QVEnvironment Environment =>
        Read<QVEnvironment?>(CoreAppConsts.Context.KEY__ENVIRONMENT, nameof(CoreAppConsts.Context.KEY__ENVIRONMENT)) ?? QVEnvironment.UNKNWON;

    public static string? EnvironmentStr =>
        Read<string>(CoreAppConsts.Context.KEY__ENVIRONMENT_STR, nameof(CoreAppConsts.Context.KEY__ENVIRONMENT_STR));

    public static QVMode RunMode =>
        Read<QVMode?>(CoreAppConsts.Context.KEY__APP_RUN_MODE, nameof(CoreAppConsts.Context.KEY__APP_RUN_MODE)) ?? QVMode.DEBUG;

    public static string? BundleID => Read<string>(CoreAppConsts.Context.KEY__BUNDLE_ID, nameof(CoreAppConsts.Context.KEY__BUNDLE_ID));

    public static string? AppVersion =>
        Read<string>(CoreAppConsts.Context.KEY__BUNDLE_VERSION, nameof(CoreAppConsts.Context.KEY__BUNDLE_VERSION));

    public static int AppBuildNumber =>
        Read<int?>(CoreAppConsts.Context.KEY__BUNDLE_BUILD_NUMBER, nameof(CoreAppConsts.Context.KEY__BUNDLE_BUILD_NUMBER)) ?? -1;

    private static bool ctxInitialized =>
        Context.GetInstance().HasContext(CoreAppConsts.Context.NAME) && Context.GetInstance().HasContext(AnalyticsServiceConsts.Context.NAME);

    private static T? Read<T>(string key, string constantName)
    {
        if (!ctxInitialized)
        {
            throw QVExceptionHelper.CreateException(
                QVCoreErrors.SERVICE_PARAMETERS_ARE_NOT_SET_IN_CONTEXT, typeof(QVApp), "CoreAppConsts.Context." + constantName);
        }

        return Context.GetInstance().GetData(CoreAppConsts.Context.NAME, key) is T value ? value : default;
    }
}
