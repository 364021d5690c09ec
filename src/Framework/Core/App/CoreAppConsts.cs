namespace Quorvel.Framework.Core.App;

public static class CoreAppConsts
{
    public const string SDK_VERSION = "0.26.1";

    public static class QVEvent
    {
        public const string QVAPP_INIT_COMPLETE = "qvapp-init-complete";
    }

    /// <summary>The core app's settings section and its keys.</summary>
    public static class Context
    {
        public const string NAME = "ctx/coreapp";
        public const string KEY__SDK_VERSION = "SDKVersion";
        public const string KEY__QV_APP_ID = "qvappid";
        public const string KEY__PLATFORM = "platform";
        public const string KEY__PLATFORM_STR = "platformstr";
        public const string KEY__ENVIRONMENT = "environment";
        public const string KEY__ENVIRONMENT_STR = "environmentstr";
        public const string KEY__APP_RUN_MODE = "apprunmode";
        public const string KEY__BUNDLE_ID = "bundleid";
        public const string KEY__BUNDLE_VERSION = "bundleversion";
        public const string KEY__BUNDLE_BUILD_NUMBER = "bundlebuildnumber";
        public const string KEY__SKIP_USING_DATABASE_FUTURE_ADAPTERS = "skipusingdatabasefutureadapters";
        public const string KEY__USER_ID = "userid";
        public const string KEY__VERSION_TRACKING_ENABLED = "versiontrackingenabled";
        public const string KEY__VERSION_CHANGE_MIGRATOR_MAP = "versionchangemigratormap";
        public const string KEY__AB_SUCCESS_CALLBACK = "absuccesscallback";
        public const string KEY__AB_FAIL_CALLBACK = "abfailcallback";
    }
}
