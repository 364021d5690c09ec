using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Analytics;

/// <summary>The advertising id that the attribution service knows this device by.</summary>
public sealed class AdjustAttributionEvent : AnalyticsImplementationEvent
{
    public const string TYPE = "AdjustAttributionEvent";

    public AdjustAttributionEvent(string? adId)
    {
        type = TYPE;
        this.adId = adId;
    }

    public string? adId { get; }
}

/// <summary>An event for the attribution service; revenue is in whole units of the currency.</summary>
public sealed record AdjustEvent(string? token, double revenue = 0, string? currency = null);

/// <summary>What the attribution service said to a session or an event; without an id it failed.</summary>
/// <param name="Subject">"session" or "event".</param>
/// <param name="AdId">The advertising id that the service knows this device by.</param>
public sealed record AdjustAnswer(string Subject, string? AdId);

/// <summary>What the game asks of an attribution service. There is one where the program is built with it.</summary>
public interface IAdjust
{
    /// <param name="appToken">The application's token there.</param>
    /// <param name="isSandbox">Keeps test runs out of the figures.</param>
    /// <param name="logLevel">How much the service's client writes into its log: 1 for everything, 3 without its details.</param>
    /// <param name="onAnswer">Hears of each session and event, on the main thread.</param>
    void Start(string appToken, bool isSandbox, int logLevel, Action<AdjustAnswer> onAnswer);

    void TrackEvent(AdjustEvent adjustEvent);
    void SetEnabled(bool isEnabled);
}

/// <summary>Knows nobody and sends nothing.</summary>
public sealed class AbsentAdjust : IAdjust
{
    public void Start(string appToken, bool isSandbox, int logLevel, Action<AdjustAnswer> onAnswer)
    {
    }

    public void TrackEvent(AdjustEvent adjustEvent)
    {
    }

    public void SetEnabled(bool isEnabled)
    {
    }
}

/// <summary>Leads revenue and chosen events to the attribution service.</summary>
public sealed class AdjustAdapter(IAdjust adjust) : AbstractAnalyticsAdapter
{
    public const string ID = "Adjust";
    public const string PARAMETER__ISO_CURRENCY_CODE = "isoCurrencyCode";

    private string appToken = "";
    private string? revenueEventToken;
    private string? attributionEventToken;
    private Dictionary<string, string>? customEventTokenMap;
    private bool isStarted;
    private bool isEnabled;

    public override string GetImplementationId() => ID;

    public override void Start() => isReady = HasContext()
        && SetConfigFromContext(ref appToken, "AdjustAppToken", ConfigOptions.Required)
        && SetConfigFromContext(ref revenueEventToken, "AdjustRevenueEventToken")
        && SetConfigFromContext(ref attributionEventToken, "AdjustAttributionEventToken")
        && SetConfigFromContext(ref customEventTokenMap, "AdjustCustomEventTokenMap");

    public override void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters) =>
        Track((AdjustEvent)CreateServerRevenueEvent(amount, parameters)!);

    public override object? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters) =>
        new AdjustEvent(revenueEventToken, amount / 100d, parameters?.GetValueOrDefault(PARAMETER__ISO_CURRENCY_CODE) ?? "USD");

    public override void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data)
    {
        if (customEventTokenMap?.GetValueOrDefault(eventName) is { } token)
        {
            Track(new AdjustEvent(token));
        }
        else
        {
            logger.Debug($"Event '{eventName}' is not defined for this adapter.");
        }
    }

    public override void AddConfigFromContext(string key, Func<string> value)
    {
    }

    public override void RemoveConfigFromContext(string key)
    {
    }

    public override void DestroyAnalyticsData() => Enable(false);

    /// <summary>The service knows nothing of this device before the player allows it.</summary>
    public override void Enable(bool isEnabled)
    {
        this.isEnabled = isEnabled && isReady;
        if (this.isEnabled && !isStarted)
        {
            isStarted = true;
            var isSandbox = GetService().Environment is QVEnvironment.DEVELOPMENT or QVEnvironment.TEST;
            adjust.Start(appToken, isSandbox, isSandbox ? 1 : 3, OnAnswer);
        }

        if (isStarted)
        {
            adjust.SetEnabled(this.isEnabled);
        }

        logger.Debug("Enabled Adjust: " + this.isEnabled);
    }

    private void Track(AdjustEvent adjustEvent)
    {
        if (isEnabled)
        {
            adjust.TrackEvent(adjustEvent);
        }
    }

    private void OnAnswer(AdjustAnswer answer)
    {
        if (answer.AdId is not { } adId)
        {
            logger.Debug($"Ad ID cannot be retrieved because {answer.Subject} failed.");
            return;
        }

        logger.Debug($"We got adjust adid via {answer.Subject}. Publishing event through proxy.");
        GetService().PublishEvent(new AdjustAttributionEvent(adId));
    }
}
