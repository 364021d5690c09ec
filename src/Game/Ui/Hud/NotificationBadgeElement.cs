using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows the counter of a badge id. It belongs on the button, not on the badge, which it hides.</summary>
public sealed class NotificationBadgeElement(Badge badge, string notificationId = "") : SceneComponent
{
    private string? listener;

    public void SetId(string id)
    {
        StopListening();
        notificationId = id;
        Listen();
    }

    protected override void OnWake() => Listen();

    protected override void OnDestroy() => StopListening();

    private void Listen()
    {
        listener = EventDispatcher.AddEventListener(notificationId, OnUpdate);
        var game = Contexts.sharedInstance.game;
        badge.SetCount(game.hasInGameNotification ? game.GetBadges().GetValueOrDefault(notificationId) : 0);
    }

    private void StopListening() => EventDispatcher.RemoveEventListener(notificationId, listener);

    private void OnUpdate(string eventType, IReadOnlyDictionary<string, object>? payload) =>
        badge.SetCount((int)payload![InGameNotificationEventDispatcherSystem.Value]);
}
