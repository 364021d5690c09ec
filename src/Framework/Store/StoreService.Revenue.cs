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
    /// <summary>What was delivered, by the token of its receipt, until that is verified.</summary>
    private readonly Dictionary<string, StoreProduct> verifying = [];

    private static int Amount(StoreProduct product) => decimal.ToInt32(decimal.Round(product.LocalizedPrice * 100));

    private void OnConsentChange(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        if (payload?.Values.Contains((int)ConsentStatus.DENY) == true)
        {
            purchaseVerifier?.ForgetRevenueEvents();
        }
    }

    private void Verify(StoreProduct product)
    {
        var receipt = StoreReceipt.GetReceiptDictionary(product);
        var token = receipt.GetValueOrDefault("receipt", "");
        verifying[token] = product;
        var revenue = analyticsService.CreateServerRevenueEvent(KelmAnalyticsAdapter.ID, Amount(product), GetServerRevenueEvent(product, receipt));
        receipt["appId"] = Context.GetInstance().GetData(AnalyticsServiceConsts.Context.NAME, AnalyticsServiceConsts.Context.APPLICATION_ID)?.ToString() ?? "";
        receipt["bundleId"] = AppSettings.bundleIdentifier;
        receipt["appVersion"] = AppSettings.version;
        receipt["userId"] = userService.GetUserID();
        receipt["productId"] = product.StoreProductDefinition.GoogleProductId;
        purchaseVerifier!.Verify(
            purchaseVerifier.createReceiptFromDictionary(receipt), Convert.ToBase64String(Encoding.UTF8.GetBytes(QVJson.Serialize(revenue))));
    }

    private void OnVerificationFinished(Receipt? receipt, bool isVerified, VerificationError? error)
    {
        if (receipt != null)
        {
            // Of a receipt from an earlier run only the token is known.
            var isKnown = verifying.Remove(receipt.receipt, out var product);
            if (isVerified)
            {
                TrackRevenue(
                    isKnown ? product : Find(receipt.productId),
                    isKnown ? StoreReceipt.GetReceiptDictionary(product) : new() { ["receipt"] = receipt.receipt, ["signature"] = receipt.signature });
            }
        }

        onVerificationComplete?.Invoke(isVerified, receipt, error);
    }

    private StoreProduct Find(string storeId) => Products.FirstOrDefault(
        product => product.StoreProductDefinition.GoogleProductId == storeId, new(new StoreProductDefinition(storeId)));

    private void TrackRevenue(StoreProduct product, Dictionary<string, string> receipt) =>
        analyticsService.TrackRevenue(Amount(product), GetServerRevenueEvent(product, receipt));

    private Dictionary<string, string> GetServerRevenueEvent(StoreProduct product, Dictionary<string, string> receipt)
    {
        var fields = new Dictionary<string, string>(receipt);
        var definition = product.StoreProductDefinition;
        fields["productId"] = definition.ProductId;
        fields["productStoreId"] = definition.GoogleProductId;
        fields["productType"] = definition.StoreProductType.ToString();
        fields["localizedPriceString"] = product.LocalizedPriceString;
        fields["localizedTitle"] = product.LocalizedTitle;
        fields["localizedDescription"] = product.LocalizedDescription;
        fields["isoCurrencyCode"] = product.IsoCurrencyCode;
        fields["localizedPrice"] = product.LocalizedPrice.ToString(CultureInfo.InvariantCulture);
        fields["transactionID"] = product.TransactionId;
        return customServerRevenueEventFieldsSetter?.Invoke(fields) ?? fields;
    }
}
