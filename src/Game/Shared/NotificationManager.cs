using Quorvel.Framework.Notifications;

namespace Quorvel.Shadeforge;

/// <summary>Schedules the notifications of the game data, and keeps the player's switch for them.</summary>
public sealed class NotificationManager
{
    private readonly INotification notificationService = AppServices.NotificationService;

    public NotificationManager()
    {
        if (!AppServices.DB.GetBool(Constants.DBKeys.NOTIFICATION_ENABLE))
        {
            AppServices.DB.SetBool(Constants.DBKeys.NOTIFICATION_ENABLE, true);
            AppServices.DB.SetBool(Constants.DBKeys.NOTIFICATION_STATE, true);
        }
    }

    private static bool IsActive => AppServices.DB.GetBool(Constants.DBKeys.NOTIFICATION_STATE);

    public bool IsNotificationsDisabled() => !IsActive;

    /// <summary>Switching on takes effect when the notifications are scheduled next.</summary>
    public void SetNotificationState(bool enabled)
    {
        ClearNotifications();
        AppServices.DB.SetBool(Constants.DBKeys.NOTIFICATION_STATE, enabled, flush: true);
    }

    public void ChangeNotificationState() => SetNotificationState(!IsActive);

    public void ClearNotifications()
    {
        notificationService.ClearAll();
        notificationService.CancelAll();
    }

    /// <summary>Counts the delays from now on.</summary>
    public void ScheduleAllNotifications()
    {
        if (IsActive)
        {
            ScheduleRetentionNotifications();
        }
    }

    /// <param name="id">A notification of that number keeps its first text.</param>
    /// <param name="title">Stands above the text.</param>
    /// <param name="text">The rest.</param>
    /// <param name="delay">In milliseconds.</param>
    public void ScheduleNotification(int id, string title, string text, long delay)
    {
        if (!notificationService.HasNotificationWithId(id))
        {
            notificationService.Add(id, title, text, delay);
        }

        notificationService.Notify(id);
    }

    private void ScheduleRetentionNotifications()
    {
        var rows = ConfigManager.GetConfigEntities(ConfigMatcher.LocalNotificationConfig);
        for (var id = 0; id < rows.Length; id++)
        {
            var row = rows[id].localNotificationConfig;
            var delay = new TimeSpan(row.delay[0], row.delay[1], row.delay[2], row.delay[3]);
            ScheduleNotification(id, row.title, row.text, (long)delay.TotalMilliseconds);
        }
    }
}
