namespace Quorvel.Framework.Notifications;

/// <summary>Remembers what is scheduled and shows nothing: a desktop program that is closed cannot notify.</summary>
public sealed class MemoryNotificationAdapter : INotificationAdapter
{
    private readonly OrderedDictionary<int, NotificationData> scheduled = [];

    /// <summary>With the texts as the player would read them.</summary>
    public IReadOnlyList<NotificationData> Scheduled => [.. scheduled.Values];

    public void Notify(NotificationData data, NotificationOptions options)
    {
        var body = data.body;
        foreach (var (key, value) in options.replacementParameters ?? new Dictionary<string, string>())
        {
            body = body.Replace("{" + key.ToLowerInvariant() + "}", value);
        }

        scheduled[data.id] = data with { body = body, options = options };
    }

    public void Cancel(int id) => scheduled.Remove(id);

    public void CancelAll() => scheduled.Clear();

    public void ClearAll()
    {
    }
}
