using Quorvel.Framework.Analytics;

namespace Quorvel.Framework.Core.App;

/// <summary>Writes who the application is into the core app's settings; values that are there stay.</summary>
public static class CoreAppContextInitializer
{
    public static void Run(QVAppConfig config) => ContextBuilder.Create().BeginContext(CoreAppConsts.Context.NAME)
        .PutData(CoreAppConsts.Context.KEY__SDK_VERSION, CoreAppConsts.SDK_VERSION)
        .PutData(CoreAppConsts.Context.KEY__QV_APP_ID, config.QVAppID)
        .PutData(CoreAppConsts.Context.KEY__PLATFORM, AppSettings.platform)
        .PutData(CoreAppConsts.Context.KEY__PLATFORM_STR, CommonUtils.EnumToString(AppSettings.platform, true))
        .PutData(CoreAppConsts.Context.KEY__ENVIRONMENT, QVEnvironment.PRODUCTION)
        .PutData(CoreAppConsts.Context.KEY__ENVIRONMENT_STR, CommonUtils.EnumToString(QVEnvironment.PRODUCTION, true))
        .PutData(CoreAppConsts.Context.KEY__APP_RUN_MODE, config.Mode ?? QVMode.PRODUCTION)
        .PutData(CoreAppConsts.Context.KEY__BUNDLE_ID, AppSettings.bundleIdentifier)
        .PutData(CoreAppConsts.Context.KEY__BUNDLE_VERSION, AppSettings.version)
        .PutData(CoreAppConsts.Context.KEY__BUNDLE_BUILD_NUMBER, AppSettings.buildNumber)
        .PutData(CoreAppConsts.Context.KEY__SKIP_USING_DATABASE_FUTURE_ADAPTERS, config.SkipUsingFutureDatabaseAdapters);
}

/// <summary>Tells the analytics service in which environment the application runs.</summary>
public static class CoreSDKContextUpdater
{
    public static void Run()
    {
        // Asked first: an application without a section for analytics is refused, not given one.
        var environment = QVApp.Environment;
        ContextBuilder.Create().BeginContext(AnalyticsServiceConsts.Context.NAME).PutData(AnalyticsServiceConsts.Context.ENVIRONMENT, environment);
    }
}
