using Quorvel.Framework.Core.App;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Analytics;

/// <summary>
/// The one place that events and revenue go through; it hands them on to every back end. Until all of them are ready
/// it drops what it is given, with a line in the log.
/// </summary>
public interface IAnalyticsService : IService
{
    /// <summary>What the back ends tell each other.</summary>
    event Action<AnalyticsImplementationEvent>? implementationEventDelegate;

    QVEnvironment Environment { get; }

    /// <summary>The revenue record of one back end; null when there is no such back end or it has none.</summary>
    object? CreateServerRevenueEvent(string? implementationId, int amount, IReadOnlyDictionary<string, string>? parameters);

    /// <summary>The amount is in hundredths of the currency unit.</summary>
    void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters);

    void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data);
    void PublishEvent(AnalyticsImplementationEvent analyticsEvent);
    void DestroyAnalyticsData();

    /// <summary>Whether anything may be gathered. What was given while it was off is gone.</summary>
    void Enable(bool isEnabled);

    /// <summary>Adds a value to every later event, asked for anew each time.</summary>
    void AddConfigFromContext(string key, Func<string> value);
    void RemoveConfigFromContext(string key);
    IAnalyticsAdapter? GetImplementationById(string? id);
}

/// <summary>A message from one back end to the others.</summary>
public class AnalyticsImplementationEvent
{
    public string? type { get; init; }
    public object? data { get; init; }
}
