/*
 * Keeps the purchase record in the player's metrics: how often and when each product was bought,
 * and which store transactions were already handled. ShopManager asks HasTransaction before it
 * hands goods out and calls AddTransaction when it does.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>Counts what was bought for money.</summary>
public static class MetricExtensions
{
    /// <summary>No store keeps more purchases open than this.</summary>
    private const int KeptTransactions = 100;

    public static void AddPurchasedItem(this PlayerEntity playerEntity, string id)
    {
        // Taken by ref, so that a list created here lands in the component and not in a local
        // copy.
        ref var metrics = ref playerEntity.metrics.data;
        metrics.purchasedIaps ??= [];
        var item = metrics.purchasedIaps.TryGetValue(id, out var known)
            ? known
            : new MetricsComponent.IAPData { gameId = id, bundleId = ConfigManager.GetConfigEntity(id)?.iAPConfig.bundleId ?? "", dates = [] };
        item.amount++;
        item.dates.Add(TimeUtils.GetCurrentDate());
        metrics.purchasedIaps[id] = item;
    }

    public static int GetPurchaseAmount(this PlayerEntity playerEntity, string id) =>
        playerEntity.metrics.data.purchasedIaps?.GetValueOrDefault(id).amount ?? 0;

    /// <summary>
    /// An empty id never counts as known, so purchases without one are not taken for repeats of
    /// each other.
    /// </summary>
    public static bool HasTransaction(this PlayerEntity playerEntity, string id) =>
        id.Length > 0 && playerEntity.metrics.data.transactions?.Contains(id) == true;

    public static void AddTransaction(this PlayerEntity playerEntity, string id)
    {
        var transactions = playerEntity.metrics.data.transactions ??= [];
        transactions.Add(id);
        // The oldest goes first: adding the 101st drops the one at index 0.
        if (transactions.Count > KeptTransactions)
        {
            transactions.RemoveAt(0);
        }
    }
}
