namespace Quorvel.Framework.Store;

public enum StoreProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,
}

/// <summary>A product as the game declares it: its own id and its ids in the stores.</summary>
public readonly record struct StoreProductDefinition(
    string ProductId, StoreProductType StoreProductType, string AppleProductId, string GoogleProductId)
{
    public StoreProductDefinition(string productId, StoreProductType type = StoreProductType.Consumable) : this(productId, type, productId, productId)
    {
    }
}

/// <summary>A product as the store knows it. The price is in whole units of the currency, such as 0.99.</summary>
public readonly record struct StoreProduct(StoreProductDefinition StoreProductDefinition)
{
    public bool Enabled { get; init; }
    public bool AvailableToPurchase { get; init; }
    public string LocalizedPriceString { get; init; } = "";
    public string LocalizedTitle { get; init; } = "";
    public string LocalizedDescription { get; init; } = "";
    public string IsoCurrencyCode { get; init; } = "";
    public decimal LocalizedPrice { get; init; }
    public string TransactionId { get; init; } = "";
    public string Receipt { get; init; } = "";
    public bool HasReceipt => !string.IsNullOrEmpty(Receipt);
}
