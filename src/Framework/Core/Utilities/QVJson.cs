using System.Text.Json;
using Quorvel.Engine.Json;

namespace Quorvel.Framework.Core;

/// <summary>JSON texts of the framework's records, written like all data of the game.</summary>
public static class QVJson
{
    /// <summary>Writes the members of the value's own class, whatever type the caller knows it by.</summary>
    public static string Serialize(object? value) => JsonSerializer.Serialize(value, DataJson.Options);

    public static T? Deserialize<T>(string text) => JsonSerializer.Deserialize<T>(text, DataJson.Options);

    public static object? Deserialize(string text, Type type) => JsonSerializer.Deserialize(text, type, DataJson.Options);
}
