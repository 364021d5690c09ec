using Quorvel.Framework.Services;
using Quorvel.Framework.Store.Verification;

namespace Quorvel.Framework.Store;

public enum VerificationType
{
    /// <summary>The server checks the receipt after the purchase was handed over.</summary>
    AsyncVerification = 0,
    NoVerification = 1,
}

/// <summary>Purchases for real money. Handlers are called on the main thread, in the order they were added.</summary>
public interface IStoreService : IService
{
    bool Initialized { get; }
    IReadOnlyList<StoreProduct> Products { get; }

    /// <summary>A blank product when the store has none of that id.</summary>
    StoreProduct GetProductWithID(string productId);
    StoreSubscriptionInfo GetSubscriptionInfo(string productId);
    void Initialize(IReadOnlyList<StoreProductDefinition> products);
    void Purchase(string productId, VerificationType verificationType);

    /// <summary>The goods are in the player's save. Until then the store delivers the purchase again at each start.</summary>
    void CompletePurchase(StoreProduct product);
    void RestorePurchases();

    /// <summary>Lets the game add to what is said about revenue. All are asked; what the last one answers is sent.</summary>
    void SetCustomServerRevenueEventPropertiesFieldsSetter(Func<Dictionary<string, string>, Dictionary<string, string>> setter);
    void AddInitializedHandler(Action<IReadOnlyList<StoreProduct>> handler);
    void AddInitializeFailedHandler(Action<StoreInitializationFailureReason> handler);
    void AddPurchaseCompleteHandler(Action<StoreProduct> handler);
    void AddPurchaseFailedHandler(Action<string, StorePurchaseFailureReason> handler);
    void AddVerificationCompleteHandler(Action<bool, Receipt?, VerificationError?> handler);
    void AddRestoreProcessInitializedHandler(Action<bool> handler);
    void ClearListeners();
}
