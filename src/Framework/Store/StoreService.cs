/*
 * Keeps the list of open purchases and moves each entry on as the risk check, the store adapter
 * and the caller report in. Initialize comes first: the adapter answers through IStoreListener,
 * and only then is the verifier made and Purchase accepted. Purchase queues an entry, the store's
 * callbacks find it by product id, and CompletePurchase finds it by transaction id. Results reach
 * callers through the handler delegates, not through return values or exceptions.
 */
using Quorvel.Engine;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Services;
using Quorvel.Framework.Store.Verification;

namespace Quorvel.Framework.Store;

/// <summary>
/// Leads a purchase from the risk check through the store to the caller, who hands out the goods and then says so with
/// <see cref="CompletePurchase"/>. Only that ends it for the store. Then the receipt is verified and the revenue reported.
/// </summary>
/// <param name="storeAdapter">The system's store.</param>
/// <param name="createVerifier">Makes what checks receipts, when the store is ready. Without it nothing is sold.</param>
public sealed partial class StoreService(IStoreAdapter storeAdapter, Func<IVerifier?> createVerifier) : AbstractService, IStoreService, IStoreListener
{
    [ServiceDependency(typeof(IOFACIntegrationService))]
    private readonly IOFACIntegrationService ofacIntegrationService = null!;

    [ServiceDependency(typeof(IAnalyticsService))]
    private readonly IAnalyticsService analyticsService = null!;

    [ServiceDependency(typeof(IUserService))]
    private readonly IUserService userService = null!;

    /// <summary>Oldest first. One that the store delivers by itself joins them on its arrival.</summary>
    private readonly List<PendingPurchase> pendingPurchases = [];

    /// <summary>Transactions of this run: a store may deliver the same one again.</summary>
    private readonly HashSet<string> completed = [];

    private Action<IReadOnlyList<StoreProduct>>? onInitialized;
    private Action<StoreInitializationFailureReason>? onInitializeFailed;
    private Action<StoreProduct>? onPurchaseComplete;
    private Action<string, StorePurchaseFailureReason>? onPurchaseFailed;
    private Action<bool, Receipt?, VerificationError?>? onVerificationComplete;
    private Action<bool>? onRestoreProcessInitialized;
    private Func<Dictionary<string, string>, Dictionary<string, string>>? customServerRevenueEventFieldsSetter;
    private IVerifier? purchaseVerifier;

    /// <summary>
    /// Both halves count: the adapter can be ready while createVerifier gave null, and then
    /// Purchase refuses with VerifierNotInitialized.
    /// </summary>
    public bool Initialized => purchaseVerifier != null && storeAdapter.Initialized;
    public IReadOnlyList<StoreProduct> Products => storeAdapter.Products;

    public void Wake()
    {
    }

    public void Start()
    {
        EventDispatcher.AddEventListener(ComplianceServiceConsts.GDPR_CONSENT_CHANGE, OnConsentChange);
        EventDispatcher.AddEventListener(ComplianceServiceConsts.CCPA_CONSENT_CHANGE, OnConsentChange);
    }

    public void Destroy()
    {
        EventDispatcher.RemoveEventListener(ComplianceServiceConsts.GDPR_CONSENT_CHANGE, OnConsentChange);
        EventDispatcher.RemoveEventListener(ComplianceServiceConsts.CCPA_CONSENT_CHANGE, OnConsentChange);
        ClearListeners();
        pendingPurchases.Clear();
        // Unsubscribed before the reference is dropped, so a verifier still waiting for its server
        // cannot call back into a destroyed service.
        purchaseVerifier?.OnVerificationFinished -= OnVerificationFinished;
        purchaseVerifier = null;
    }

    public StoreProduct GetProductWithID(string productId) => storeAdapter.GetProductWithID(productId);

    public StoreSubscriptionInfo GetSubscriptionInfo(string productId) => storeAdapter.GetSubscriptionInfo(productId);

    public void Initialize(IReadOnlyList<StoreProductDefinition> products)
    {
        // Does nothing once the service is ready. After a failed start it may be called again, and
        // OnInitialized then makes a new verifier.
        if (!Initialized)
        {
            storeAdapter.Initialize(products, this);
        }
    }

    /// <summary>
    /// The order of the checks matters: the product is looked up only when the adapter and the
    /// verifier are both ready. Being offline gives the same reason as a product that is not for
    /// sale.
    /// </summary>
    public void Purchase(string productId, VerificationType verificationType)
    {
        if (!Device.Current.IsOnline)
        {
            onPurchaseFailed?.Invoke(productId, StorePurchaseFailureReason.ProductUnavailable);
        }
        else if (!Initialized)
        {
            // Initialized is false here, so a ready adapter leaves a missing verifier as the only
            // cause.
            onPurchaseFailed?.Invoke(productId, storeAdapter.Initialized
                ? StorePurchaseFailureReason.VerifierNotInitialized
                : StorePurchaseFailureReason.AdapterNotInitialized);
        }
        else if (!GetProductWithID(productId).AvailableToPurchase)
        {
            onPurchaseFailed?.Invoke(productId, StorePurchaseFailureReason.ProductUnavailable);
        }
        else
        {
            // Queued before the check starts, because CheckRisk is not told which purchase it
            // serves: Buy and Fail search this list from the front.
            pendingPurchases.Add(new PendingPurchase(GetProductWithID(productId), verificationType));
            SceneAttachment.AttachRoutine(CheckRisk());
        }
    }

    public void CompletePurchase(StoreProduct product)
    {
        // The store is told on each call, even for a transaction already in completed, so that a
        // repeated delivery is closed as well. What follows the check of completed runs once per
        // transaction id.
        storeAdapter.CompletePurchase(product);
        // Two purchases of one product can wait at the same time, so the transaction id decides.
        // Without a match the result is null, and Remove then changes nothing.
        var purchase = pendingPurchases.Find(pending =>
            pending.PurchaseState == PurchaseState.Verifying && pending.StoreProduct.TransactionId == product.TransactionId);
        pendingPurchases.Remove(purchase!);
        // Add returns false for an id that is already in the set, which keeps a repeated delivery
        // from being verified or reported as revenue twice.
        if (!completed.Add(product.TransactionId))
        {
            return;
        }

        // With no matching entry the left side is null and the comparison false, so an unknown
        // purchase goes to verification.
        if (purchase?.VerificationType == VerificationType.NoVerification)
        {
            EngineLog.Warning("Adjust revenue event is being sent with this unverified purchase, make sure this is the type of verification you want to use.");
            TrackRevenue(product, StoreReceipt.GetReceiptDictionary(product));
        }
        else
        {
            VerifyPurchase(product);
        }
    }

    /// <summary>No store here gives back what was bought; it delivers by itself what is still open.</summary>
    public void RestorePurchases() => onRestoreProcessInitialized?.Invoke(false);

    public void SetCustomServerRevenueEventPropertiesFieldsSetter(Func<Dictionary<string, string>, Dictionary<string, string>> setter) =>
        customServerRevenueEventFieldsSetter += setter;

    public void AddInitializedHandler(Action<IReadOnlyList<StoreProduct>> handler) => onInitialized += handler;
    public void AddInitializeFailedHandler(Action<StoreInitializationFailureReason> handler) => onInitializeFailed += handler;
    public void AddPurchaseCompleteHandler(Action<StoreProduct> handler) => onPurchaseComplete += handler;
    public void AddPurchaseFailedHandler(Action<string, StorePurchaseFailureReason> handler) => onPurchaseFailed += handler;
    public void AddVerificationCompleteHandler(Action<bool, Receipt?, VerificationError?> handler) => onVerificationComplete += handler;
    public void AddRestoreProcessInitializedHandler(Action<bool> handler) => onRestoreProcessInitialized += handler;

    public void ClearListeners()
    {
        onInitialized = null;
        onInitializeFailed = null;
        onPurchaseComplete = null;
        onPurchaseFailed = null;
        onVerificationComplete = null;
        onRestoreProcessInitialized = null;
    }

    void IStoreListener.OnInitialized()
    {
        // Starts from an empty list, so entries from before this start are not matched with new
        // results from the store.
        pendingPurchases.Clear();
        purchaseVerifier = createVerifier();
        if (purchaseVerifier == null)
        {
            onInitializeFailed?.Invoke(StoreInitializationFailureReason.VerifierInitializationFailed);
            return;
        }

        // Subscribed before the pending receipts are sent, so that a result which comes back at
        // once is not missed. The handlers of onInitialized run last, when the verifier is already
        // in place.
        purchaseVerifier.OnVerificationFinished += OnVerificationFinished;
        purchaseVerifier.VerifyPendingReceipts();
        onInitialized?.Invoke(Products);
    }

    void IStoreListener.OnInitializeFailed(StoreInitializationFailureReason reason) => onInitializeFailed?.Invoke(reason);

    void IStoreListener.OnPurchaseComplete(StoreProduct product)
    {
        // The store names only the product, so the oldest Purchasing entry for it is taken. A
        // delivery nobody asked for in this run has none and gets an entry with AsyncVerification.
        var purchase = FindInStore(product.StoreProductDefinition.ProductId);
        if (purchase == null)
        {
            pendingPurchases.Add(purchase = new PendingPurchase(product, VerificationType.AsyncVerification));
        }

        (purchase.StoreProduct, purchase.PurchaseState) = (product, PurchaseState.Verifying);
        // A handler may call CompletePurchase from inside this call. That works because the entry
        // already has the Verifying state and the product with its transaction id.
        onPurchaseComplete?.Invoke(product);
    }

    void IStoreListener.OnPurchaseFailed(string productId, StorePurchaseFailureReason reason)
    {
        // With no entry in the store Remove gets null and does nothing; the handlers are told all
        // the same.
        pendingPurchases.Remove(FindInStore(productId)!);
        onPurchaseFailed?.Invoke(productId, reason);
    }

    /// <summary>
    /// Passes over entries still in the risk check or already Verifying, so the store's answer
    /// reaches only a purchase that was handed to it.
    /// </summary>
    private PendingPurchase? FindInStore(string productId) =>
        pendingPurchases.Find(pending => pending.PurchaseState == PurchaseState.Purchasing && pending.ProductId == productId);
}
