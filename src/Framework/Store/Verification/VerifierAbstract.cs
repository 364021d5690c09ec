/*
 * Turns a receipt into the text that is posted and keeps that text in pendingPayloadList until
 * VerifierRequestHelper calls back with the final answer. New receipts enter through Verify and
 * those of earlier runs through VerifyPendingReceipts; both go on to VerifyPayload. Subscribe to
 * OnVerificationFinished before calling either, since Verify can raise it before it returns.
 */
using System.Text.Json.Nodes;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Store.Verification;

/// <summary>
/// Sends each receipt to the verification server. It is noted before it is sent and forgotten after the final answer, so
/// a program that ended in between asks again at its next start.
/// </summary>
public abstract class VerifierAbstract(IHttpAdapter httpAdapter, ITaskSchedulerService taskSchedulerService, IPersistencyService? db) : IVerifier
{
    private readonly LogWriter logger = QVLogger.GetLogWriter<VerifierAbstract>();
    private readonly PersistablePendingPayloadList pendingPayloadList = new(db);

    public event VerificationHandler? OnVerificationFinished;

    public abstract string? GetApiUrl();

    public abstract Receipt createReceiptFromDictionary(IReadOnlyDictionary<string, string> values);

    /// <summary>
    /// MissingValues does not look at the signature, so a receipt without one passes.
    /// </summary>
    public virtual bool IsReceiptValid(Receipt receipt) => !receipt.MissingValues.Any();

    public void Verify(Receipt? receipt, string serverRevenueEvent)
    {
        if (receipt == null)
        {
            OnVerificationFinished?.Invoke(null, false, new(VerificationErrorType.InvalidReceipt, "Receipt is null"));
            return;
        }

        if (!IsReceiptValid(receipt))
        {
            var missing = string.Concat(receipt.MissingValues.Select(value => value + " "));
            OnVerificationFinished?.Invoke(receipt, false, new(VerificationErrorType.InvalidReceipt, "Receipt is invalid", error: "missing values: " + missing));
            return;
        }

        var payload = JsonNode.Parse(QVJson.Serialize(receipt))!.AsObject();
        payload[VerifierConsts.SERVER_KEY_SDKVERSION] = VerifierConsts.SDK_VERSION;
        // An empty event leaves the key out altogether.
        if (serverRevenueEvent.Length > 0)
        {
            payload[VerifierConsts.SERVER_KEY_REVENUE_EVENT] = serverRevenueEvent;
        }

        // The list and the request share this one object, so ForgetRevenueEvents also changes what
        // a waiting retry will send.
        var pending = new PendingPayload(payload.ToJsonString());
        pendingPayloadList.Add(pending);
        VerifyPayload(receipt, pending);
    }

    public void VerifyPendingReceipts()
    {
        // The player may have refused in a run without a store, where nobody told the receipts.
        if (db != null && new ComplianceDecisions(db).HasRefused)
        {
            ForgetRevenueEvents();
        }

        foreach (var payload in pendingPayloadList.TakeRecovered())
        {
            // The saved text holds no signature, as Receipt leaves it out of its JSON, so the
            // values have none either. If they come back null, the text is still sent and only the
            // receipt in the event is null.
            var values = JSONHelpers.Deserialize<Dictionary<string, string>>(payload.Text);
            VerifyPayload(values == null ? null : createReceiptFromDictionary(values), payload);
        }
    }

    public void ForgetRevenueEvents() => pendingPayloadList.Change(static text =>
    {
        var payload = JSONHelpers.Deserialize<JsonObject>(text);
        // Remove is true only if the key was there; otherwise the text is kept exactly as it was.
        return payload?.Remove(VerifierConsts.SERVER_KEY_REVENUE_EVENT) == true ? payload.ToJsonString() : text;
    });

    private void VerifyPayload(Receipt? receipt, PendingPayload payload) =>
        new VerifierRequestHelper(httpAdapter, taskSchedulerService, GetApiUrl() ?? "", payload, error =>
        {
            // Forgotten before the event is raised, so a handler that throws does not cause the
            // receipt to be sent again at the next start.
            pendingPayloadList.Remove(payload);
            logger.Debug($"The receipt for {receipt?.productId} is {(error == null ? "genuine" : "refused: " + error.type)}");
            OnVerificationFinished?.Invoke(receipt, error == null, error);
        }).Start();
}
