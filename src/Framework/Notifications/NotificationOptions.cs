namespace Quorvel.Framework.Notifications;

public enum NotificationInterval
{
    MINUTE = 0,
    HOUR = 1,
    DAY = 2,
    MONTH = 3,
    YEAR = 4,
}

/// <summary>How a notification looks and behaves, as far as the system can show it.</summary>
public sealed record NotificationOptions
{
    public string? smallIcon { get; init; }
    public string? largeIcon { get; init; }

    /// <summary>It goes away when the player opens it.</summary>
    public bool autoCancel { get; init; }
    public string? sound { get; init; }
    public string? ticker { get; init; }

    /// <summary>Milliseconds of rest and buzz by turns.</summary>
    public IReadOnlyList<long>? vibratePattern { get; init; }
    public bool isRepeating { get; init; }
    public NotificationInterval interval { get; init; }

    /// <summary>Shown on the notification when it is above 0.</summary>
    public int number { get; init; }

    /// <summary>Only the first one makes itself heard.</summary>
    public bool alertOnce { get; init; }
    public string? color { get; init; }

    /// <summary>Notifications of a group lie together, in the order of their keys.</summary>
    public string? group { get; init; }
    public string? sortKey { get; init; }

    /// <summary>Values for the words in braces in the text: the key Name fills {name}.</summary>
    public IReadOnlyDictionary<string, string>? replacementParameters { get; init; }

    public override string ToString() =>
        $"NotificationOptions(smallIcon: {smallIcon}, largeIcon: {largeIcon}, autoCancel: {autoCancel}, sound: {sound}, ticker: {ticker}, "
        + $"vibratePattern: {string.Join(", ", vibratePattern ?? [])}, isRepeating: {isRepeating}, interval: {interval}, number: {number}, "
        + $"alertOnce: {alertOnce}, color: {color}, group: {group}, sortKey: {sortKey})";
}
