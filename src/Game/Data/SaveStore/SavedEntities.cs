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
        where TEntity : Entity =>
        store.Get<List<JsonElement>?>(key, null) is { } saved ? context.DeserializeGroup(saved, new Salvage(store, key)) : null;

    /// <summary>Null when the key was never saved.</summary>
    public static TEntity? LoadEntity<TEntity>(this SQLiteDB store, Context<TEntity> context, string key)
        where TEntity : Entity =>
        store.Get<Dictionary<string, JsonElement>?>(key, null) is { } saved ? context.DeserializeEntity(saved, new Salvage(store, key)) : null;

    /// <summary>A list without the values that cannot be read; empty when the key was never saved.</summary>
    /// <param name="store">Where it was saved.</param>
    /// <param name="key">Its key.</param>
    /// <param name="isWhole">It was saved, and nothing of it is missing.</param>
    public static List<T> LoadValues<T>(this SQLiteDB store, string key, out bool isWhole)
        where T : struct
    {
        var saved = store.Get<List<JsonElement>?>(key, null);
        var values = new List<T>();
        var salvage = new Salvage(store, key);
        foreach (var element in saved ?? [])
        {
            salvage.TryRead(key, () =>
            {
                values.Add(element.Deserialize<T>(DataJson.Options));
                return true;
            });
        }

        isWhole = values.Count == saved?.Count;
        return values;
    }

    /// <summary>Keeps all that can be read.</summary>
    private sealed class Salvage(SQLiteDB store, string key) : SavedEntityReader
    {
        /// <summary>Without those of its parts that cannot be read.</summary>
        public override IComponent? ReadComponent(Context context, int index, JsonElement data)
        {
            while (true)
            {
                try
                {
                    var component = base.ReadComponent(context, index, data);
                    if (component is not null)
                    {
                        RequiredFields.Complete(component);
                    }

                    return component;
                }
                catch (JsonException error) when (JsonPruning.Without(data, error.Path) is { } rest)
                {
                    Report(error);
                    data = rest;
                }
            }
        }

        public override bool TryRead(string place, Func<bool> read)
        {
            try
            {
                return read();
            }
            catch (Exception error) when (error is JsonException or EcsException or NotSupportedException)
            {
                Report(error);
                return false;
            }
        }

        private void Report(Exception error)
        {
            ErrorReporting.RecordException(error);
            store.KeepDamaged(key);
        }
    }
}
