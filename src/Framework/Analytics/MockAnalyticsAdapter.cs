/*
 * Acts as an analytics back end that needs no configuration, consent or network. Its overrides
 * pass a short message to one private Log method, which gives the lines the mock colour. Parameter
 * maps are left out of the messages, and the functions given for payload values are not called.
 */
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics;

/// <summary>Writes every call to the log and sends nothing.</summary>
public sealed class MockAnalyticsAdapter : AbstractAnalyticsAdapter
{
    public override string GetImplementationId() => "Mock";

    public override void Start()
    {
        isReady = true;
        Log("Mock Analytics starting.");
    }

    public override void Destroy() => Log("Mock Analytics destroying.");

    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data) => Log("Tracking Event: " + eventName);

    public override void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters) => Log("Tracking Revenue: " + amount);

    public override object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters)
    {
        Log("Creating Server Revenue Event: " + amount);
        // Null tells the caller that this back end has no revenue record.
        return null;
    }

    public override void AddConfigFromContext(string key, Func<string> value) => Log("Adding config from context: " + key);

    public override void RemoveConfigFromContext(string key) => Log("Removing config from context: " + key);

    public override void DestroyAnalyticsData() => Log("Destroy Analytics Data called...");

    /// <summary>
    /// Changes no state: tracking calls are logged the same way after a false.
    /// </summary>
    public override void Enable(bool isEnabled) => Log("Enable called with parameter: " + isEnabled);

    private void Log(string message) => logger.Log(LogLevel.Custom, message, QVLogger.DEFAULT_MOCK_LOG_COLOR);
}
