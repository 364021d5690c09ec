using System.Text.Json.Nodes;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Store.Verification;

/// <summary>
/// Sends each receipt to the verification server. It is noted before it is sent and forgotten after the final answer, so
/// a program that ended in between asks again at its next start.
/// </summary>
public sealed class GooglePlayVerifier(string address, IHttpAdapter httpAdapter, ITaskSchedulerService taskSchedulerService, IPersistencyService? db)
    : IVerifier
{
    public const string SDK_VERSION = "2.5.4";
    private const string REVENUE_EVENT = "serverRevenueEvent";

    private readonly LogWriter logger = QVLogger.GetLogWriter<GooglePlayVerifier>();
    private readonly PersistablePendingPayloadList pendingPayloadList = new(db);
    private readonly string url = address.TrimEnd('/') + "/android";

    public event Action<Receipt?, bool, VerificationError?>? OnVerificationFinished;

    public string GetApiUrl() => url;

    public Receipt createReceiptFromDictionary(IReadOnlyDictionary<string, string> values) => Receipt.Create(key => values.GetValueOrDefault(key, ""));

    public static bool IsReceiptValid(Receipt receipt) => !receipt.MissingValues.Any();

    public void Verify(Receipt? receipt, string serverRevenueEvent)
    {
        if (receipt == null)
        {
            OnVerificationFinished?.Invoke(null, false, new(VerificationErrorType.InvalidReceipt, "Receipt is null"));
            return;
        }

        if (!IsReceiptValid(receipt))
        {
            OnVerificationFinished?.Invoke(receipt, false, new(
                VerificationErrorType.InvalidReceipt, "Receipt is invalid", error: "missing values: " + string.Concat(receipt.MissingValues.Select(value => value + " "))));
            return;
        }

        var payload = JsonNode.Parse(QVJson.Serialize(receipt))!.AsObject();
        payload["sdkVersion"] = SDK_VERSION;
        if (serverRevenueEvent.Length > 0)
        {
            payload[REVENUE_EVENT] = serverRevenueEvent;
        }

        var pending = new PendingPayload(payload.ToJsonString());
        pendingPayloadList.Add(pending);
        Send(receipt, pending);
    }

    public void VerifyPendingReceipts()
    {
        foreach (var payload in pendingPayloadList.TakeRecovered())
        {
            var values = JSONHelpers.Deserialize<Dictionary<string, string>>(payload.Text);
            Send(values == null ? null : createReceiptFromDictionary(values), payload);
        }
    }

    public void ForgetRevenueEvents() => pendingPayloadList.Change(static text =>
    {
        var payload = JSONHelpers.Deserialize<JsonObject>(text);
        return payload?.Remove(REVENUE_EVENT) == true ? payload.ToJsonString() : text;
    });

    private void Send(Receipt? receipt, PendingPayload payload) =>
        new VerifierRequestHelper(httpAdapter, taskSchedulerService, url, payload, error =>
        {
            pendingPayloadList.Remove(payload);
            logger.Debug($"The receipt for {receipt?.productId} is {(error == null ? "genuine" : "refused: " + error.type)}");
            OnVerificationFinished?.Invoke(receipt, error == null, error);
        }).Start();
}
