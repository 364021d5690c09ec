using System.Text.Json.Serialization;

namespace Quorvel.Framework.Store.Verification;

/// <summary>Gets the receipt, whether it is genuine, and else why not.</summary>
public delegate void VerificationHandler(Receipt? receipt, bool isVerified, VerificationError? error);

/// <summary>Has receipts checked by a server, and tries again later where that fails.</summary>
public interface IVerifier
{
    event VerificationHandler? OnVerificationFinished;

    /// <summary>Where receipts are sent; null when they stay on this device.</summary>
    string? GetApiUrl();

    /// <summary>What is missing in the values is empty in the receipt.</summary>
    Receipt createReceiptFromDictionary(IReadOnlyDictionary<string, string> values);

    void Verify(Receipt? receipt, string serverRevenueEvent);

    /// <summary>Goes on with what earlier runs of the program left open.</summary>
    void VerifyPendingReceipts();

    /// <summary>Receipts that still wait are verified without what they say about the player for the analytics.</summary>
    void ForgetRevenueEvents();
}

/// <summary>A purchase as the server sees it. The receipt is the store's token.</summary>
public sealed record Receipt
{
    [JsonPropertyName("appId")] public string appId { get; init; } = "";
    [JsonPropertyName("userId")] public string userId { get; init; } = "";
    [JsonPropertyName("receipt")] public string receipt { get; init; } = "";
    [JsonPropertyName("bundleId")] public string bundleId { get; init; } = "";
    [JsonPropertyName("productId")] public string productId { get; init; } = "";
    [JsonPropertyName("appVersion")] public string appVersion { get; init; } = "";

    /// <summary>The store's; the server does not ask for it.</summary>
    [JsonIgnore] public string signature { get; init; } = "";

    /// <param name="get">Gets the name of a value.</param>
    public static Receipt Create(Func<string, string> get) => new()
    {
        appId = get(nameof(appId)),
        bundleId = get(nameof(bundleId)),
        appVersion = get(nameof(appVersion)),
        userId = get(nameof(userId)),
        productId = get(nameof(productId)),
        receipt = get(nameof(receipt)),
        signature = get(nameof(signature)),
    };

    /// <summary>What the server needs and is not there.</summary>
    [JsonIgnore]
    public IEnumerable<string> MissingValues => new[]
    {
        (nameof(appId), appId), (nameof(appVersion), appVersion), (nameof(bundleId), bundleId), (nameof(productId), productId),
        (nameof(receipt), receipt), (nameof(userId), userId),
    }.Where(found => string.IsNullOrEmpty(found.Item2)).Select(found => found.Item1);
}

public sealed record VerificationError(VerificationErrorType type, string message, string? response = null, string? error = null);

public enum VerificationErrorType
{
    None = 0,
    Unknown = 1,
    Http = 2,
    Timeout = 3,
    Network = 4,
    Server = 5,
    Service = 6,
    WrongBundleId = 7,
    WrongProductId = 8,
    InvalidReceipt = 9,
}
