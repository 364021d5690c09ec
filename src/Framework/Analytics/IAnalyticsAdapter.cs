namespace Quorvel.Framework.Analytics;

/// <summary>One analytics back end. Maps given to it belong to the caller: copy them before adding anything.</summary>
public interface IAnalyticsAdapter
{
    /// <summary>Null when the adapter is let go.</summary>
    void SetService(IAnalyticsService? service);
    IAnalyticsService GetService();
    object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters);
    void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters);
    void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data);

    /// <summary>Adds a value to every later event, asked for anew each time.</summary>
    void AddConfigFromContext(string key, Func<string> value);
    void RemoveConfigFromContext(string key);
    void Start();
    void Wake();
    void Destroy();
    bool IsReady();
    string GetImplementationId();
    void DestroyAnalyticsData();
    void Enable(bool isEnabled);
}
