/*
 * Carries the three A/B test calls to the server over HTTP and turns each reply into an answer or
 * an error, not both. Register and NotifyStatus share Post, while GetTestStatus builds its own
 * GET; either way the call is logged first and the HTTP adapter then gets a callback made by
 * Handle. That callback logs the reply and picks one of three outcomes: transport fault, readable
 * answer or unreadable text.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.AbTest;

public sealed class QuorvelABTestAPIAdapter(string address, IHttpAdapter httpAdapter) : IABTestAPIAdapter
{
    private const string SERVICE = "ABTest";

    private readonly LogWriter logger = QVLogger.GetLogWriter<QuorvelABTestAPIAdapter>();

    /// <summary>
    /// The reply is read as bare test data, so the success status is added here around it. Text
    /// that yields no test data stays null and ends as INVALID_JSON in Handle.
    /// </summary>
    public void Register(RegisterRequest request, ABTestAnswerHandler<RegisterResponse> onAnswer) =>
        Post("register", ABTestServiceConsts.API.REGISTER_ENDPOINT, request, onAnswer, static text =>
            JSONHelpers.Deserialize<ABTestInstanceData>(text) is { } test
                ? new RegisterResponse { ResponseStatus = ABTestServiceConsts.API.PAYLOAD_KEY__RESPONSE_STATUS__SUCCESS, TestData = test }
                : null);

    public void NotifyStatus(NotifyStatusRequest request, ABTestAnswerHandler<NotifyStatusResponse> onAnswer) => Post(
        "notify-status", Path(ABTestServiceConsts.API.NOTIFY_STATUS_ENDPOINT, request.TestKey), request, onAnswer, JSONHelpers.Deserialize<NotifyStatusResponse>);

    public void GetTestStatus(GetTestStatusRequest request, ABTestAnswerHandler<GetTestStatusResponse> onAnswer)
    {
        const string Name = "get-test-status";
        var url = Url(Path(ABTestServiceConsts.API.GET_TEST_ENDPOINT, request.TestKey, request.AppVersion));
        LogCall("GET", Name, url, request);
        httpAdapter.Get(url, Handle(Name, url, onAnswer, JSONHelpers.Deserialize<GetTestStatusResponse>));
    }

    /// <summary>
    /// Each part is escaped before it fills its placeholder: "1.0/b" becomes "1.0%2Fb" and cannot
    /// split the path in two.
    /// </summary>
    private static string Path(string endpoint, params string[] parts) => string.Format(endpoint, [.. parts.Select(Uri.EscapeDataString)]);

    /// <summary>Only players who have the game take part in tests. Elsewhere the call fails without an address.</summary>
    private string Url(string path) => EnvironmentUrls.Map(address, EnvironmentUrls.Public).GetValueOrDefault(QVApp.Environment) + path;

    private void Post<T>(string name, string path, BaseRequest request, ABTestAnswerHandler<T> onAnswer, Func<string, T?> read)
        where T : BaseResponse
    {
        var url = Url(path);
        LogCall("POST", name, url, request);
        httpAdapter.Post(url, QVJson.Serialize(request), Handle(name, url, onAnswer, read));
    }

    private void LogCall(string method, string name, string url, BaseRequest request) =>
        logger.Info(QVRESTUtils.CreateCallLogString(SERVICE, method, name, url, QVJson.Serialize(request), ABTestServiceConsts.SDK_VERSION));

    private HttpResponseHandler Handle<T>(string name, string url, ABTestAnswerHandler<T> onAnswer, Func<string, T?> read)
        where T : BaseResponse => (text, error, _, payload, _) =>
    {
        logger.Info(QVRESTUtils.CreateResponseLogString(SERVICE, name, url, text, error, payload));
        if (error != HttpError.None)
        {
            onAnswer(null, ReadError(payload, text), payload);
        }
        else if (read(text) is { } answer)
        {
            onAnswer(answer, null, text);
        }
        else
        {
            // The exchange itself worked, but the reader gave null, so the caller gets an error
            // together with the payload.
            onAnswer(null, CreateError("INVALID_JSON"), payload);
        }
    };

    /// <summary>
    /// An empty payload gives the message UNKNOWN. Otherwise the server's own error is used if the
    /// payload can be read as one, and if not, the reply text becomes the message.
    /// </summary>
    private static ErrorResponse ReadError(string? payload, string text) => string.IsNullOrEmpty(payload)
        ? CreateError("UNKNOWN")
        : QVRESTUtils.TryRead<ErrorResponse>(payload) ?? CreateError(text);

    private static ErrorResponse CreateError(string message) => new()
    {
        ResponseStatus = ABTestServiceConsts.API.PAYLOAD_KEY__RESPONSE_STATUS__ERROR,
        ErrorCode = RemoteCoreErrorCodes.UNKNOWN,
        ErrorMessage = message,
    };
}
