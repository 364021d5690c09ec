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
public sealed class GooglePlayVerifier(string address, IHttpAdapter httpAdapter, ITaskSchedulerService taskSchedulerService, IPersistencyService db)
    : IVerifier
{
    public const string SDK_VERSION = "2.5.4";

    private readonly LogWriter logger = QVLogger.GetLogWriter<GooglePlayVerifier>();
    private readonly PersistablePendingPayloadList pendingPayloadList = new(db);
    private readonly string url = address.TrimEnd('/') + "/android";

    public event Action<Receipt?, bool, VerificationError?>? OnVerificationFinished;

    public void Verify(Receipt? receipt, string serverRevenueEvent)
    {
        if (receipt == null)
        {
            OnVerificationFinished?.Invoke(null, false, new(VerificationErrorType.InvalidReceipt, "Receipt is null"));
            return;
        }

        if (receipt.MissingValues.Any())
        {
            OnVerificationFinished?.Invoke(receipt, false, new(
                VerificationErrorType.InvalidReceipt, "Receipt is invalid", error: "missing values: " + string.Join(' ', receipt.MissingValues)));
            return;
        }

        var payload = JsonNode.Parse(QVJson.Serialize(receipt))!.AsObject();
        payload["sdkVersion"] = SDK_VERSION;
        if (serverRevenueEvent.Length > 0)
        {
            payload["serverRevenueEvent"] = serverRevenueEvent;
        }

        var text = payload.ToJsonString();
        pendingPayloadList.Add(text);
        Send(receipt, text);
    }

    public void VerifyPendingReceipts()
    {
        foreach (var payload in pendingPayloadList.TakeRecovered())
        {
            Send(JSONHelpers.Deserialize<Receipt>(payload), payload);
        }
    }

    private void Send(Receipt? receipt, string payload) =>
        new VerifierRequestHelper(httpAdapter, taskSchedulerService, url, payload, error =>
        {
            pendingPayloadList.Remove(payload);
            logger.Debug($"The receipt for {receipt?.productId} is {(error == null ? "genuine" : "refused: " + error.type)}");
            OnVerificationFinished?.Invoke(receipt, error == null, error);
        }).Start();
}
