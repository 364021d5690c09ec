using System.Text.Json.Serialization;

namespace Quorvel.Framework.Core;

/// <summary>What every answer of the maker's back ends carries.</summary>
public abstract class QVRESTBaseResponse : QVObj
{
    protected QVRESTBaseResponse()
    {
    }

    protected QVRESTBaseResponse(string? header, string? status, string? rawResponse)
    {
        Header = header;
        Status = status;
        RawResponse = rawResponse;
    }

    [JsonPropertyName("responseTimestamp")]
    public long ResponseTimestamp { get; set; }

    [JsonPropertyName("header")]
    public string? Header { get; set; }

    /// <summary>"ok" or "error".</summary>
    [JsonPropertyName("status")]
    public string? Status { get; set; }

    [JsonPropertyName("responseCode")]
    public int? ResponseCode { get; set; }

    /// <summary>For clients that put the server's code into words.</summary>
    [JsonIgnore]
    public string? ResolvedResponseCode { get; set; }

    /// <summary>The answer as it was received.</summary>
    [JsonIgnore]
    public string? RawResponse { get; set; }

    public override bool Validate() => !string.IsNullOrEmpty(Status);

    /// <summary>The text whose signature must equal <see cref="Header"/>; null when the answer cannot be checked.</summary>
    public abstract string? CreateValidationString(string sharedSecret);
}
