using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Engine.Json;

/// <summary>How saved games are written and designed data is read: compact, fields by their exact names.</summary>
public static class DataJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,

        // One position that is not a number must not keep everything else from being saved.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new Vector2Converter(), new Vector3Converter() },
    };
}
