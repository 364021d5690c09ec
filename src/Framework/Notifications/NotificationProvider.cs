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
public sealed class NotificationProvider(INotificationAdapter adapter) : AbstractService, INotification
{
    private readonly Dictionary<int, NotificationData> notificationDataDict = [];
    private NotificationOptions defaultOptions = new() { autoCancel = true };
    private bool isReady;

    public void Wake()
    {
    }

    public void Start()
    {
        var context = Context.GetInstance();
        if (!context.HasContext(NotificationServiceConstants.CONTEXT_NAME))
        {
            logger.Critical($"Context does not have {NotificationServiceConstants.CONTEXT_NAME}. So we won't be able to use NotificationService.");
            return;
        }

        isReady = true;
        if (context.GetData(NotificationServiceConstants.CONTEXT_NAME, NotificationServiceConstants.DEFAULT_OPTIONS) is NotificationOptions options)
        {
            defaultOptions = options;
        }

        var known = context.GetData(NotificationServiceConstants.CONTEXT_NAME, NotificationServiceConstants.NOTIFICATIONS);
        foreach (var data in known as IEnumerable<NotificationData> ?? [])
        {
            Add(data);
        }
    }

    public void Destroy()
    {
    }

    public void SetDefaultOptions(NotificationOptions options)
    {
        if (CheckReady())
        {
            defaultOptions = options;
        }
    }

    public NotificationOptions? GetDefaultOptions() => CheckReady() ? defaultOptions : null;

    public void Add(NotificationData data)
    {
        if (CheckReady() && !notificationDataDict.TryAdd(data.id, data))
        {
            throw new ArgumentException("Notification Id is exists with given id: " + data.id);
        }
    }

    public bool HasNotificationWithId(int id) => CheckReady() && notificationDataDict.ContainsKey(id);

    public void Notify(int id, NotificationOptions? options = null)
    {
        if (!CheckReady())
        {
            return;
        }

        if (!notificationDataDict.TryGetValue(id, out var data))
        {
            throw new ArgumentException("Notification Id is NOT added with given id: " + id);
        }

        adapter.Notify(data, options ?? data.options ?? defaultOptions);
    }

    public void Remove(int id)
    {
        if (CheckReady())
        {
            notificationDataDict.Remove(id);
        }
    }

    public void RemoveAll()
    {
        if (CheckReady())
        {
            notificationDataDict.Clear();
        }
    }

    public void Cancel(int id)
    {
        if (CheckReady())
        {
            adapter.Cancel(id);
        }
    }

    public void CancelAll()
    {
        if (CheckReady())
        {
            adapter.CancelAll();
        }
    }

    public void ClearAll()
    {
        if (CheckReady())
        {
            adapter.ClearAll();
        }
    }

    private bool CheckReady()
    {
        if (!isReady)
        {
            logger.Warning("NotificationService is not ready. Please check your configuration.");
        }

        return isReady;
    }
}
