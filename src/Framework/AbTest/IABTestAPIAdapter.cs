namespace Quorvel.Framework.AbTest;

/// <summary>A refusal; code 10000 when it was made on this device.</summary>
public sealed record ABTestError(int Code, string Message);

/// <summary>The three calls of the test server. Each ends in exactly one answer on the main thread.</summary>
public interface IABTestAPIAdapter
{
    /// <param name="isNew">Played for the first time.</param>
    /// <param name="onAnswer">Gets the test on offer.</param>
    void Register(bool isNew, Action<ABTestInstanceData?, ABTestError?> onAnswer);

    /// <param name="testKey">The test.</param>
    /// <param name="status">Taken or refused.</param>
    /// <param name="reason">Why it is refused.</param>
    /// <param name="onAnswer">Gets what the server noted.</param>
    void NotifyStatus(string testKey, string status, string? reason, Action<ABTestAnswer?, ABTestError?> onAnswer);

    void GetTestStatus(string testKey, Action<ABTestInstanceData?, ABTestError?> onAnswer);
}
