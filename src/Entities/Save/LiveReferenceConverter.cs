using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Entities in fields are references within one run: they are written as null and read as nothing.</summary>
public sealed class LiveReferenceConverter : JsonConverter<Entity>
{
    public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(Entity));

    public override Entity? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        reader.Skip();
        return null;
    }

    public override void Write(Utf8JsonWriter writer, Entity value, JsonSerializerOptions options) => writer.WriteNullValue();
}
