using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Notifications;

/// <summary>Gives notifications to the device, which shows them while the game is minimised. A closed game can show none.</summary>
public sealed class DeviceNotificationAdapter : INotificationAdapter
{
    private static readonly LogWriter logger = QVLogger.GetLogWriter("NotificationService.Adapter");

    public void Notify(NotificationData data, NotificationOptions options)
    {
        var body = data.body;
        foreach (var (key, value) in options.replacementParameters ?? new Dictionary<string, string>())
        {
            body = body.Replace("{" + key.ToLowerInvariant() + "}", value);
        }

        logger.Debug("Notifying notification with id: " + data.id);
        var due = TimeUtils.GetCurrentDate().AddMilliseconds(data.delay);
        Device.Current.Reminders.Set(data.id, new Reminder(data.title, body, due, options.isRepeating ? Length(options.interval) : null));
    }

    public void Cancel(int id)
    {
        logger.Debug("Cancelling notification with id: " + id);
        Device.Current.Reminders.Remove(id);
    }

    public void CancelAll()
    {
        logger.Debug("Cancelling all notifications.");
        Device.Current.Reminders.Clear();
    }

    /// <summary>What the player can see goes by itself when he comes back.</summary>
    public void ClearAll() => logger.Debug("Clearing all notifications.");

    private static TimeSpan Length(NotificationInterval interval) => interval switch
    {
        NotificationInterval.MINUTE => TimeSpan.FromMinutes(1),
        NotificationInterval.HOUR => TimeSpan.FromHours(1),
        NotificationInterval.DAY => TimeSpan.FromDays(1),
        NotificationInterval.MONTH => TimeSpan.FromDays(30),
        _ => TimeSpan.FromDays(365),
    };
}
