using System.Text.Json;
using Quorvel.Ecs;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>
/// Brings saved entities back. A component that cannot be read is reported and left out; the saved text is kept under
/// another key, and all else goes on.
/// </summary>
public static class SavedEntities
{
    /// <summary>Null when the key was never saved.</summary>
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
            if (TryRead(store, key, () => element.Deserialize<Dictionary<string, JsonElement>>()) is { } members)
            {
                entities.Add(Create(store, context, key, members));
            }
        }

        return entities;
    }

    /// <summary>A list without the values that cannot be read; empty when the key was never saved.</summary>
    /// <param name="store">Where it was saved.</param>
    /// <param name="key">Its key.</param>
    /// <param name="isWhole">It was saved, and nothing of it is missing.</param>
    public static List<T> LoadValues<T>(this SQLiteDB store, string key, out bool isWhole)
        where T : struct
    {
        var saved = store.Get<List<JsonElement>?>(key, null);
        var values = new List<T>();
        foreach (var element in saved ?? [])
        {
            TryRead(store, key, () =>
            {
                values.Add(element.Deserialize<T>(DataJson.Options));
                return true;
            });
        }

        isWhole = values.Count == saved?.Count;
        return values;
    }

    /// <summary>Null when the key was never saved.</summary>
    public static TEntity? LoadEntity<TEntity>(this SQLiteDB store, Context<TEntity> context, string key)
        where TEntity : Entity =>
        store.Get<Dictionary<string, JsonElement>?>(key, null) is { } saved ? Create(store, context, key, saved) : null;

    private static TEntity Create<TEntity>(SQLiteDB store, Context<TEntity> context, string key, Dictionary<string, JsonElement> members)
        where TEntity : Entity
    {
        var entity = context.CreateEntity();
        foreach (var (name, data) in members)
        {
            var index = context.GetComponentIndex(name);
            if (index >= 0)
            {
                TryRead(store, key, () => Add(entity, index, Read(store, context, key, index, data)));
            }
        }

        return entity;
    }

    /// <summary>Without those of its parts that cannot be read.</summary>
    private static IComponent? Read(SQLiteDB store, Context context, string key, int index, JsonElement data)
    {
        while (true)
        {
            try
            {
                return context.DeserializeComponent(index, data);
            }
            catch (JsonException error) when (JsonPruning.Without(data, error.Path) is { } rest)
            {
                ErrorReporting.RecordException(error);
                store.KeepDamaged(key);
                data = rest;
            }
        }
    }

    private static bool Add(Entity entity, int index, IComponent? component)
    {
        if (component is null)
        {
            return false;
        }

        RequiredFields.Complete(component);
        entity.AddComponent(index, component);
        return true;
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
            store.KeepDamaged(key);
            return default;
        }
    }
}
