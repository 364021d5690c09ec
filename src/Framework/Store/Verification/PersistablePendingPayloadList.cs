using Quorvel.Framework.Core;
using Quorvel.Framework.Database;

namespace Quorvel.Framework.Store.Verification;

/// <summary>What the server gets for one receipt, at every try.</summary>
internal sealed class PendingPayload(string text)
{
    public string Text { get; set; } = text;
}

/// <summary>Receipts without a final answer yet, on disk from the moment they are added.</summary>
internal sealed class PersistablePendingPayloadList
{
    private const string PERSISTENCY_PENDING_RECEIPTS = "razu/inappverification/pending_receipts";

    private readonly IPersistencyService db;
    private readonly List<PendingPayload> pending;
    private List<PendingPayload> recovered;

    public PersistablePendingPayloadList(IPersistencyService db)
    {
        this.db = db;
        var stored = db.GetString(PERSISTENCY_PENDING_RECEIPTS, "");
        pending = [.. (stored.Length > 0 ? JSONHelpers.Deserialize<List<string>>(stored) ?? [] : []).Select(text => new PendingPayload(text))];
        recovered = [.. pending];
    }

    /// <summary>What was there at the start, once.</summary>
    public List<PendingPayload> TakeRecovered()
    {
        var taken = recovered;
        recovered = [];
        return taken;
    }

    public void Add(PendingPayload payload)
    {
        pending.Add(payload);
        Save();
    }

    public void Remove(PendingPayload payload)
    {
        pending.Remove(payload);
        Save();
    }

    public void Change(Func<string, string> change)
    {
        pending.ForEach(payload => payload.Text = change(payload.Text));
        Save();
    }

    private void Save() => db.SetString(PERSISTENCY_PENDING_RECEIPTS, QVJson.Serialize(pending.Select(payload => payload.Text)), flush: true);
}
