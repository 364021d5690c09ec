using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Framework.Core;

/// <summary>Writes an exception as its text: its members (methods, tasks, handles) are no JSON.</summary>
internal sealed class ExceptionTextConverter : JsonConverter<Exception>
{
    public override Exception? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.GetString() is { } text ? new Exception(text) : null;

    public override void Write(Utf8JsonWriter writer, Exception value, JsonSerializerOptions options) =>
        writer.WriteStringValue(value.ToString());
}
