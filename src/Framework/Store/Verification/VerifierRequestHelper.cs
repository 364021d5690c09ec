using System.Text.Json.Nodes;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Store.Verification;

/// <summary>Posts one receipt until there is a final answer: at most eight times, with growing waits between.</summary>
internal sealed class VerifierRequestHelper(
    IHttpAdapter adapter, ITaskSchedulerService taskSchedulerService, string url, PendingPayload payload, Action<VerificationError?> callback)
{
    public const string LOG_PREFIX = "[IappVerifier] ";
    private const int MAX_RETRIES = 7;

    private readonly LogWriter logger = QVLogger.GetLogWriter<VerifierRequestHelper>();
    private readonly ExponentialBackOff backOff = new();
    private int currentRetries;

    public void Start() => adapter.Post(url, payload.Text, OnAnswer);

    private void OnAnswer(string? text, HttpError httpError, byte[]? bytes, string? errorPayload, IReadOnlyDictionary<string, string>? headers)
    {
        if (httpError is HttpError.Timeout or HttpError.Network && TryAgain())
        {
            return;
        }

        var answer = VerificationResponse.Read(text ?? "");
        if (httpError == HttpError.None && answer.IsOk)
        {
            callback(null);
        }
        else if (!answer.AllowRetry || !TryAgain())
        {
            callback(httpError == HttpError.None ? new VerificationError(answer.Type, "HTTP Server error " + url, text, answer.Message)
                : answer.IsReadable ? new VerificationError(answer.Type, answer.Message, text, errorPayload)
                : new VerificationError(ToType(httpError), $"HTTP {httpError} error {url}", text, errorPayload));
        }
    }

    private static VerificationErrorType ToType(HttpError error) => (VerificationErrorType)((int)error + 1);

    private bool TryAgain()
    {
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

/// <summary>The server's word: "OK", or "ERROR" with a type. Whatever else it sends is an unknown fault.</summary>
internal readonly record struct VerificationResponse(bool IsOk, VerificationErrorType Type, bool AllowRetry, string Message, bool IsReadable = true)
{
    public static VerificationResponse Read(string text)
    {
        var fault = "Status is error, but error type is invalid";
        try
        {
            var answer = JsonNode.Parse(text)!;
            var type = answer["type"]?.ToString();
            if ((string?)answer["status"] == "OK")
            {
                return new(true, VerificationErrorType.None, false, "");
            }

            if (type != null)
            {
                return new(false, ToType(type), (bool?)answer["allowRetry"] ?? false, (string?)answer["message"] ?? "");
            }
        }
        catch (Exception exception)
        {
            // The page of a public network, for one.
            fault = exception.Message;
        }

        return new(false, VerificationErrorType.Unknown, false, $"{VerifierRequestHelper.LOG_PREFIX}Invalid json: {text}, inner ex: {fault}", IsReadable: false);
    }

    private static VerificationErrorType ToType(string text) => text switch
    {
        "SERVER_ERROR" => VerificationErrorType.Server,
        "SERVICE_ERROR" => VerificationErrorType.Service,
        "WRONG_BUNDLE_ID" => VerificationErrorType.WrongBundleId,
        "WRONG_PRODUCT_ID" => VerificationErrorType.WrongProductId,
        "INVALID_RECEIPT" => VerificationErrorType.InvalidReceipt,
        _ => VerificationErrorType.Unknown,
    };
}

/// <summary>For a store that sells play money: every receipt is genuine but ten, the numbers 1 to 10 with leading zeros.</summary>
public sealed class MockVerifier : IVerifier
{
    private const int RefusedLength = 19;

    private readonly LogWriter logger = QVLogger.GetLogWriter<MockVerifier>();

    public event Action<Receipt?, bool, VerificationError?>? OnVerificationFinished;

    public string? GetApiUrl() => null;

    public Receipt createReceiptFromDictionary(IReadOnlyDictionary<string, string> values) => Receipt.Create(key =>
    {
        if (values.TryGetValue(key, out var value))
        {
            return value;
        }

        logger.Debug($"{VerifierRequestHelper.LOG_PREFIX}'{key}' key does not exists in dictionary.");
        return "";
    });

    public void Verify(Receipt? receipt, string serverRevenueEvent)
    {
        if (string.IsNullOrEmpty(receipt?.receipt))
        {
            return;
        }

        var isRefused = receipt.receipt.Length == RefusedLength && long.TryParse(receipt.receipt, out var number) && number is >= 1 and <= 10;
        logger.Log(
            LogLevel.Custom,
            VerifierRequestHelper.LOG_PREFIX + (isRefused ? "Mock server failed to verify receipt: " + receipt.receipt : "Mock Verification successfull."),
            QVLogger.DEFAULT_MOCK_LOG_COLOR);
        OnVerificationFinished?.Invoke(receipt, !isRefused, isRefused
            ? new VerificationError(VerificationErrorType.Server, "Mock server failed to verify receipt " + receipt.receipt)
            : null);
    }

    public void VerifyPendingReceipts()
    {
    }

    public void ForgetRevenueEvents()
    {
    }
}
