/*
 * Answers receipt checks on the device, without a server: Verify decides from the receipt's text
 * alone and raises OnVerificationFinished before it returns. Nothing is left open, so
 * VerifyPendingReceipts and ForgetRevenueEvents have nothing to do.
 */
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Store.Verification;

/// <summary>For a store that sells play money: every receipt is genuine but ten, the numbers 1 to 10 with leading zeros.</summary>
public sealed class MockVerifier : IVerifier
{
    private const int RefusedLength = 19;

    private readonly LogWriter logger = QVLogger.GetLogWriter<MockVerifier>();

    public event VerificationHandler? OnVerificationFinished;

    public string? GetApiUrl() => null;

    public Receipt createReceiptFromDictionary(IReadOnlyDictionary<string, string> values) => Receipt.Create(key =>
    {
        if (values.TryGetValue(key, out var value))
        {
            return value;
        }

        logger.Debug($"{VerifierConsts.LOG_PREFIX}'{key}' key does not exists in dictionary.");
        return "";
    });

    public void Verify(Receipt? receipt, string serverRevenueEvent)
    {
        // A missing or empty receipt ends here without an event.
        if (string.IsNullOrEmpty(receipt?.receipt))
        {
            return;
        }

        // Length and value must both fit: 10 with 17 zeros before it is refused, while a bare 10
        // or an 11 padded to 19 digits is genuine. Text that does not parse as a number is genuine
        // too.
        var isRefused = receipt.receipt.Length == RefusedLength && long.TryParse(receipt.receipt, out var number) && number is >= 1 and <= 10;
        logger.Log(
            LogLevel.Custom,
            VerifierConsts.LOG_PREFIX + (isRefused ? "Mock server failed to verify receipt: " + receipt.receipt : "Mock Verification successfull."),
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
