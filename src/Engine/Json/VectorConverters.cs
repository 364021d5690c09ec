/*
 * Lets System.Text.Json handle Vector2 and Vector3, whose components are public fields that it
 * skips by default. Write copies them into a private record struct and serializes that. Read
 * deserializes the same struct and unpacks it into a vector.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Engine.Json;

/// <summary>Writes a vector as {"x", "y"}.</summary>
public sealed class Vector2Converter : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var (x, y) = JsonSerializer.Deserialize<Components>(ref reader, options);
        return new Vector2(x, y);
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new Components(value.X, value.Y), options);

    /// <summary>
    /// The lower-case parameter names become the property names, and so the JSON keys unless the
    /// options rename them; changing one changes the format.
    /// </summary>
    private record struct Components(float x, float y);
}

/// <summary>Writes a vector as {"x", "y", "z"}.</summary>
public sealed class Vector3Converter : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var (x, y, z) = JsonSerializer.Deserialize<Components>(ref reader, options);
        return new Vector3(x, y, z);
    }

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new Components(value.X, value.Y, value.Z), options);

    private record struct Components(float x, float y, float z);
}
