/*
 * Puts a Notification object behind the service life cycle and lets calls reach it only once the
 * settings have been read. Wake creates the object; Start reads the default options and the
 * initial notifications from the settings section, hands them over and then opens the service. The
 * INotification calls go through the Ready property, so while the service is closed they log a
 * warning and do nothing, or return null or false.
 */
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Notifications;

public static class NotificationServiceConstants
{
    public const string CONTEXT_NAME = "NotificationContext";

    /// <summary>The default <see cref="NotificationOptions"/>.</summary>
    public const string DEFAULT_OPTIONS = "NotificationOptions";

    /// <summary>A list of <see cref="NotificationData"/> to register at the start.</summary>
    public const string NOTIFICATIONS = "Notifications";
}

/// <summary>Without its settings section it does nothing but say so in the log.</summary>
public sealed class NotificationProvider : AbstractService, INotification
{
    /// <summary>
    /// Hides the inherited logger, which is null until the registry wakes the service, and writes
    /// under a fixed name instead of the class name.
    /// </summary>
    private static new readonly LogWriter logger = QVLogger.GetLogWriter("NotificationService");

    private Notification notification = null!;
    private bool isReady;

    /// <summary>Null, with a line in the log, as long as the service cannot be used.</summary>
    private Notification? Ready
    {
        get
        {
            if (isReady)
            {
                return notification;
            }

            logger.Warning("NotificationService is not ready. Please check your configuration.");
            return null;
        }
    }

    public void Wake() => notification = new Notification();

    public void Start()
    {
        var context = Context.GetInstance();
        if (!context.HasContext(NotificationServiceConstants.CONTEXT_NAME))
        {
            // Returning without an exception means the registry still counts the service as
            // started; it can be looked up, but its calls stay closed.
            logger.Critical($"Context does not have {NotificationServiceConstants.CONTEXT_NAME}. So we won't be able to use NotificationService.");
            return;
        }

        // Null or a value of another type is passed over, and the Notification object keeps the
        // options it has.
        if (context.GetData(NotificationServiceConstants.CONTEXT_NAME, NotificationServiceConstants.DEFAULT_OPTIONS) is NotificationOptions options)
        {
            notification.SetDefaultOptions(options);
        }

        var known = context.GetData(NotificationServiceConstants.CONTEXT_NAME, NotificationServiceConstants.NOTIFICATIONS);
        foreach (var data in known as IEnumerable<NotificationData> ?? [])
        {
            // Goes to the object directly, because Ready still gives null at this point.
            notification.Add(data);
        }

        // Set last, so an exception in a step above leaves the service closed.
        isReady = true;
    }

    public void Destroy()
    {
    }

    public void SetDefaultOptions(NotificationOptions options) => Ready?.SetDefaultOptions(options);

    public NotificationOptions? GetDefaultOptions() => Ready?.GetDefaultOptions();

    public void Add(NotificationData data) => Ready?.Add(data);

    /// <summary>
    /// A closed service gives null here, and the comparison turns that into false.
    /// </summary>
    public bool HasNotificationWithId(int id) => Ready?.HasNotificationWithId(id) == true;

    public void Notify(int id, NotificationOptions? options = null) => Ready?.Notify(id, options);

    public void Remove(int id) => Ready?.Remove(id);

    public void RemoveAll() => Ready?.RemoveAll();

    public void Cancel(int id) => Ready?.Cancel(id);

    public void CancelAll() => Ready?.CancelAll();

    public void ClearAll() => Ready?.ClearAll();
}
