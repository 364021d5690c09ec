using Quorvel.Framework.Core;
using Quorvel.Framework.Database;

namespace Quorvel.Framework.Store;

/// <summary>How the store for play money treats the next purchases.</summary>
public enum LocalStoreMode
{
    AtOnce,

    /// <summary>After some seconds, as when a bank has to be asked.</summary>
    Late,
    Refused,

    /// <summary>Paid, but delivered only at the next start.</summary>
    Interrupted,

    /// <summary>The same purchase comes two times.</summary>
    Twice,
}

/// <summary>
/// A store for play money, to try purchases without a real one. Like a real one it remembers what was paid for until that
/// is confirmed, and delivers it again at each start.
/// </summary>
public sealed class LocalStoreAdapter(IPersistencyService db, ITaskSchedulerService scheduler) : IStoreAdapter
{
    private const string OPEN = "localStore_open";

    private IStoreListener? listener;
    private Dictionary<string, string> open = [];

    public LocalStoreMode Mode { get; set; }
    public bool Initialized => listener != null;
    public IReadOnlyList<StoreProduct> Products { get; private set; } = [];

    public void Initialize(IReadOnlyList<StoreProductDefinition> products, IStoreListener listener)
    {
        this.listener = listener;
        Products = [.. products.Select((definition, index) => new StoreProduct(definition)
        {
            Enabled = true,
            AvailableToPurchase = true,
            LocalizedTitle = definition.ProductId,
            LocalizedPrice = index + .99m,
            LocalizedPriceString = $"$ {index}.99",
            IsoCurrencyCode = "USD",
        })];
        open = JSONHelpers.Deserialize<Dictionary<string, string>>(db.GetString(OPEN, "{}")) ?? [];
        listener.OnInitialized();
        foreach (var (transaction, productId) in open.ToList())
        {
            Deliver(transaction, productId);
        }
    }

    public StoreSubscriptionInfo GetSubscriptionInfo(string productId) => new(productId);

    public void Purchase(string productId)
    {
        if (Mode == LocalStoreMode.Refused)
        {
            listener!.OnPurchaseFailed(productId, StorePurchaseFailureReason.PaymentDeclined);
            return;
        }

        var transaction = Guid.NewGuid().ToString("N");
        open[transaction] = productId;
        Save();
        switch (Mode)
        {
            case LocalStoreMode.AtOnce:
                Deliver(transaction, productId);
                break;
            case LocalStoreMode.Late:
                scheduler.ScheduleTaskRealtime(5000, () => Deliver(transaction, productId));
                break;
            case LocalStoreMode.Twice:
                Deliver(transaction, productId);
                Deliver(transaction, productId);
                break;
            case LocalStoreMode.Interrupted:
                listener!.OnPurchaseFailed(productId, StorePurchaseFailureReason.ExistingPurchasePending);
                break;
        }
    }

    public void CompletePurchase(StoreProduct product)
    {
        open.Remove(product.TransactionId);
        Save();
    }

    private void Save() => db.SetString(OPEN, QVJson.Serialize(open), flush: true);

    private void Deliver(string transaction, string productId)
    {
        var purchase = new { purchaseToken = transaction };
        var payload = new { json = QVJson.Serialize(purchase), signature = "" };
        listener!.OnPurchaseComplete(Products.First(product => product.StoreProductDefinition.ProductId == productId) with
        {
            TransactionId = transaction,
            Receipt = QVJson.Serialize(new { Store = "Local", TransactionID = transaction, Payload = QVJson.Serialize(payload) }),
        });
    }
}
