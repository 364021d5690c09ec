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
/// <param name="smallIcon">A resource, as the other icon and the sound.</param>
/// <param name="largeIcon">Beside the text.</param>
/// <param name="autoCancel">It goes away when the player opens it.</param>
/// <param name="sound">None when null.</param>
/// <param name="ticker">Runs past when it comes.</param>
/// <param name="vibratePattern">Milliseconds of rest and buzz by turns.</param>
/// <param name="isRepeating">It comes again after each interval.</param>
/// <param name="interval">From one to the next.</param>
/// <param name="number">Shown on the notification when it is above 0.</param>
/// <param name="alertOnce">Only the first one makes itself heard.</param>
/// <param name="color">Of its accents.</param>
/// <param name="group">Notifications of a group lie together.</param>
/// <param name="sortKey">The place within the group.</param>
/// <param name="replacementParameters">Values for the words in braces in the text: the key Name fills {name}.</param>
/// <param name="activityClass">What a tap opens on Android; the framework's own activity when null.</param>
public sealed class NotificationOptions(
    string? smallIcon = null,
    string? largeIcon = null,
    bool autoCancel = false,
    string? sound = null,
    string? ticker = null,
    IReadOnlyList<long>? vibratePattern = null,
    bool isRepeating = false,
    NotificationInterval interval = NotificationInterval.MINUTE,
    int number = 0,
    bool alertOnce = false,
    string? color = null,
    string? group = null,
    string? sortKey = null,
    IReadOnlyDictionary<string, string>? replacementParameters = null,
    string? activityClass = null) : ICloneable
{
    public string? smallIcon { get; set; } = smallIcon;
    public string? largeIcon { get; set; } = largeIcon;
    public bool autoCancel { get; set; } = autoCancel;
    public string? sound { get; set; } = sound;
    public string? ticker { get; set; } = ticker;
    public IReadOnlyList<long>? vibratePattern { get; set; } = vibratePattern;
    public bool isRepeating { get; set; } = isRepeating;
    public NotificationInterval interval { get; set; } = interval;
    public int number { get; set; } = number;
    public bool alertOnce { get; set; } = alertOnce;
    public string? color { get; set; } = color;
    public string? group { get; set; } = group;
    public string? sortKey { get; set; } = sortKey;
    public string activityClass { get; set; } = activityClass ?? "com.quorvel.activity.PlayerActivity";
    public IReadOnlyDictionary<string, string>? replacementParameters { get; set; } = replacementParameters;

    /// <summary>The copy shares the pattern and the values for the text.</summary>
    public NotificationOptions Clone() => (NotificationOptions)MemberwiseClone();

    object ICloneable.Clone() => Clone();

    public override string ToString() =>
        $"NotificationOptions(smallIcon: {smallIcon}, largeIcon: {largeIcon}, autoCancel: {autoCancel}, sound: {sound}, ticker: {ticker}, "
        + $"vibratePattern: {string.Join(", ", vibratePattern ?? [])}, isRepeating: {isRepeating}, interval: {interval}, number: {number}, "
        + $"alertOnce: {alertOnce}, color: {color}, group: {group}, sortKey: {sortKey})";
}
