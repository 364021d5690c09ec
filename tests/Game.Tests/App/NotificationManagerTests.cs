/*
 * Schedules reminders from two rows of config data and checks when they fall due, without waiting:
 * DueIn asks the device as if the given hours had passed. Taking a reminder removes it, so the
 * test schedules anew before it looks again.
 */
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Database;
using Quorvel.Framework.Notifications;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class NotificationManagerTests : IDisposable
{
    public NotificationManagerTests()
    {
        // Clears what an earlier test left in the static contexts and services before new ones are
        // set up.
        Dispose();
        ContextInitializer.Initialize();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(new StoredSettings())),
            [typeof(INotification)] = new NotificationProvider(),
        });
    }

    public void Dispose() => LastGame.Forget();

    [Fact]
    public void Each_row_of_the_data_is_scheduled_unless_the_player_switched_them_off()
    {
        // The delay begins with days, hours and minutes: "first" is due after 24 hours, "second"
        // after 2.5, which the limits of 2.4, 2.6 and 24.1 hours enclose.
        AddRow("first", [1, 0, 0, 0]);
        AddRow("second", [0, 2, 30, 0]);
        var notifications = new NotificationManager();

        notifications.ScheduleAllNotifications();
        notifications.ClearNotifications();
        notifications.ScheduleAllNotifications();
        Assert.Equal(["second"], DueIn(2.6));
        notifications.ScheduleAllNotifications();
        Assert.Empty(DueIn(2.4));
        Assert.Equal(["first", "second"], DueIn(24.1));
        notifications.ScheduleAllNotifications();

        notifications.SetNotificationState(false);
        notifications.ScheduleAllNotifications();
        Assert.Empty(DueIn(1000));
        // A new manager has to find the choice in the stored settings, not in the memory of the
        // old one.
        Assert.True(new NotificationManager().IsNotificationsDisabled());
    }

    private static List<string> DueIn(double hours)
    {
        var titles = new List<string>();
        while (Device.Current.Reminders.TakeDue(DateTime.UtcNow.AddHours(hours)) is { } reminder)
        {
            titles.Add(reminder.Title);
        }

        return titles;
    }

    private static void AddRow(string title, int[] delay) =>
        Contexts.sharedInstance.config.CreateEntity().AddLocalNotificationConfig(title, "text", delay);
}
