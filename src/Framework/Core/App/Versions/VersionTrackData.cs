using System.Text.Json.Serialization;

namespace Quorvel.Framework.Core.App;

public enum EnumAction
{
    INSTALL = 0,
    UPDATE = 1,
}

/// <summary>The application versions that have run on this device, the oldest first.</summary>
public sealed class VersionTrackData
{
    [JsonPropertyName("versionChangeHistory")]
    public List<VersionChangeRecord> VersionChangeHistory { get; set; } = [];

    [JsonPropertyName("lastTrackedVersion")]
    public string? LastTrackedVersion { get; set; }

    [JsonPropertyName("lastTrackedBuildNumber")]
    public int LastTrackedBuildNumber { get; set; }

    /// <summary>Index of the newest record.</summary>
    [JsonPropertyName("currentIndex")]
    public int CurrentIndex { get; set; }

    public string ToLogString() => QVJson.Serialize(this);
}

public sealed class VersionChangeRecord
{
    [JsonPropertyName("index")]
    public int Index { get; set; }

    [JsonPropertyName("action")]
    public EnumAction Action { get; set; }

    /// <summary>Epoch seconds.</summary>
    [JsonPropertyName("timestamp")]
    public string? Timestamp { get; set; }

    [JsonPropertyName("fromVersion")]
    public string? FromVersion { get; set; }

    [JsonPropertyName("fromBuildNumber")]
    public int FromBuildNumber { get; set; }

    [JsonPropertyName("toVersion")]
    public string? ToVersion { get; set; }

    [JsonPropertyName("toBuildNumber")]
    public int ToBuildNumber { get; set; }

    public string ToLogString() => QVJson.Serialize(this);
}
