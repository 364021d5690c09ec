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
    /// Makes the saved entities anew. When any of them cannot be read none is left, and the error says which entity and
    /// component is at fault, unless the reader goes on. Components that the context does not know are left out.
    /// </summary>
    public static List<TEntity> DeserializeGroup<TEntity>(
        this Context<TEntity> context, IReadOnlyList<JsonElement> list, SavedEntityReader? reader = null)
        where TEntity : Entity
    {
        reader ??= SavedEntityReader.AllOrNothing;
        var entities = new List<TEntity>(list.Count);
        try
        {
            for (var i = 0; i < list.Count; i++)
            {
                reader.TryRead($"Entity {i}", () => Make(context, ReadMembers(list[i]), reader, entities));
            }
        }
        catch
        {
            entities.ForEach(entity => entity.Destroy());
            throw;
        }

        return entities;
    }

    /// <summary>The same for a single entity.</summary>
    public static TEntity DeserializeEntity<TEntity>(
        this Context<TEntity> context, IReadOnlyDictionary<string, JsonElement> dict, SavedEntityReader? reader = null)
        where TEntity : Entity
    {
        var entities = new List<TEntity>(1);
        try
        {
            Make(context, dict, reader ?? SavedEntityReader.AllOrNothing, entities);
        }
        catch
        {
            entities.ForEach(entity => entity.Destroy());
            throw;
        }

        return entities[0];
    }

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

    private static bool Make<TEntity>(
        Context<TEntity> context, IReadOnlyDictionary<string, JsonElement> members, SavedEntityReader reader, List<TEntity> entities)
        where TEntity : Entity
    {
        var entity = context.CreateEntity();
        entities.Add(entity);
        foreach (var (name, data) in members)
        {
            var index = context.GetComponentIndex(name);
            if (index >= 0)
            {
                reader.TryRead(name, () => Add(entity, index, reader.ReadComponent(context, index, data)));
            }
        }

        return true;
    }

    private static bool Add(Entity entity, int index, IComponent? component)
    {
        if (component is not null)
        {
            entity.AddCopy(index, component);
        }

        return component is not null;
    }
}
