/*
 * Lets the player turn the sale of his data off or on again and passes the answer on. CreateCCPA
 * builds two linked pages, and confirming the second calls OnCCPAResult, which stores the answer,
 * switches analytics, dispatches the change and then starts SyncCCPA. The synced flags in
 * decisions stay false until the server has confirmed, so an answer that failed to arrive remains
 * recognisable.
 */
using Quorvel.Engine.Ui;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Compliance;

/// <summary>Whether data about the player may be sold.</summary>
public sealed partial class ComplianceService
{
    /// <summary>The question, and on the way to the answer a page with what follows from it.</summary>
    private ComplianceDialog CreateCCPA()
    {
        // Read once for both pages, so text and result agree: if denied, confirming yields ACCEPT,
        // otherwise DENY.
        var isDenied = IsCCPADenied();
        // Back builds the question anew only when pressed; built at once, the two pages would
        // create each other without end.
        var confirmation = new ComplianceDialog(
            DialogType.CCPAConsentConfirmation,
            Text(isDenied ? Phrase.CCPA_EnableLimitedDataSharingConfirmation_Title : Phrase.CCPA_DontSellMyPersonalInformationConfirmation_Title),
            Text(isDenied ? Phrase.CCPA_EnableLimitedDataSharingConfirmation_Body : Phrase.CCPA_DontSellMyPersonalInformationConfirmation_Body))
        {
            Buttons =
            [
                new(Text(Phrase.CCPA_Confirm), Theme.Green, () => OnCCPAResult(isDenied ? ConsentStatus.ACCEPT : ConsentStatus.DENY)),
                new(Text(Phrase.CCPA_Back), Theme.Blue, () => Dialogs.ShowDialog(CreateCCPA())),
            ],
        };

        var body = Text(isDenied ? Phrase.CCPA_EnableLimitedDataSharing_Body : Phrase.CCPA_DontSellMyPersonalInformation_Body, ComplianceServiceConsts.COMPANY_NAME);
        return new ComplianceDialog(
            DialogType.CCPAConsent, Text(isDenied ? Phrase.CCPA_EnableLimitedDataSharing_Title : Phrase.CCPA_DontSellMyPersonalInformation_Title), body)
        {
            Buttons = [new(Text(isDenied ? Phrase.CCPA_TurnOnRelevantAds : Phrase.CCPA_TurnOffRelevantAds), Theme.Green, () => Dialogs.ShowDialog(confirmation))],
            Close = () => Track("ccpa_consent_notice", "close"),
        };
    }

    private void OnCCPAResult(ConsentStatus status)
    {
        // Cleared before the status is written, as each setter flushes: a stop in between leaves
        // the old answer to be sent again, not a new one marked as known.
        decisions.IsCCPASynced = decisions.IsCCPAAdjustSynced = false;
        decisions.CCPA = status;
        ApplyConsent();
        if (analyticsService.GetImplementationById(AdjustAdapter.ID) is not AdjustAdapter)
        {
            logger.Warning("setAdjustEnabled Analytics AdjustAdapter is not found");
        }

        EventDispatcher.DispatchEvent(ComplianceServiceConsts.CCPA_CONSENT_CHANGE, Payload("ccpa-change-payload-consent-status", status));
        SyncCCPA();
        Track("change_ccpa_consent_status", status == ConsentStatus.ACCEPT ? "consent_on" : "consent_off");
        Track("ccpa_consent_notice", "close");
    }

    /// <summary>
    /// Whatever is not ACCEPT is sent as a refusal, NO_RESPONSE too, so an answer must be stored
    /// before the call.
    /// </summary>
    private void SyncCCPA()
    {
        if (adapter == null)
        {
            return;
        }

        var told = decisions.CCPA;
        logger.Info("Syncing CCPA Status : " + told);
        if (told == ConsentStatus.ACCEPT)
        {
            adapter.AcceptCCPA(CreateRequest(), _ => OnSynced("Accept"), _ => logger.Warning("Accept CCPA sync failed."));
            return;
        }

        adapter.DenyCCPA(CreateRequest(), _ => OnSynced("Deny"), _ => logger.Warning("Deny CCPA sync failed."));

        // Only here does the server need to know the id for ads: to have it forgotten.
        logger.Info("Syncing Deny CCPA Adjust: " + told);
        var request = CreateRequest();
        request.IDFA = userService.GetIDFA();
        adapter.DenyCCPAAdjust(request, _ =>
        {
            logger.Debug("[GDPR] Deny CCPA Adjust Sync Succeed");
            decisions.IsCCPAAdjustSynced = true;
        }, _ => logger.Warning("Deny CCPA Adjust sync failed."));

        void OnSynced(string choice)
        {
            logger.Debug($"[GDPR] {choice} CCPA Sync Succeed");
            // Marks the answer only if it still holds: a late reply to DENY, after the player
            // chose ACCEPT, leaves the flag as it is.
            decisions.IsCCPASynced |= decisions.CCPA == told;
        }
    }
}
