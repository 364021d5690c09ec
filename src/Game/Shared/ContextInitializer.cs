/*
 * Fills three named contexts, for analytics, notifications and audio, in one chained call, where
 * each BeginContext is closed by its EndContext before the next one opens. AudioService.Start
 * reads the audio tables back by the same keys, so Initialize has to run before it; otherwise that
 * service reports a context error for each table and goes on with empty ones.
 */
using Quorvel.Framework;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Analytics.Client;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Notifications;

namespace Quorvel.Shadeforge;

/// <summary>Writes the settings that the framework's services read. Values that are there stay.</summary>
public static class ContextInitializer
{
    public const string APPLICATION_ID = "dodidararu";

    /// <summary>
    /// A missing Adjust token becomes an empty string, so the key holds a string either way.
    /// AudioService takes an audio table only if its type fits the read-only dictionary it asks
    /// for.
    /// </summary>
    public static void Initialize() => ContextBuilder.Create()
        .BeginContext(AnalyticsServiceConsts.Context.NAME)
        .PutData(AnalyticsServiceConsts.Context.ENVIRONMENT, QVEnvironment.PRODUCTION)
        .PutData(AnalyticsServiceConsts.Context.APPLICATION_ID, APPLICATION_ID)
        .PutData("BufferType", BufferType.ASYNC_THREAD_OPTIMIZED)
        .PutData("AdjustAppToken", ServiceSettings.Get("adjust.appToken") ?? "")
        .PutData("AdjustAttributionEventToken", "")
        .PutData("AdjustRevenueEventToken", "")
        .PutData("AdjustCustomEventTokenMap", new Dictionary<string, string>())
        .EndContext()
        .BeginContext(NotificationServiceConstants.CONTEXT_NAME)
        .PutData(
            NotificationServiceConstants.DEFAULT_OPTIONS,
            new NotificationOptions("ic_stat", "ic_launcher", activityClass: "com.quorvel.shadeforge.PlayerActivity"))
        .EndContext()
        .BeginContext(AudioServiceConsts.Context.NAME)
        .PutData(AudioServiceConsts.Context.CLIPS, Constants.Audio.Clips)
        .PutData(AudioServiceConsts.Context.GROUPS, Constants.Audio.Groups)
        .PutData(AudioServiceConsts.Context.DELAYS, Constants.Audio.Durations)
        .EndContext();
}
