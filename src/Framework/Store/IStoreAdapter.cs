namespace Quorvel.Framework.Store;

/// <summary>
/// A store of the system: it shows products, takes the money and keeps each purchase open until it is confirmed. An open
/// one is delivered again at every start. Everything happens on the main thread.
/// </summary>
public interface IStoreAdapter
{
    bool Initialized { get; }
    IReadOnlyList<StoreProduct> Products { get; }

    /// <summary>Found by the game's id, else by the store's; a blank product when there is none.</summary>
    StoreProduct GetProduct(string id) =>
        Products.FirstOrDefault(product => product.StoreProductDefinition.ProductId == id, GetProductWithStoreSpecificID(id));

    StoreProduct GetProductWithID(string productId) =>
        Products.FirstOrDefault(product => product.StoreProductDefinition.ProductId == productId, new(new StoreProductDefinition(productId)));

    StoreProduct GetProductWithStoreSpecificID(string storeId) =>
        Products.FirstOrDefault(product => product.StoreProductDefinition.GoogleProductId == storeId, new(new StoreProductDefinition(storeId)));

    void Initialize(IReadOnlyList<StoreProductDefinition> products, IStoreListener listener);
    StoreSubscriptionInfo GetSubscriptionInfo(string productId);
    void Purchase(string productId);

    /// <summary>The goods are safe: the store forgets the purchase.</summary>
    void CompletePurchase(StoreProduct product);
}

public interface IStoreListener
{
    void OnInitialized();
    void OnInitializeFailed(StoreInitializationFailureReason reason);

    /// <summary>The product carries transaction and receipt.</summary>
    void OnPurchaseComplete(StoreProduct product);
    void OnPurchaseFailed(string productId, StorePurchaseFailureReason reason);
}
