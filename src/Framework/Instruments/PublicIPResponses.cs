using System.Text.Json.Serialization;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Instruments;

public sealed class GetPublicIPRESTRequest : QVRESTBaseRequest;

public sealed class GetPublicIPAndLocationRESTRequest : QVRESTBaseRequest;

/// <summary>Under which address the world sees this device.</summary>
public sealed class GetPublicIPRESTResponse : QVRESTBaseResponse
{
    [JsonPropertyName("ipAddress")]
    public string? IPAddress { get; set; }

    public override string CreateValidationString(string sharedSecret) => $"{ResponseTimestamp}-{IPAddress}-{sharedSecret}";
}

/// <summary>The address, and where it is.</summary>
public sealed class GetPublicIPAndLocationRESTResponse : QVRESTBaseResponse
{
    [JsonPropertyName("ipAddress")]
    public string? IPAddress { get; set; }

    [JsonPropertyName("country")]
    public string? Country { get; set; }

    [JsonPropertyName("city")]
    public string? City { get; set; }

    [JsonPropertyName("location")]
    public string? Location { get; set; }

    public override string CreateValidationString(string sharedSecret) =>
        $"{ResponseTimestamp}-{IPAddress}-{Country}-{City}-{Location}-{sharedSecret}";
}
