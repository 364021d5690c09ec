using System.Text.Json;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Brings saved entities back. Damage is reported and the saved text set aside; what can still be read goes on.
/// </summary>
public static class SavedEntities
{
    /// <summary>A list of entities without the damaged ones; null when the key was never saved.</summary>
    public static List<TEntity>? LoadGroup<TEntity>(this SQLiteDB store, Context<TEntity> context, string key)
        where TEntity : Entity
    {
        if (store.Get<List<JsonElement>?>(key, null) is not { } saved)
        {
            return null;
        }

        var entities = new List<TEntity>(saved.Count);
        foreach (var element in saved)
        {
            if (TryRead(store, key, () => context.DeserializeGroup([element])) is { } read)
            {
                entities.AddRange(read);
            }
        }

        return entities;
    }

    /// <summary>A single entity without its damaged components; null when the key was never saved.</summary>
    public static TEntity? LoadEntity<TEntity>(this SQLiteDB store, Context<TEntity> context, string key)
        where TEntity : Entity
    {
        if (store.Get<Dictionary<string, JsonElement>?>(key, null) is not { } saved)
        {
            return null;
        }

        var entity = context.CreateEntity();
        foreach (var (name, data) in saved)
        {
            var index = context.GetComponentIndex(name);
            if (index >= 0 && TryRead(store, key, () => context.DeserializeComponent(index, data)) is { } component)
            {
                entity.AddComponent(index, component);
            }
        }

        return entity;
    }

    private static T? TryRead<T>(SQLiteDB store, string key, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is JsonException or EcsException or NotSupportedException)
        {
            ErrorReporting.RecordException(error);
            store.SetAside(key);
            return default;
        }
    }
}
