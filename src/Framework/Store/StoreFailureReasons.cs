/*
 * Names the reasons handed to the failure handlers when a store cannot start or a purchase does
 * not go through.
 */
namespace Quorvel.Framework.Store;

public enum StoreInitializationFailureReason
{
    PurchasingUnavailable = 0,
    NoProductsAvailable = 1,
    AppNotKnown = 2,
    VerifierInitializationFailed = 3,
    Unknown = 4,
}

/// <summary>The names reach the player as text.</summary>
public enum StorePurchaseFailureReason
{
    NoInternetConnection = 0,
    PurchasingUnavailable = 1,
    /// <summary>
    /// LocalStoreAdapter also reports this for a purchase that is paid but held back until the next
    /// start.
    /// </summary>
    ExistingPurchasePending = 2,
    ProductUnavailable = 3,
    SignatureInvalid = 4,
    UserCancelled = 5,
    PaymentDeclined = 6,
    DuplicateTransaction = 7,
    Unknown = 8,
    AdapterNotInitialized = 9,
    OFACTimeOut = 10,
    OFACBlocked = 11,
    OFACError = 12,
    OFACUnknown = 13,
    VerifierNotInitialized = 14,
    VerificationFailed = 15,
}
