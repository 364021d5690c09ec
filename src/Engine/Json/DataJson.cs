using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Engine.Json;

/// <summary>How the game writes and reads JSON: compact, fields and properties by their exact names, enumerations as numbers.</summary>
public static class DataJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,

        // One position that is not a number must not keep everything else from being saved.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,

        // The texts go to files and web services, never into a page.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new Vector2Converter(), new Vector3Converter() },
    };
}
