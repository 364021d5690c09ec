namespace Quorvel.Framework.Notifications;

/// <summary>The system's own notifications.</summary>
public interface INotificationAdapter
{
    void Notify(NotificationData data, NotificationOptions options);
    void Cancel(int id);
    void CancelAll();
    void ClearAll();
}

public static class NotificationAdapterFactory
{
    public static INotificationAdapter Create() => new DeviceNotificationAdapter();
}
