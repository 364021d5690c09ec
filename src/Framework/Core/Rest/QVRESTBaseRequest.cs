using System.Text.Json.Serialization;

namespace Quorvel.Framework.Core;

/// <summary>What every request to the maker's back ends carries.</summary>
public abstract class QVRESTBaseRequest : QVObj
{
    protected QVRESTBaseRequest()
    {
    }

    protected QVRESTBaseRequest(string? appID, string? appVersion, string? userID, string? platform, string? segments)
    {
        AppID = appID;
        AppVersion = appVersion;
        UserID = userID;
        Platform = platform;
        Segments = segments;
    }

    [JsonPropertyName("requestTimestamp")]
    public long RequestTimestamp { get; set; } = TimeUtils.GetEpochTimestamp();

    /// <summary>The signature, from <see cref="QVRESTUtils.createHeaderHash"/>.</summary>
    [JsonPropertyName("header")]
    public string? Header { get; set; }

    [JsonPropertyName("appId")]
    public string? AppID { get; set; }

    [JsonPropertyName("appVersion")]
    public string? AppVersion { get; set; }

    [JsonPropertyName("userId")]
    public string? UserID { get; set; }

    [JsonPropertyName("platform")]
    public string? Platform { get; set; }

    [JsonPropertyName("segments")]
    public string? Segments { get; set; }

    /// <summary>Version of the calling client module.</summary>
    [JsonPropertyName("sdkVersion")]
    public string? SDKVersion { get; set; }

    public override bool Validate() =>
        !string.IsNullOrEmpty(AppID) && !string.IsNullOrEmpty(AppVersion) && !string.IsNullOrEmpty(UserID)
        && !string.IsNullOrEmpty(Platform) && !string.IsNullOrEmpty(SDKVersion);
}
