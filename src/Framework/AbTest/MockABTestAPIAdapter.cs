/*
 * Answers each A/B test call on the spot with an error and no answer, after writing the call to
 * the log. The three calls all end in Refuse, which runs the handler before it returns, so a
 * caller must be ready for its answer while it is still inside the call.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.AbTest;

/// <summary>Writes every call to the log, reaches no server and refuses at once.</summary>
public sealed class MockABTestAPIAdapter : IABTestAPIAdapter
{
    private readonly LogWriter logger = QVLogger.GetLogWriter<MockABTestAPIAdapter>();

    public void Register(RegisterRequest request, ABTestAnswerHandler<RegisterResponse> onAnswer) => Refuse("POST", "register", onAnswer, request);

    public void NotifyStatus(NotifyStatusRequest request, ABTestAnswerHandler<NotifyStatusResponse> onAnswer) =>
        Refuse("POST", "notify-status", onAnswer, request);

    public void GetTestStatus(GetTestStatusRequest request, ABTestAnswerHandler<GetTestStatusResponse> onAnswer) => Refuse("GET", "get-test-status", onAnswer);

    private void Refuse<T>(string method, string name, ABTestAnswerHandler<T> onAnswer, BaseRequest? request = null)
        where T : BaseResponse
    {
        // GetTestStatus hands over no request, so its log entry ends after the endpoint.
        var data = request == null ? "" : "\n\t-Data: " + QVJson.Serialize(request);
        logger.Log(
            LogLevel.Custom, $"[MOCK] Calling ABTest service <{method}> \"{name}\"\n\t-Endpoint: mock://abtest/{name}{data}", QVLogger.DEFAULT_MOCK_LOG_COLOR);
        onAnswer(null, new ErrorResponse(), null);
    }
}
