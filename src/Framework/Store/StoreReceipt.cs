using System.Text.Json;
using Quorvel.Framework.Store.Verification;

namespace Quorvel.Framework.Store;

/// <summary>Reads the store's receipt: a JSON text whose payload is a JSON text that holds a third one, with the token.</summary>
public static class StoreReceipt
{
    private static readonly JsonSerializerOptions anyCase = new() { PropertyNameCaseInsensitive = true };

    /// <summary>"receipt" and "signature"; nothing when the text is no receipt.</summary>
    public static Dictionary<string, string> GetReceiptDictionary(StoreProduct product)
    {
        if (Read<ReceiptObject>(product.Receipt) is not { } receipt)
        {
            return [];
        }

        var payload = Read<AndroidReceiptPayloadObject>(receipt.Payload);
        return new()
        {
            [VerifierConsts.RECEIPT_KEY_RECEIPT] = Read<AndroidReceiptJsonObject>(payload?.Json)?.purchaseToken ?? "",
            [VerifierConsts.RECEIPT_KEY_SIGNATURE] = payload?.Signature ?? "",
        };
    }

    private static T? Read<T>(string? text) where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : JsonSerializer.Deserialize<T>(text, anyCase);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record ReceiptObject(string? Store, string? TransactionID, string? Payload);

    private sealed record AndroidReceiptPayloadObject(string? Json, string? Signature);

    private sealed record AndroidReceiptJsonObject(string? purchaseToken);
}
