/*
 * Turns the live ECS contexts into readable JSON text for a report. Take writes four lines, one
 * for the player data entity and one each for the game, action and input contexts; GetContext
 * walks a context's entities and Describe reads the public fields of their components by
 * reflection. Each field value goes through the serializer with Options, whose EntityConverter
 * cuts a reference to an entity down to its number instead of writing out that entity again.
 */
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine.Json;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Every entity with all it holds, also what is never saved.</summary>
public sealed class EntitySnapshot : ISnapshot
{
    /// <summary>
    /// The converter is added behind those copied from DataJson.Options, and the first that accepts
    /// a type wins. A cycle between plain objects is written as null instead of throwing.
    /// </summary>
    private static readonly JsonSerializerOptions Options = new(DataJson.Options)
    {
        ReferenceHandler = ReferenceHandler.IgnoreCycles,
        Converters = { new EntityConverter() },
    };

    public byte[] Take()
    {
        var contexts = Contexts.sharedInstance;
        var player = contexts.player.playerDataEntity is { } entity ? Describe(entity) : null;
        return Encoding.UTF8.GetBytes(
            $"Player Data: {Write(player)}\n"
            + $"Game Data: {Write(GetContext(contexts.game, GameComponentsLookup.LevelGrid))}\n"
            + $"Action Data: {Write(GetContext(contexts.action))}\n"
            + $"Input Data: {Write(GetContext(contexts.input))}\n");
    }

    private static string Write(JsonNode? node) => node?.ToJsonString(Options) ?? "null";

    /// <summary>
    /// Keys each entity by its creationIndex, the same number EntityConverter writes as index, so a
    /// reference can be matched to its entry. Entities that have the component ignoredIndex are
    /// skipped; the default -1 skips none.
    /// </summary>
    private static JsonObject GetContext<TEntity>(Context<TEntity> context, int ignoredIndex = -1)
        where TEntity : Entity
    {
        var entities = new JsonObject();
        foreach (var entity in context.Entities)
        {
            if (ignoredIndex < 0 || !entity.HasComponent(ignoredIndex))
            {
                entities.Add(entity.creationIndex.ToString(), Describe(entity));
            }
        }

        return entities;
    }

    private static JsonObject Describe(Entity entity)
    {
        var components = new JsonObject();
        foreach (var index in entity.ComponentIndices)
        {
            var component = entity.GetComponent(index);
            var fields = new JsonObject();
            foreach (var field in component.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                // The value has the static type object, so this calls the other Describe: an
                // entity held in a field becomes a short reference, not a nested list of
                // components.
                fields.Add(field.Name, Describe(field.GetValue(component)));
            }

            components.Add(entity.Context.ComponentNames[index], fields);
        }

        return components;
    }

    /// <summary>Values that have no JSON form, such as the board, are told by name.</summary>
    private static JsonNode? Describe(object? value)
    {
        // The fallback covers the whole field: one element that cannot be serialized turns a list
        // into its ToString text. Other exceptions go on to the caller.
        try
        {
            return JsonSerializer.SerializeToNode(value, Options);
        }
        catch (Exception exception) when (exception is NotSupportedException or InvalidOperationException or JsonException)
        {
            return value?.ToString();
        }
    }

    /// <summary>Entities refer to each other by their numbers; things of the scene are told by name.</summary>
    private sealed class EntityConverter : JsonConverter<object>
    {
        public override bool CanConvert(Type typeToConvert) =>
            typeToConvert.IsAssignableTo(typeof(Entity)) || typeToConvert.IsAssignableTo(typeof(SceneNode)) || typeToConvert.IsAssignableTo(typeof(SceneComponent));

        public override object Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            throw new NotSupportedException("Unnecessary because CanRead is false. The type will skip the converter.");

        public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            if (value is Entity entity)
            {
                writer.WriteNumber("index", entity.creationIndex);
            }
            else
            {
                writer.WriteString("value", value.ToString());
            }

            writer.WriteEndObject();
        }
    }
}
