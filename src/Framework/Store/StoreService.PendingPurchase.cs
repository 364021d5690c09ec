namespace Quorvel.Framework.Store;

public sealed partial class StoreService
{
    public enum PurchaseState
    {
        /// <summary>It is not known yet whether the player may buy.</summary>
        OFACCheck = 0,
        Purchasing = 1,

        /// <summary>Delivered; the goods are handed out before the receipt is verified.</summary>
        Verifying = 2,
    }

    /// <summary>A purchase on its way.</summary>
    private sealed class PendingPurchase(StoreProduct product, VerificationType verificationType)
    {
        /// <summary>With transaction and receipt once it is delivered.</summary>
        public StoreProduct StoreProduct { get; set; } = product;
        public VerificationType VerificationType { get; } = verificationType;
        public PurchaseState PurchaseState { get; set; }
        public string ProductId => StoreProduct.StoreProductDefinition.ProductId;
        public bool InOFACCheck => PurchaseState == PurchaseState.OFACCheck;
    }
}
