using System.Text.Json.Serialization;

namespace Quorvel.Framework.Store.Verification;

/// <summary>Has receipts checked by a server, and tries again later where that fails.</summary>
public interface IVerifier
{
    /// <summary>Gets the receipt, whether it is genuine, and else why not.</summary>
    event Action<Receipt?, bool, VerificationError?>? OnVerificationFinished;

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
