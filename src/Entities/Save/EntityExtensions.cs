using System.Text.Json;
using Quorvel.Ecs;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>
/// Turns entities into maps from component name to component, which is how they are saved, and saved text back into
/// entities. Only names leave the running game, never indices.
/// </summary>
public static class EntityExtensions
{
    /// <summary>The components of the given classes in index order, or all of them when no class is given.</summary>
    public static Dictionary<string, object> ToDict<TEntity>(this TEntity entity, Type[] componentTypes)
        where TEntity : Entity
    {
        var components = new Dictionary<string, object>();
        foreach (var index in entity.ComponentIndices)
        {
            if (componentTypes.Length == 0 || Array.IndexOf(componentTypes, entity.Context.ComponentTypes[index]) >= 0)
            {
                components.Add(entity.Context.ComponentNames[index], entity.GetComponent(index));
            }
        }

        return components;
    }

    /// <summary>The entities in the order of their creation.</summary>
    public static List<Dictionary<string, object>> ToList<TEntity>(this IEnumerable<TEntity> group, Type[] componentTypes)
        where TEntity : Entity =>
        [.. group.OrderBy(entity => entity.creationIndex).Select(entity => entity.ToDict(componentTypes))];

    /// <summary>
    /// Makes the saved entities anew. When any of them cannot be read none is made, and the error says which entity and
    /// component is at fault. Components that the context does not know are left out.
    /// </summary>
    public static List<TEntity> DeserializeGroup<TEntity>(this Context<TEntity> context, IReadOnlyList<JsonElement> list)
        where TEntity : Entity
    {
        var saved = new List<List<(int Index, IComponent Component)>>(list.Count);
        for (var i = 0; i < list.Count; i++)
        {
            saved.Add(Located($"Entity {i}", () => ReadComponents(context, ReadMembers(list[i]))));
        }

        return Create(context, saved);
    }

    /// <summary>The same for a single entity.</summary>
    public static TEntity DeserializeEntity<TEntity>(this Context<TEntity> context, IReadOnlyDictionary<string, JsonElement> dict)
        where TEntity : Entity => Create(context, [ReadComponents(context, dict)])[0];

    /// <summary>-1 when the context has no component of that name.</summary>
    public static int GetComponentIndex(this Context context, string id) => Array.IndexOf(context.ComponentNames, id);

    /// <summary>Reads a component from an object, or from a text that holds one; an empty text gives null.</summary>
    public static IComponent? DeserializeComponent(this Context context, int index, JsonElement data)
    {
        if (data.ValueKind != JsonValueKind.String)
        {
            return (IComponent)(data.Deserialize(context.ComponentTypes[index], DataJson.Options) ?? throw new JsonException("it is null"));
        }

        var text = data.GetString()!;
        return text.Length == 0 ? null : (IComponent?)JsonSerializer.Deserialize(text, context.ComponentTypes[index], DataJson.Options);
    }

    private static Dictionary<string, JsonElement> ReadMembers(JsonElement entity)
    {
        var members = entity.ValueKind == JsonValueKind.String
            ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(entity.GetString()!)
            : entity.Deserialize<Dictionary<string, JsonElement>>();
        return members ?? throw new JsonException("it is null");
    }

    private static List<(int Index, IComponent Component)> ReadComponents(Context context, IReadOnlyDictionary<string, JsonElement> members)
    {
        var components = new List<(int, IComponent)>(members.Count);
        foreach (var (name, data) in members)
        {
            var index = context.GetComponentIndex(name);
            if (index >= 0 && Located(name, () => context.DeserializeComponent(index, data)) is { } component)
            {
                components.Add((index, component));
            }
        }

        return components;
    }

    private static List<TEntity> Create<TEntity>(Context<TEntity> context, List<List<(int Index, IComponent Component)>> saved)
        where TEntity : Entity
    {
        var entities = new List<TEntity>(saved.Count);
        try
        {
            foreach (var components in saved)
            {
                var entity = context.CreateEntity();
                entities.Add(entity);
                foreach (var (index, component) in components)
                {
                    entity.AddComponent(index, component);
                }
            }
        }
        catch
        {
            // Two entities with the same key, for instance.
            entities.ForEach(entity => entity.Destroy());
            throw;
        }

        return entities;
    }

    private static T Located<T>(string place, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception error)
        {
            throw new JsonException($"{place}: {error.Message}", error);
        }
    }
}
