/*
 * Asks the OFAC service about the player before a purchase reaches the store, and turns the answer
 * into a store call or a failure. Purchase starts CheckRisk as a routine after adding an entry to
 * pendingPurchases. The answer or the timeout then ends in Buy or Fail, which take the first entry
 * still in its check and report the outcome to analytics.
 */
using System.Collections;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Instruments;

namespace Quorvel.Framework.Store;

/// <summary>Whether the player may buy here at all.</summary>
public sealed partial class StoreService
{
    public const float OFAC_REQUEST_TIMEOUT = 30f;
    public const string ANALYTICS_EVENT_OFAC_STATUS = "ofac_iap_status";
    public const string ANALYTICS_EVENT_DATA_KEY_TYPE = "type";

    /// <summary>Its outcome belongs to the purchase that has waited longest.</summary>
    private IEnumerator CheckRisk()
    {
        // Shared by the loop and the local function, so whichever comes first, answer or timeout,
        // settles the check and the other does nothing.
        var isAnswered = false;
        ofacIntegrationService.CheckStatusForClient(status => Answer(status), () => Answer(null));
        var since = Stage.Current.Clock.Time;
        while (!isAnswered)
        {
            if (Stage.Current.Clock.Time - since > OFAC_REQUEST_TIMEOUT)
            {
                isAnswered = true;
                Fail("did_timeout", StorePurchaseFailureReason.OFACTimeOut);
            }

            yield return null;
        }

        void Answer(string? status)
        {
            // The answer may come after the time is up.
            if (isAnswered)
            {
                return;
            }

            isAnswered = true;
            switch (status)
            {
                case OFACIntegrationServiceConsts.CLIENT_OFAC_STATE.ENABLED: Buy(); break;
                case OFACIntegrationServiceConsts.CLIENT_OFAC_STATE.BLOCKED: Fail("iap_banned", StorePurchaseFailureReason.OFACBlocked); break;
                case OFACIntegrationServiceConsts.CLIENT_OFAC_STATE.ERROR: Fail("error", StorePurchaseFailureReason.OFACError); break;
                // The failure callback passes null, and a null status from the success callback
                // lands here too.
                case null: Fail("request_failed", StorePurchaseFailureReason.OFACError); break;
                default: Fail("unknown_response", StorePurchaseFailureReason.OFACUnknown); break;
            }
        }
    }

    private void Buy()
    {
        if (pendingPurchases.Find(pending => pending.InOFACCheck) is { } purchase)
        {
            // Set before the store is called, because FindInStore matches only Purchasing entries
            // and would miss a result reported within the call.
            purchase.PurchaseState = PurchaseState.Purchasing;
            TrackRisk("iap_ok");
            storeAdapter.Purchase(purchase.ProductId);
        }
    }

    private void Fail(string type, StorePurchaseFailureReason reason)
    {
        if (pendingPurchases.Find(pending => pending.InOFACCheck) is { } purchase)
        {
            // Removed before the handlers run, so a handler that buys again does not find this
            // entry still waiting.
            pendingPurchases.Remove(purchase);
            TrackRisk(type);
            onPurchaseFailed?.Invoke(purchase.ProductId, reason);
        }
    }

    private void TrackRisk(string type) => analyticsService.TrackEvent(
        ANALYTICS_EVENT_OFAC_STATUS, new Dictionary<string, string> { [ANALYTICS_EVENT_DATA_KEY_TYPE] = type });
}
