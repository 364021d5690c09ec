using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows the counter of a badge id. It belongs on the button, not on the badge, which it hides.</summary>
public sealed class NotificationBadgeElement(Badge badge, string notificationId = "") : SceneComponent
{
    private string? listener;
    private int count;
    private int seen;

    /// <summary>From now on only what comes on top is counted.</summary>
    public void MarkSeen()
    {
        seen = count;
        badge.SetCount(0);
    }

    public void SetId(string id)
    {
        StopListening();
        (notificationId, seen) = (id, 0);
        Listen();
    }

    protected override void OnWake() => Listen();

    protected override void OnDestroy() => StopListening();

    private void Listen()
    {
        listener = EventDispatcher.AddEventListener(notificationId, OnUpdate);
        var game = Contexts.sharedInstance.game;
        Show(game.hasInGameNotification ? game.GetBadges().GetValueOrDefault(notificationId) : 0);
    }

    private void StopListening() => EventDispatcher.RemoveEventListener(notificationId, listener);

    private void OnUpdate(string eventType, IReadOnlyDictionary<string, object>? payload) =>
        Show((int)payload![InGameNotificationEventDispatcherSystem.Value]);

    private void Show(int value)
    {
        count = value;
        seen = Math.Min(seen, count);
        badge.SetCount(count - seen);
    }
}
