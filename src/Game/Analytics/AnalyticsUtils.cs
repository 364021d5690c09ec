namespace Quorvel.Shadeforge;

/// <summary>Reports what happens in the game. Every value is sent as text, empty where it does not apply.</summary>
public static partial class AnalyticsUtils
{
    private static Contexts contexts => Contexts.sharedInstance;

    private static void Send(string eventName, Dictionary<string, string> data) => AppServices.Analytics.TrackEvent(eventName, data);
}
