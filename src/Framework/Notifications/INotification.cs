using Quorvel.Framework.Services;

namespace Quorvel.Framework.Notifications;

/// <summary>Brings the player back: notifications are registered by id, then scheduled as often as needed.</summary>
public interface INotification : IService
{
    void SetDefaultOptions(NotificationOptions options);
    NotificationOptions? GetDefaultOptions();

    /// <exception cref="ArgumentException">The id is taken.</exception>
    void Add(NotificationData data);

    void Add(int id, string title, string body, long delay, NotificationOptions? options = null) =>
        Add(new NotificationData(id, title, body, delay, options));

    bool HasNotificationWithId(int id);

    /// <summary>Schedules a registered notification with these options, its own, or the default ones.</summary>
    /// <exception cref="ArgumentException">No notification has this id.</exception>
    void Notify(int id, NotificationOptions? options = null);
    void Remove(int id);
    void RemoveAll();

    /// <summary>Takes back what is scheduled; the notification stays registered.</summary>
    void Cancel(int id);
    void CancelAll();

    /// <summary>Removes what the player can see.</summary>
    void ClearAll();
}
