using Quorvel.Engine.Storage;
using Quorvel.Framework;
using Quorvel.Framework.Database;
using Quorvel.Framework.Notifications;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class NotificationManagerTests : IDisposable
{
    private readonly MemoryNotificationAdapter adapter = new();

    public NotificationManagerTests()
    {
        Dispose();
        ContextInitializer.Initialize();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(new StoredSettings())),
            [typeof(INotification)] = new NotificationProvider(adapter),
        });
    }

    public void Dispose()
    {
        Contexts.sharedInstance = new Contexts();
        ServiceLocator.Reset();
        Context.Destroy();
    }

    [Fact]
    public void Each_row_of_the_data_is_scheduled_unless_the_player_switched_them_off()
    {
        AddRow("first", [1, 0, 0, 0]);
        AddRow("second", [0, 2, 30, 0]);
        var notifications = new NotificationManager();

        notifications.ScheduleAllNotifications();
        notifications.ClearNotifications();
        notifications.ScheduleAllNotifications();
        Assert.Equal([(0, "first", 86_400_000L), (1, "second", 9_000_000L)], adapter.Scheduled.Select(data => (data.id, data.title, data.delay)));

        notifications.SetNotificationState(false);
        notifications.ScheduleAllNotifications();
        Assert.Empty(adapter.Scheduled);
        Assert.True(new NotificationManager().IsNotificationsDisabled());
    }

    private static void AddRow(string title, int[] delay) =>
        Contexts.sharedInstance.config.CreateEntity().AddLocalNotificationConfig(title, "text", delay);
}
