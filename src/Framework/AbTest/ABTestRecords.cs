using System.Text.Json.Serialization;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.AbTest;

/// <summary>A question to the test server.</summary>
public abstract class BaseRequest(string userId)
{
    [JsonPropertyName("appId")] public string? AppID { get; } = QVApp.AppID;
    [JsonPropertyName("appVersion")] public string AppVersion { get; } = AppSettings.version;
    [JsonPropertyName("platform")] public string? Platform { get; } = QVApp.PlatformStr;
    [JsonPropertyName("userId")] public string UserID { get; } = userId;
    [JsonIgnore] public string RequestKey { get; } = Guid.NewGuid().ToString();
    [JsonIgnore] public long RequestTimestamp { get; } = TimeUtils.GetEpochTimestamp();
}

/// <summary>Is there a test for this player?</summary>
public sealed class RegisterRequest(string userId, string userType) : BaseRequest(userId)
{
    /// <summary>One of <see cref="AbTest.UserType"/>.</summary>
    [JsonPropertyName("type")] public string UserType { get; } = userType;
}

/// <summary>The player takes part, or does not for a reason.</summary>
public sealed class NotifyStatusRequest(string userId, string testKey, string status, string? reason) : BaseRequest(userId)
{
    [JsonIgnore] public string TestKey { get; } = testKey;
    [JsonPropertyName("testInstanceStatus")] public string TestInstanceStatus { get; } = status;
    [JsonPropertyName("reason")] public string? Reason { get; } = reason;
}

/// <summary>Does the player's test still run?</summary>
public sealed class GetTestStatusRequest(string userId, string testKey) : BaseRequest(userId)
{
    [JsonIgnore] public string TestKey { get; } = testKey;
}

public abstract class BaseResponse
{
    /// <summary>"ok" or "error".</summary>
    [JsonPropertyName("status")] public string? ResponseStatus { get; init; }
    [JsonIgnore] public string ResponseKey { get; } = Guid.NewGuid().ToString();
    [JsonIgnore] public long ResponseTimestamp { get; } = TimeUtils.GetEpochTimestamp();
}

/// <summary>A refusal; its code is <see cref="RemoteCoreErrorCodes.UNKNOWN"/> when it was made on this device.</summary>
public sealed class ErrorResponse : BaseResponse
{
    [JsonPropertyName("errorCode")] public int ErrorCode { get; init; }
    [JsonPropertyName("errorMessage")] public string? ErrorMessage { get; init; }
}

/// <summary>The test on offer.</summary>
public sealed class RegisterResponse : BaseResponse
{
    public ABTestInstanceData? TestData { get; init; }
}

/// <summary>What the server noted about the player and a test.</summary>
public sealed class NotifyStatusResponse : BaseResponse
{
    [JsonPropertyName("testKey")] public string? TestKey { get; init; }
    [JsonPropertyName("testInstanceStatus")] public string? TestInstanceStatus { get; init; }
}

public sealed class GetTestStatusResponse : BaseResponse
{
    /// <summary>One of <see cref="AbTest.TestStatus"/>.</summary>
    [JsonPropertyName("testStatus")] public string? TestStatus { get; init; }
}
