/*
 * Sends a delivered purchase to the verifier and reports its revenue once the receipt is
 * confirmed. VerifyPurchase remembers the product under its receipt token and passes on the
 * receipt together with a prepared revenue event. OnVerificationFinished takes the product out
 * again by that token, tracks the revenue if the receipt held, and then tells the handlers. Both
 * ways build their fields in GetServerRevenueEvent, so the game's own additions reach both.
 */
using System.Globalization;
using System.Text;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Store.Verification;

namespace Quorvel.Framework.Store;

/// <summary>What happens to a receipt, and who hears of the revenue.</summary>
public sealed partial class StoreService
{
    public const string SERVER_REVENUE_EVENT_PRODUCT_ID = "productId";
    public const string SERVER_REVENUE_EVENT_PRODUCT_STORE_ID = "productStoreId";
    public const string SERVER_REVENUE_EVENT_PRODUCT_TYPE = "productType";
    public const string SERVER_REVENUE_EVENT_LOCALIZED_PRICE_STRING = "localizedPriceString";
    public const string SERVER_REVENUE_EVENT_LOCALIZED_TITLE = "localizedTitle";
    public const string SERVER_REVENUE_EVENT_LOCALIZED_DESCRIPTION = "localizedDescription";
    public const string SERVER_REVENUE_EVENT_ISO_CURRENCY_CODE = "isoCurrencyCode";
    public const string SERVER_REVENUE_EVENT_LOCALIZED_PRICE = "localizedPrice";
    public const string SERVER_REVENUE_EVENT_TRANSACTION_ID = "transactionID";

    /// <summary>What was delivered, by the token of its receipt, until that is verified.</summary>
    private readonly Dictionary<string, StoreProduct> verifying = [];

    /// <summary>
    /// Price in hundredths: 4.99 becomes 499. Halves go to the even number, so 0.125 gives 12; a
    /// result beyond the range of int throws.
    /// </summary>
    private static int Amount(StoreProduct product) => decimal.ToInt32(decimal.Round(product.LocalizedPrice * 100));

    private void OnConsentChange(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        // Any value in the payload equal to the number of DENY counts, whatever its key. The match
        // is on a boxed int, so a value boxed as ConsentStatus itself would not be found. Without
        // a payload nothing happens.
        if (payload?.Values.Contains((int)ConsentStatus.DENY) == true)
        {
            purchaseVerifier?.ForgetRevenueEvents();
        }
    }

    private void VerifyPurchase(StoreProduct product)
    {
        var receipt = StoreReceipt.GetReceiptDictionary(product);
        var token = receipt.GetValueOrDefault(VerifierConsts.RECEIPT_KEY_RECEIPT, "");
        // Stored before Verify is called, so the product can be found even if the answer comes
        // during that call. A second delivery with the same token replaces the entry.
        verifying[token] = product;
        // Built before the app, user and version entries are added below, so the event carries
        // only the receipt, the signature and the product's fields.
        var revenue = analyticsService.CreateServerRevenueEvent(KelmAnalyticsAdapter.ID, Amount(product), GetServerRevenueEvent(product, receipt));
        var appId = Context.GetInstance().GetData(AnalyticsServiceConsts.Context.NAME, AnalyticsServiceConsts.Context.APPLICATION_ID);
        receipt[VerifierConsts.RECEIPT_KEY_APPID] = appId?.ToString() ?? "";
        receipt[VerifierConsts.RECEIPT_KEY_BUNDLEID] = AppSettings.bundleIdentifier;
        receipt[VerifierConsts.RECEIPT_KEY_APPVERSION] = AppSettings.version;
        receipt[VerifierConsts.RECEIPT_KEY_USERID] = userService.GetUserID();
        receipt[VerifierConsts.RECEIPT_KEY_PRODUCTID] = product.StoreProductDefinition.GoogleProductId;
        // The event travels as JSON in UTF-8, encoded as Base64, beside the receipt it belongs to.
        purchaseVerifier!.Verify(
            purchaseVerifier.createReceiptFromDictionary(receipt), Convert.ToBase64String(Encoding.UTF8.GetBytes(QVJson.Serialize(revenue))));
    }

    private void OnVerificationFinished(Receipt? receipt, bool isVerified, VerificationError? error)
    {
        // Without a receipt there is no token to look up: entries in verifying stay, and only the
        // handlers are told.
        if (receipt != null)
        {
            // Of a receipt from an earlier run only the token is known.
            var isKnown = verifying.Remove(receipt.receipt, out var product);
            // A rejected receipt has lost its entry by now as well, but brings no revenue.
            if (isVerified)
            {
                // For an unknown token the adapter is asked by the receipt's product id. If its
                // default lookup finds nothing, it gives a blank product, whose amount is 0.
                TrackRevenue(isKnown ? product : storeAdapter.GetProduct(receipt.productId), new()
                {
                    [VerifierConsts.RECEIPT_KEY_RECEIPT] = receipt.receipt,
                    [VerifierConsts.RECEIPT_KEY_SIGNATURE] = receipt.signature,
                });
            }
        }

        onVerificationComplete?.Invoke(isVerified, receipt, error);
    }

    private void TrackRevenue(StoreProduct product, Dictionary<string, string> receipt) =>
        analyticsService.TrackRevenue(Amount(product), GetServerRevenueEvent(product, receipt));

    private Dictionary<string, string> GetServerRevenueEvent(StoreProduct product, Dictionary<string, string> receipt)
    {
        // Works on a copy, because VerifyPurchase goes on adding entries to its own receipt map
        // afterwards.
        var fields = new Dictionary<string, string>(receipt);
        var definition = product.StoreProductDefinition;
        fields[SERVER_REVENUE_EVENT_PRODUCT_ID] = definition.ProductId;
        fields[SERVER_REVENUE_EVENT_PRODUCT_STORE_ID] = definition.GoogleProductId;
        fields[SERVER_REVENUE_EVENT_PRODUCT_TYPE] = definition.StoreProductType.ToString();
        fields[SERVER_REVENUE_EVENT_LOCALIZED_PRICE_STRING] = product.LocalizedPriceString;
        fields[SERVER_REVENUE_EVENT_LOCALIZED_TITLE] = product.LocalizedTitle;
        fields[SERVER_REVENUE_EVENT_LOCALIZED_DESCRIPTION] = product.LocalizedDescription;
        fields[SERVER_REVENUE_EVENT_ISO_CURRENCY_CODE] = product.IsoCurrencyCode;
        // The invariant culture keeps the point: 4.99 is sent as "4.99" on a system that would
        // write "4,99".
        fields[SERVER_REVENUE_EVENT_LOCALIZED_PRICE] = product.LocalizedPrice.ToString(CultureInfo.InvariantCulture);
        fields[SERVER_REVENUE_EVENT_TRANSACTION_ID] = product.TransactionId;
        // Every setter gets this same dictionary, so what one changes in place is seen by the
        // next. With no setter, or a null answer from the last, the fields go out as they stand.
        return customServerRevenueEventFieldsSetter?.Invoke(fields) ?? fields;
    }
}
