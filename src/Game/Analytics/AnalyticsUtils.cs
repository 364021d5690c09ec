using System.Globalization;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Reports what happens in the game. Every value is sent as text, empty where it does not apply.</summary>
public static partial class AnalyticsUtils
{
    private const string CampLevel = "Level_Home";

    private static Contexts contexts => Contexts.sharedInstance;

    /// <summary>For those who keep count themselves.</summary>
    internal static event Action<string, IReadOnlyDictionary<string, string>>? Sent;

    private static void Send(string eventName, Dictionary<string, string> data)
    {
        AppServices.Analytics.TrackEvent(eventName, data);
        Sent?.Invoke(eventName, data);
    }

    private static string Text(IFormattable value) => value.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>Whole seconds of game time.</summary>
    private static string SecondsSince(float startTime) => Text((int)(Stage.Current.Clock.Time - startTime));
}
