using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quorvel.Framework.Social;

/// <summary>Reads the answers of the social graph; whatever is no answer is null.</summary>
internal static class Graph
{
    public static JsonNode? Read(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static IEnumerable<JsonNode> Data(JsonNode answer) => (answer["data"] as JsonArray ?? []).OfType<JsonNode>();

    public static FBUser User(JsonNode node) => new(node["id"]?.ToString() ?? "", node["name"]?.ToString() ?? "");
}
