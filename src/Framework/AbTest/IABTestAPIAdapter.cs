namespace Quorvel.Framework.AbTest;

/// <summary>A refusal; code 10000 when it was made on this device.</summary>
public sealed record ABTestError(int Code, string Message);

/// <param name="answer">Null when there is a fault.</param>
/// <param name="error">Null when there is none.</param>
/// <param name="raw">What the server sent.</param>
public delegate void ABTestAnswerHandler<in T>(T? answer, ABTestError? error, string? raw) where T : class;

/// <summary>The three calls of the test server. Each ends in exactly one answer on the main thread.</summary>
public interface IABTestAPIAdapter
{
    /// <param name="isNew">Played for the first time.</param>
    /// <param name="onAnswer">Gets the test on offer.</param>
    void Register(bool isNew, ABTestAnswerHandler<ABTestInstanceData> onAnswer);

    /// <param name="testKey">The test.</param>
    /// <param name="status">Taken or refused.</param>
    /// <param name="reason">Why it is refused.</param>
    /// <param name="onAnswer">Gets what the server noted.</param>
    void NotifyStatus(string testKey, string status, string? reason, ABTestAnswerHandler<ABTestAnswer> onAnswer);

    void GetTestStatus(string testKey, ABTestAnswerHandler<ABTestInstanceData> onAnswer);
}
