using System.Text.Json.Nodes;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.AbTest;

/// <summary>A refusal; code 10000 when it was made on this device.</summary>
public sealed record ABTestError(int Code, string Message);

/// <summary>The three calls of the test server. Each ends in exactly one answer on the main thread.</summary>
public sealed class QuorvelABTestAPIAdapter(string address, IHttpAdapter httpAdapter, string userId)
{
    private const string SERVICE = "ABTest";

    private readonly LogWriter logger = QVLogger.GetLogWriter<QuorvelABTestAPIAdapter>();

    /// <param name="isNew">Played for the first time.</param>
    /// <param name="onAnswer">Gets the test on offer.</param>
    public void Register(bool isNew, Action<ABTestInstanceData?, ABTestError?> onAnswer)
    {
        var request = CreateRequest();
        request["type"] = isNew ? "NEW_USER" : "EXISTING_USER";
        Post("register", "/v2/register", request, onAnswer);
    }

    /// <param name="testKey">The test.</param>
    /// <param name="status">Taken or refused.</param>
    /// <param name="reason">Why it is refused.</param>
    /// <param name="onAnswer">Gets what the server noted.</param>
    public void NotifyStatus(string testKey, string status, string? reason, Action<ABTestInstanceData?, ABTestError?> onAnswer)
    {
        var request = CreateRequest();
        request["testInstanceStatus"] = status;
        request["reason"] = reason;
        Post("notify-status", $"/v2/test/{Uri.EscapeDataString(testKey)}/notify-status", request, onAnswer);
    }

    public void GetTestStatus(string testKey, Action<ABTestInstanceData?, ABTestError?> onAnswer)
    {
        const string Name = "get-test-status";
        var url = Url($"/v2/test/{Uri.EscapeDataString(testKey)}?appVersion={Uri.EscapeDataString(AppSettings.version)}");
        logger.Info(QVRESTUtils.CreateCallLogString(SERVICE, "GET", Name, url, null, ABTestServiceContextDef.SDK_VERSION));
        httpAdapter.Get(url, Handle(Name, url, onAnswer));
    }

    private void Post(string name, string path, JsonObject request, Action<ABTestInstanceData?, ABTestError?> onAnswer)
    {
        var url = Url(path);
        var data = request.ToJsonString();
        logger.Info(QVRESTUtils.CreateCallLogString(SERVICE, "POST", name, url, data, ABTestServiceContextDef.SDK_VERSION));
        httpAdapter.Post(url, data, Handle(name, url, onAnswer));
    }

    private string Url(string path) => address.TrimEnd('/') + path;

    private JsonObject CreateRequest() => new()
    {
        ["appId"] = QVApp.AppID,
        ["appVersion"] = AppSettings.version,
        ["platform"] = QVApp.PlatformStr,
        ["userId"] = userId,
    };

    private HttpResponseHandler Handle(string name, string url, Action<ABTestInstanceData?, ABTestError?> onAnswer) => (text, error, _, payload, _) =>
    {
        logger.Info(QVRESTUtils.CreateResponseLogString(SERVICE, name, url, text, error, payload));
        if (error != HttpError.None)
        {
            onAnswer(null, ReadError(payload, text));
        }
        else if (JSONHelpers.Deserialize<ABTestInstanceData>(text) is { } answer)
        {
            onAnswer(answer, null);
        }
        else
        {
            onAnswer(null, new ABTestError(10000, "INVALID_JSON"));
        }
    };

    private static ABTestError ReadError(string? payload, string text)
    {
        if (string.IsNullOrEmpty(payload))
        {
            return new ABTestError(10000, "UNKNOWN");
        }

        return QVRESTUtils.TryRead<QVRESTErrorResponse>(payload) is { ErrorMessage: { } message } answer
            ? new ABTestError(answer.ErrorCode, message)
            : new ABTestError(10000, text);
    }
}
