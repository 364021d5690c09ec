using System.Text.Json.Serialization;

namespace Quorvel.Framework.Core;

/// <summary>Why a call failed: the back end's own words when it gave any, else code 10000 and what was received.</summary>
public sealed class QVRESTErrorResponse : QVRESTBaseResponse
{
    public QVRESTErrorResponse()
    {
    }

    public QVRESTErrorResponse(int errorCode, string? errorMessage, string? additionalPayload, string? header, string? rawResponse)
        : base(header, QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__ERROR, rawResponse)
    {
        ErrorCode = errorCode;
        ErrorMessage = errorMessage;
        AdditionalPayload = additionalPayload;
    }

    [JsonPropertyName("errorCode")]
    public int ErrorCode { get; set; }

    [JsonPropertyName("errorMessage")]
    public string? ErrorMessage { get; set; }

    [JsonPropertyName("additionalPayload")]
    public string? AdditionalPayload { get; set; }

    public override bool Validate() => base.Validate() && ErrorCode >= 0 && !string.IsNullOrEmpty(ErrorMessage);

    public override string? CreateValidationString(string sharedSecret) => null;
}
