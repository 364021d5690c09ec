using System.Text.Json.Nodes;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.AbTest;

/// <summary>Writes every call to the log, reaches no server and refuses at once.</summary>
public sealed class MockABTestAPIAdapter(string userId) : IABTestAPIAdapter
{
    private readonly LogWriter logger = QVLogger.GetLogWriter<MockABTestAPIAdapter>();

    public void Register(bool isNew, ABTestAnswerHandler<ABTestInstanceData> onAnswer) =>
        Answer("POST", "register", onAnswer, QuorvelABTestAPIAdapter.CreateRegisterRequest(userId, isNew));

    public void NotifyStatus(string testKey, string status, string? reason, ABTestAnswerHandler<ABTestAnswer> onAnswer) =>
        Answer("POST", "notify-status", onAnswer, QuorvelABTestAPIAdapter.CreateStatusRequest(userId, status, reason));

    public void GetTestStatus(string testKey, ABTestAnswerHandler<ABTestInstanceData> onAnswer) => Answer("GET", "get-test-status", onAnswer);

    private void Answer<T>(string method, string name, ABTestAnswerHandler<T> onAnswer, JsonObject? request = null)
        where T : class
    {
        var data = request == null ? "" : "\n\t-Data: " + request.ToJsonString();
        logger.Log(
            LogLevel.Custom, $"[MOCK] Calling ABTest service <{method}> \"{name}\"\n\t-Endpoint: mock://abtest/{name}{data}", QVLogger.DEFAULT_MOCK_LOG_COLOR);
        onAnswer(null, new ABTestError(0, ""), null);
    }
}
