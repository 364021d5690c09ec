using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Quorvel.Framework.AbTest;

/// <summary>The test that the player is in, and the variant he got.</summary>
public sealed record ABTestInstanceData
{
    [JsonPropertyName("testKey")] public string? TestKey { get; init; }
    [JsonPropertyName("variantKey")] public string? VariantKey { get; init; }
    [JsonPropertyName("variantData")] public JsonObject? VariantData { get; init; }
    [JsonPropertyName("testStatus")] public string? TestStatus { get; init; }
    [JsonPropertyName("registerTimestamp")] public string? RegisterTimestamp { get; init; }
    [JsonPropertyName("leaveTimestamp")] public string? LeaveTimestamp { get; init; }
    [JsonPropertyName("startDate")] public string? TestStartTimestamp { get; init; }
    [JsonPropertyName("endDate")] public string? TestEndTimestamp { get; init; }

    /// <summary>One of <see cref="TestInstanceStatus"/>.</summary>
    [JsonPropertyName("testInstanceStatus")] public string? TestInstanceStatus { get; init; }
    [JsonPropertyName("registerAppVersion")] public string? RegisterAppVersion { get; init; }
    [JsonPropertyName("registerBuildNumber")] public string? RegisterBuildNumber { get; init; }

    /// <summary>Names what the application does for this test.</summary>
    [JsonPropertyName("testSlug")] public string? TestSlug { get; init; }

    [JsonIgnore] public string? VariandDataAsStr => VariantData?.ToJsonString();
    [JsonIgnore] public Dictionary<string, JsonNode?>? VariandDataAsDict => VariantData?.ToDictionary();
}

/// <summary>A test that the player has left.</summary>
public sealed record ABTestInstanceHistoryData(
    string? TestKey, string? VariantKey, string? RegisterTimestamp, string? RegisterAppVersion, string? RegisterBuildNumber,
    string LeaveTimestamp, string LeaveAppVersion, string LeaveBuildNumber, string? TestSlug);

/// <summary>The player's tests.</summary>
public sealed class ABTestUserData
{
    /// <summary>Null outside a test.</summary>
    public ABTestInstanceData? currentInstance { get; set; }

    /// <summary>Oldest first; read when another test joins them.</summary>
    public List<ABTestInstanceHistoryData> historyData { get; set; } = [];
}

/// <summary>What the service remembers beside the tests.</summary>
public sealed class ABTestConfigData
{
    /// <summary>Epoch seconds; -1 for never.</summary>
    [JsonPropertyName("lastRegisterCalledTimestamp")] public long LastRegisterCalledTimestamp { get; set; } = -1;

    /// <summary>Tests that the application left by itself and the server does not know of yet.</summary>
    [JsonPropertyName("forcedExitButNotNotifiedTestKeyList")] public List<string> ForcedExitButNotNotifiedTestKeyList { get; set; } = [];
}

public enum EnumTestImplPolicy
{
    /// <summary>Takes every test.</summary>
    WEAK = 0,

    /// <summary>Takes only tests that the application does something for.</summary>
    STRICT = 1,
}

/// <summary>How the application hears of its tests; what is not set is not asked for.</summary>
public sealed class ABTestHandlers
{
    public Action<ABTestInstanceData>? OnRegisterSuccess { get; init; }

    /// <summary>Gets code and message.</summary>
    public Action<int, string>? OnRegisterError { get; init; }

    /// <summary>Gets the key of the test, and what else there is to say.</summary>
    public Action<string, string?>? OnExitTest { get; init; }
    public Action? OnBootFlowCompleted { get; init; }
}
