namespace Quorvel.Framework.AbTest;

/// <param name="answer">Null when there is a fault.</param>
/// <param name="error">Null when there is none.</param>
/// <param name="raw">What the server sent.</param>
public delegate void ABTestAnswerHandler<in T>(T? answer, ErrorResponse? error, string? raw) where T : BaseResponse;

/// <summary>The three calls of the test server. Each ends in exactly one answer on the main thread.</summary>
public interface IABTestAPIAdapter
{
    void Register(RegisterRequest request, ABTestAnswerHandler<RegisterResponse> onAnswer);
    void NotifyStatus(NotifyStatusRequest request, ABTestAnswerHandler<NotifyStatusResponse> onAnswer);
    void GetTestStatus(GetTestStatusRequest request, ABTestAnswerHandler<GetTestStatusResponse> onAnswer);
}
