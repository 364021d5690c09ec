using Quorvel.Framework.Core;
using Quorvel.Framework.Database;

namespace Quorvel.Framework.Store.Verification;

/// <summary>Receipts without a final answer yet, on disk from the moment they are added.</summary>
internal sealed class PersistablePendingPayloadList
{
    private const string PERSISTENCY_PENDING_RECEIPTS = "razu/inappverification/pending_receipts";

    private readonly IPersistencyService db;
    private readonly List<string> pending;
    private List<string> recovered;

    public PersistablePendingPayloadList(IPersistencyService db)
    {
        this.db = db;
        var stored = db.GetString(PERSISTENCY_PENDING_RECEIPTS, "");
        pending = stored.Length > 0 ? JSONHelpers.Deserialize<List<string>>(stored) ?? [] : [];
        recovered = [.. pending];
    }

    /// <summary>What was there at the start, once.</summary>
    public List<string> TakeRecovered()
    {
        var taken = recovered;
        recovered = [];
        return taken;
    }

    public void Add(string payload)
    {
        pending.Add(payload);
        Save();
    }

    public void Remove(string payload)
    {
        pending.Remove(payload);
        Save();
    }

    private void Save() => db.SetString(PERSISTENCY_PENDING_RECEIPTS, QVJson.Serialize(pending), flush: true);
}
