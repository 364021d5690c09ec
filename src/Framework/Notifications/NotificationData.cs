namespace Quorvel.Framework.Notifications;

/// <summary>A notification that can be scheduled. The delay is in milliseconds from the moment of scheduling.</summary>
public sealed record NotificationData(int id, string title, string body, long delay, NotificationOptions? options = null)
{
    public int id { get; set; } = id;

    public override string ToString() => $"NotificationData(id: {id}, title: {title}, body: {body}, delay: {delay}, options: {options})";
}
