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
    public bool isRepeating { get; init; }
    public NotificationInterval interval { get; init; }

    /// <summary>Values for the words in braces in the text: the key Name fills {name}.</summary>
    public IReadOnlyDictionary<string, string>? replacementParameters { get; init; }
}
