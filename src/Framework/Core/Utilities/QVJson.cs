using System.Text.Encodings.Web;
using System.Text.Json;
using Quorvel.Engine.Json;

namespace Quorvel.Framework.Core;

/// <summary>JSON as the whole framework writes and reads it: fields and properties by name, compact, enumerations as numbers.</summary>
public static class QVJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        // The texts go to files and web services, never into a page.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new Vector2Converter(), new Vector3Converter() },
    };

    /// <summary>Writes the members of the value's own class, whatever type the caller knows it by.</summary>
    public static string Serialize(object? value) => JsonSerializer.Serialize(value, Options);

    public static T? Deserialize<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);
}
