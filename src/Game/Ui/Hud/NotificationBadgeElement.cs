using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows the counter of a badge id. It belongs on the button, not on the badge, which it hides.</summary>
public sealed class NotificationBadgeElement(Badge badgeObject, string notificationId = "") : SceneComponent
{
    private string? listener;

    /// <summary>Shows "!" in place of the number.</summary>
    public bool isExclamationMark
    {
        get => badgeObject.IsMark;
        init => badgeObject.IsMark = value;
    }

    public void SetId(string id)
    {
        StopListening();
        notificationId = id;
        Listen();
    }

    /// <summary>Shows the amount; at 0 what is counted now.</summary>
    public void UpdateContext(int amount)
    {
        var game = Contexts.sharedInstance.game;
        badgeObject.SetCount(amount == 0 && game.hasInGameNotification ? game.GetBadges().GetValueOrDefault(notificationId) : amount);
    }

    protected override void OnWake() => Listen();

    protected override void OnDestroy() => StopListening();

    private void Listen()
    {
        listener = EventDispatcher.AddEventListener(notificationId, OnUpdate);
        UpdateContext(0);
    }

    private void StopListening() => EventDispatcher.RemoveEventListener(notificationId, listener);

    private void OnUpdate(string eventType, IReadOnlyDictionary<string, object>? payload) =>
        UpdateContext((int)payload![InGameNotificationEventDispatcherSystem.Value]);
}
