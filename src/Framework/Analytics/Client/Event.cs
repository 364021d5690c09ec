/*
 * Builds the records for the collector. CreateEvent takes the common members from the session and
 * the config, lets Details choose d by type and lets Payload merge p. Install and login records
 * have no p, so a payload given for them is dropped. An Event is not changed after it is made:
 * WithOnline returns a copy with a new p, or the same record when there is no p.
 */
using System.Globalization;
using System.Text.Json.Serialization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>
/// These numbers are not what the record carries; CreateEvent chooses a letter for each type.
/// </summary>
public enum EventType
{
    INSTALL = 0,
    LOGIN = 1,
    EVENT = 2,
    REVENUE = 3,
    SERVER_REVENUE = 4,
}

/// <summary>One record for the collector; its members are written in this order.</summary>
public sealed record Event
{
    /// <summary>When it happened, in seconds since 1970.</summary>
    [JsonPropertyOrder(0)] public long t { get; init; }

    /// <summary>The user and the application.</summary>
    [JsonPropertyOrder(1)] public string u { get; init; } = "";
    [JsonPropertyOrder(2)] public string a { get; init; } = "";

    /// <summary>The type: i, l, c, r or s.</summary>
    [JsonPropertyOrder(3)] public string e { get; init; } = "";

    /// <summary>The session: its index and the seconds since it began.</summary>
    [JsonPropertyOrder(4)] public Dictionary<string, string> s { get; init; } = [];

    /// <summary>Details by type.</summary>
    [JsonPropertyOrder(5)] public Dictionary<string, string> d { get; init; } = [];

    /// <summary>What the caller and the game add.</summary>
    [JsonPropertyOrder(6)] public Dictionary<string, string>? p { get; init; }

    /// <summary>Whether the client was online when the event was made, as part of the payload.</summary>
    public Event WithOnline(string isOnline) => p == null ? this : this with { p = new Dictionary<string, string>(p) { ["o"] = isOnline } };
}

public static class EventFactory
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(EventFactory));

    /// <summary>
    /// Only EVENT uses eventName and only the two revenue types use amount; elsewhere they are
    /// ignored. A type outside the enum throws.
    /// </summary>
    public static Event CreateEvent(
        Session session, EventType type, IReadOnlyDictionary<string, string>? payload, string? eventName, int amount, KAConfig config)
    {
        // Read once, so that the record's t and the "t" in its payload are the same second.
        var now = TimeUtils.GetTime();
        return new Event
        {
            t = now,
            u = config.UserUniqueId,
            a = config.ApplicationId,
            e = type switch
            {
                EventType.INSTALL => "i",
                EventType.LOGIN => "l",
                EventType.EVENT => "c",
                EventType.REVENUE => "r",
                EventType.SERVER_REVENUE => "s",
                _ => throw new NotImplementedException("Event type not implemented."),
            },
            s = new() { ["i"] = Text(session.GetIndex()), ["st"] = Text(session.GetSessionTime()) },
            d = Details(type, eventName, amount, config),
            p = type is EventType.INSTALL or EventType.LOGIN ? null : Payload(payload, now, config),
        };
    }

    /// <summary>
    /// Both revenue types fall to the last case, which writes the amount as it was given: 499
    /// becomes "499", with no division. An undefined type does not get this far, because the choice
    /// of the letter throws first.
    /// </summary>
    private static Dictionary<string, string> Details(EventType type, string? eventName, int amount, KAConfig config) => type switch
    {
        EventType.INSTALL => new()
        {
            ["idfa_gaid"] = config.IDFA,
            ["device"] = config.Device,
            ["os"] = config.OS,
            ["app_version"] = config.ApplicationVersion,
            ["tz"] = config.Timezone,
        },
        EventType.LOGIN => new() { ["app_version"] = config.ApplicationVersion, ["sdk_version"] = KAConfig.SDK_VERSION },
        EventType.EVENT => new() { ["ev"] = eventName ?? "", ["app_version"] = config.ApplicationVersion },
        _ => new() { ["amount"] = Text(amount), ["app_version"] = config.ApplicationVersion },
    };

    /// <summary>What the caller says holds over what is added to every event.</summary>
    private static Dictionary<string, string> Payload(IReadOnlyDictionary<string, string>? given, long now, KAConfig config)
    {
        // Room for everything without growing: 3 given entries and 4 additions make 9, the last 2
        // being "o" and "t".
        var payload = new Dictionary<string, string>((given?.Count ?? 0) + config.PayloadAdditions.Count + 2);
        foreach (var (key, value) in given ?? new Dictionary<string, string>())
        {
            payload[key] = value;
        }

        foreach (var (key, value) in config.PayloadAdditions)
        {
            if (payload.ContainsKey(key))
            {
                logger.Warning($"Key collusion on key: {key} . Ignoring payload addition, continue with parameter provided.");
            }
            else
            {
                // An addition is a function called anew for each record, so it gives the value of
                // that moment. It is not called when the caller has already used its key.
                payload[key] = value();
            }
        }

        // These two are written last and replace an "o" or "t" that came from the caller or the
        // additions.
        payload["o"] = config.isSDKOnline;
        payload["t"] = Text(now);
        return payload;
    }

    /// <summary>
    /// The invariant culture keeps the sign and digits the same whatever language the device uses.
    /// </summary>
    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
