using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quorvel.Framework.Store;

/// <summary>
/// Reads the store's receipt: a JSON text whose "Payload" is a JSON text whose "json" is one again, and holds the token.
/// </summary>
public static class StoreReceipt
{
    private static readonly JsonNodeOptions anyCase = new() { PropertyNameCaseInsensitive = true };

    /// <summary>"receipt" and "signature"; nothing when the text is no receipt.</summary>
    public static Dictionary<string, string> GetReceiptDictionary(StoreProduct product)
    {
        if (Read(product.Receipt) is not { } receipt)
        {
            return [];
        }

        var payload = Read(receipt["Payload"]?.ToString());
        return new()
        {
            ["receipt"] = Read(payload?["json"]?.ToString())?["purchaseToken"]?.ToString() ?? "",
            ["signature"] = payload?["signature"]?.ToString() ?? "",
        };
    }

    private static JsonObject? Read(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : JsonNode.Parse(text, anyCase) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
