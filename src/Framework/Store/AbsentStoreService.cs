/*
 * Answers the calls of a store service without any store behind it. Initialize, Purchase and
 * RestorePurchases report failure to their handlers at once, inside the call, so handlers must be
 * added beforehand. Handlers for events that cannot happen here, such as a completed purchase, are
 * dropped, not kept.
 */
using Quorvel.Framework.Services;
using Quorvel.Framework.Store.Verification;

namespace Quorvel.Framework.Store;

/// <summary>Stands in on systems without a store: nothing is for sale, and every purchase fails with a reason the player can read.</summary>
public sealed class AbsentStoreService : AbsentService, IStoreService
{
    /// <summary>
    /// The three delegates stay null until a handler is added, hence the ?. at each call; += keeps
    /// the handlers in the order they were added.
    /// </summary>
    private Action<StoreInitializationFailureReason>? onInitializeFailed;
    private Action<string, StorePurchaseFailureReason>? onPurchaseFailed;
    private Action<bool>? onRestoreProcessInitialized;

    public bool Initialized => false;
    public IReadOnlyList<StoreProduct> Products => [];

    /// <summary>
    /// Carries the requested id, but Enabled and AvailableToPurchase stay false and the price stays
    /// 0.
    /// </summary>
    public StoreProduct GetProductWithID(string productId) => new(new StoreProductDefinition(productId));

    public StoreSubscriptionInfo GetSubscriptionInfo(string productId) => new(productId);

    /// <summary>
    /// The product list is ignored, and a handler added after this call does not hear of the
    /// failure.
    /// </summary>
    public void Initialize(IReadOnlyList<StoreProductDefinition> products) =>
        onInitializeFailed?.Invoke(StoreInitializationFailureReason.PurchasingUnavailable);

    public void Purchase(string productId, VerificationType verificationType) =>
        onPurchaseFailed?.Invoke(productId, StorePurchaseFailureReason.PurchasingUnavailable);

    /// <summary>
    /// No purchase is ever delivered here, so there is none to confirm.
    /// </summary>
    public void CompletePurchase(StoreProduct product)
    {
    }

    public void RestorePurchases() => onRestoreProcessInitialized?.Invoke(false);

    public void SetCustomServerRevenueEventPropertiesFieldsSetter(Func<Dictionary<string, string>, Dictionary<string, string>> setter)
    {
    }

    public void AddInitializedHandler(Action<IReadOnlyList<StoreProduct>> handler)
    {
    }

    public void AddInitializeFailedHandler(Action<StoreInitializationFailureReason> handler) => onInitializeFailed += handler;

    public void AddPurchaseCompleteHandler(Action<StoreProduct> handler)
    {
    }

    public void AddVerificationCompleteHandler(Action<bool, Receipt?, VerificationError?> handler)
    {
    }

    public void AddPurchaseFailedHandler(Action<string, StorePurchaseFailureReason> handler) => onPurchaseFailed += handler;

    public void AddRestoreProcessInitializedHandler(Action<bool> handler) => onRestoreProcessInitialized += handler;

    /// <summary>
    /// Drops the handlers of all callers, not just those of one.
    /// </summary>
    public void ClearListeners()
    {
        onInitializeFailed = null;
        onPurchaseFailed = null;
        onRestoreProcessInitialized = null;
    }
}
