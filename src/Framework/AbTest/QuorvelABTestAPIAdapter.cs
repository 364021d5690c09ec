using System.Text.Json.Nodes;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.AbTest;

public sealed class QuorvelABTestAPIAdapter(string address, IHttpAdapter httpAdapter, string userId) : IABTestAPIAdapter
{
    private const string SERVICE = "ABTest";

    private readonly LogWriter logger = QVLogger.GetLogWriter<QuorvelABTestAPIAdapter>();

    public void Register(bool isNew, ABTestAnswerHandler<ABTestInstanceData> onAnswer) =>
        Post("register", "/v2/register", CreateRegisterRequest(userId, isNew), onAnswer);

    public void NotifyStatus(string testKey, string status, string? reason, ABTestAnswerHandler<ABTestAnswer> onAnswer) => Post(
        "notify-status", $"/v2/test/{Uri.EscapeDataString(testKey)}/notify-status", CreateStatusRequest(userId, status, reason), onAnswer);

    public void GetTestStatus(string testKey, ABTestAnswerHandler<ABTestInstanceData> onAnswer)
    {
        const string Name = "get-test-status";
        var url = Url($"/v2/test/{Uri.EscapeDataString(testKey)}?appVersion={Uri.EscapeDataString(AppSettings.version)}");
        logger.Info(QVRESTUtils.CreateCallLogString(SERVICE, "GET", Name, url, null, ABTestServiceContextDef.SDK_VERSION));
        httpAdapter.Get(url, Handle(Name, url, onAnswer));
    }

    internal static JsonObject CreateRegisterRequest(string userId, bool isNew)
    {
        var request = CreateRequest(userId);
        request["type"] = isNew ? "NEW_USER" : "EXISTING_USER";
        return request;
    }

    internal static JsonObject CreateStatusRequest(string userId, string status, string? reason)
    {
        var request = CreateRequest(userId);
        request["testInstanceStatus"] = status;
        request["reason"] = reason;
        return request;
    }

    private void Post<T>(string name, string path, JsonObject request, ABTestAnswerHandler<T> onAnswer)
        where T : class
    {
        var url = Url(path);
        var data = request.ToJsonString();
        logger.Info(QVRESTUtils.CreateCallLogString(SERVICE, "POST", name, url, data, ABTestServiceContextDef.SDK_VERSION));
        httpAdapter.Post(url, data, Handle(name, url, onAnswer));
    }

    /// <summary>Only players who have the game take part in tests. Elsewhere the call fails without an address.</summary>
    private string Url(string path) => EnvironmentUrls.Map(address, EnvironmentUrls.Public).GetValueOrDefault(QVApp.Environment) + path;

    private static JsonObject CreateRequest(string userId) => new()
    {
        ["appId"] = QVApp.AppID,
        ["appVersion"] = AppSettings.version,
        ["platform"] = QVApp.PlatformStr,
        ["userId"] = userId,
    };

    private HttpResponseHandler Handle<T>(string name, string url, ABTestAnswerHandler<T> onAnswer)
        where T : class => (text, error, _, payload, _) =>
    {
        logger.Info(QVRESTUtils.CreateResponseLogString(SERVICE, name, url, text, error, payload));
        if (error != HttpError.None)
        {
            onAnswer(null, ReadError(payload, text), payload);
        }
        else if (JSONHelpers.Deserialize<T>(text) is { } answer)
        {
            onAnswer(answer, null, text);
        }
        else
        {
            onAnswer(null, new ABTestError(10000, "INVALID_JSON"), payload);
        }
    };

    private static ABTestError ReadError(string? payload, string text)
    {
        if (string.IsNullOrEmpty(payload))
        {
            return new ABTestError(10000, "UNKNOWN");
        }

        return QVRESTUtils.TryRead<QVRESTErrorResponse>(payload) is { } answer
            ? new ABTestError(answer.ErrorCode, answer.ErrorMessage ?? "")
            : new ABTestError(10000, text);
    }
}
