using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Store.Verification;

/// <summary>What the server gets for one receipt, at every try.</summary>
internal sealed class PendingPayload(string text)
{
    public string Text { get; set; } = text;
}

/// <summary>Receipts without a final answer yet, on disk from the moment they are added.</summary>
internal sealed class PersistablePendingPayloadList
{
    private readonly LogWriter logger = QVLogger.GetLogWriter<PersistablePendingPayloadList>();
    private readonly IPersistencyService? db;

    public PersistablePendingPayloadList(IPersistencyService? db)
    {
        this.db = db;
        if (IsDisabled)
        {
            logger.Critical("DB not available, pending payloads will not be persisted");
        }

        var stored = db?.GetString(VerifierConsts.PERSISTENCY_PENDING_RECEIPTS, "") ?? "";
        PendingPayloads = [.. (stored.Length > 0 ? JSONHelpers.Deserialize<List<string>>(stored) ?? [] : []).Select(text => new PendingPayload(text))];
        RecoveredPendingPayloads = [.. PendingPayloads];
        logger.Debug("pending payloads from previous sessions: " + PendingPayloads.Count);
    }

    /// <summary>The receipts live only as long as the program.</summary>
    public bool IsDisabled => db == null;

    private List<PendingPayload> PendingPayloads { get; }
    private List<PendingPayload> RecoveredPendingPayloads { get; set; }

    /// <summary>What was there at the start, once.</summary>
    public List<PendingPayload> TakeRecovered()
    {
        var taken = RecoveredPendingPayloads;
        RecoveredPendingPayloads = [];
        return taken;
    }

    public void Add(PendingPayload payload)
    {
        // A receipt opens doors, so its length must do.
        logger.Debug($"adding new payload: {payload.Text.Length} letters");
        PendingPayloads.Add(payload);
        Save();
    }

    public void Remove(PendingPayload payload)
    {
        logger.Debug($"removing payload: {payload.Text.Length} letters");
        PendingPayloads.Remove(payload);
        Save();
    }

    public void Change(Func<string, string> change)
    {
        PendingPayloads.ForEach(payload => payload.Text = change(payload.Text));
        Save();
    }

    private void Save() => db?.SetString(
        VerifierConsts.PERSISTENCY_PENDING_RECEIPTS, QVJson.Serialize(PendingPayloads.Select(payload => payload.Text)), flush: true);
}
