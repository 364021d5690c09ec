/*
 * Drives one receipt through its posts and ends in the callback, with null for a genuine receipt
 * and an error otherwise. Start posts, OnAnswer judges the reply, and TryAgain has the scheduler
 * run Start again. The count and the back-off belong to the instance, so each receipt needs a
 * helper of its own.
 */
using System.Text.Json;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Store.Verification;

/// <summary>Posts one receipt until there is a final answer: at most eight times, with growing waits between.</summary>
internal sealed class VerifierRequestHelper(
    IHttpAdapter adapter, ITaskSchedulerService taskSchedulerService, string url, PendingPayload payload, Action<VerificationError?> callback)
{
    private const int MAX_RETRIES = 7;

    private readonly LogWriter logger = QVLogger.GetLogWriter<VerifierRequestHelper>();
    private readonly ExponentialBackOff backOff = new();
    private int currentRetries;

    /// <summary>
    /// Reads the text anew at each try, so a change made during a wait is sent.
    /// </summary>
    public void Start() => adapter.Post(url, payload.Text, OnAnswer);

    private void OnAnswer(string? text, HttpError httpError, byte[]? bytes, string? errorPayload, IReadOnlyDictionary<string, string>? headers)
    {
        // TryAgain runs only for these two faults. Once the retries are used up, control falls
        // through and whatever text there is gets judged as the final answer.
        if (httpError is HttpError.Timeout or HttpError.Network && TryAgain())
        {
            return;
        }

        var answer = ParseResponse(text ?? "");
        if (httpError == HttpError.None && answer.status == VerificationStatus.Ok)
        {
            callback(null);
        }
        else if (!answer.allowRetry || !TryAgain())
        {
            // Without an HTTP fault the type comes from the parsed answer. With one, a readable
            // body still decides the type, and only an unreadable body leaves it to ToType.
            callback(httpError == HttpError.None ? new VerificationError(answer.type, "HTTP Server error " + url, text, answer.message)
                : answer.IsReadable ? new VerificationError(answer.type, answer.message, text, errorPayload)
                : new VerificationError(ToType(httpError), $"HTTP {httpError} error {url}", text, errorPayload));
        }
    }

    /// <summary>Whatever else comes, such as the page of a public network, is an unknown fault.</summary>
    private static VerificationResponse ParseResponse(string text)
    {
        try
        {
            // Throws into the catch below, so a null answer or an error without a type ends like
            // broken JSON.
            return QVJson.Deserialize<VerificationResponse>(text) is { } answer and not { status: VerificationStatus.Error, type: VerificationErrorType.None }
                ? answer
                : throw new JsonException("Status is error, but error type is invalid");
        }
        catch (JsonException exception)
        {
            // allowRetry keeps its default of false, so an unreadable answer is not tried again.
            return new VerificationResponse
            {
                type = VerificationErrorType.Unknown,
                message = $"{VerifierConsts.LOG_PREFIX}Invalid json: {text}, inner ex: {exception.Message}",
                IsReadable = false,
            };
        }
    }

    /// <summary>
    /// Rests on the numbers alone: 1 becomes Http, 2 Timeout and 3 Network. Renumbering either enum
    /// changes the reported type.
    /// </summary>
    private static VerificationErrorType ToType(HttpError error) => (VerificationErrorType)((int)error + 1);

    private bool TryAgain()
    {
        // Seven calls pass, with counts 0 to 6; the eighth finds 7 and gives up.
        if (currentRetries >= MAX_RETRIES)
        {
            return false;
        }

        currentRetries++;
        var delay = backOff.Next();
        logger.Debug("will schedule retry with timout: " + delay);
        taskSchedulerService.ScheduleTaskRealtime(delay, Start);
        return true;
    }
}
