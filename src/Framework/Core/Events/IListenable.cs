namespace Quorvel.Framework.Core;

/// <summary>An object that others can listen to.</summary>
public interface IListenable<TEventKey> where TEventKey : notnull
{
    EventBroadcaster<TEventKey> Broadcaster { get; }
}

public static class ListenableExtensions
{
    public static void AddListener<TEventKey>(this IListenable<TEventKey> listenable, TEventKey key, Action<TEventKey, object?> callback)
        where TEventKey : notnull => listenable.Broadcaster.AddListener(key, callback);

    public static void RemoveListener<TEventKey>(this IListenable<TEventKey> listenable, TEventKey key, Action<TEventKey, object?> callback)
        where TEventKey : notnull => listenable.Broadcaster.RemoveListener(key, callback);

    public static void FireListeners<TEventKey>(this IListenable<TEventKey> listenable, TEventKey key, object? data = null)
        where TEventKey : notnull => listenable.Broadcaster.FireListeners(key, data);

    public static void ResetListeners<TEventKey>(this IListenable<TEventKey> listenable)
        where TEventKey : notnull => listenable.Broadcaster.ResetListeners();
}
