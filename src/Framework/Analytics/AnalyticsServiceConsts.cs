/*
 * Names the context section and the keys under which analytics settings are looked up.
 */
namespace Quorvel.Framework.Analytics;

public static class AnalyticsServiceConsts
{
    public static class Context
    {
        public const string NAME = "AnalyticsService";
        public const string ENVIRONMENT = "Environment";
        public const string APPLICATION_ID = "ApplicationId";
    }
}
