/*
 * Models the verification server's JSON answer and turns its words into enums.
 * VerifierRequestHelper deserializes the reply into VerificationResponse, and the two converters
 * read status and type. A string they do not know becomes Error or Unknown instead of failing the
 * whole answer. Only reading is supported.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Framework.Store.Verification;

internal enum VerificationStatus
{
    Ok = 0,
    Error = 1,
}

/// <summary>The server's word about a receipt. An answer without a status is none.</summary>
internal sealed record VerificationResponse
{
    /// <summary>
    /// An answer of {} keeps Error here and None in type, the very pair that ParseResponse rejects
    /// as unreadable.
    /// </summary>
    [JsonConverter(typeof(VerificationStatusConverter))] public VerificationStatus status { get; init; } = VerificationStatus.Error;
    [JsonConverter(typeof(VerificationErrorConverter))] public VerificationErrorType type { get; init; }
    public bool allowRetry { get; init; }
    public string message { get; init; } = "";

    /// <summary>The server said it, not whoever stands between.</summary>
    [JsonIgnore] public bool IsReadable { get; init; } = true;
}

internal sealed class VerificationStatusConverter : JsonConverter<VerificationStatus>
{
    public const string STATUS_OK = "OK";
    public const string STATUS_ERROR = "ERROR";

    /// <summary>
    /// The comparison is exact, so "ok" in small letters already counts as an error.
    /// </summary>
    public override VerificationStatus Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.GetString() == STATUS_OK ? VerificationStatus.Ok : VerificationStatus.Error;

    public override void Write(Utf8JsonWriter writer, VerificationStatus value, JsonSerializerOptions options) => throw new NotImplementedException();
}

internal sealed class VerificationErrorConverter : JsonConverter<VerificationErrorType>
{
    /// <summary>
    /// A new word from the server becomes Unknown and not None, so ParseResponse still accepts the
    /// answer and its allowRetry and message are used.
    /// </summary>
    public override VerificationErrorType Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.GetString() switch
    {
        "SERVER_ERROR" => VerificationErrorType.Server,
        "SERVICE_ERROR" => VerificationErrorType.Service,
        "WRONG_BUNDLE_ID" => VerificationErrorType.WrongBundleId,
        "WRONG_PRODUCT_ID" => VerificationErrorType.WrongProductId,
        "INVALID_RECEIPT" => VerificationErrorType.InvalidReceipt,
        _ => VerificationErrorType.Unknown,
    };

    public override void Write(Utf8JsonWriter writer, VerificationErrorType value, JsonSerializerOptions options) => throw new NotImplementedException();
}
