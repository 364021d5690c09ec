/*
 * Reports the player's steps through the dialogs as gdpr_funnel events. CreateDialogs connects the
 * controller to TrackShown and OpenPage, so showing a dialog or touching a link leads here, while
 * button presses elsewhere call Track directly.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Framework.Compliance;

/// <summary>How far players come in the dialogs, told as events.</summary>
public sealed partial class ComplianceService
{
    private ComplianceDialogController CreateDialogs()
    {
        var dialogs = ComplianceDialogController.Create(Stage.Current);
        dialogs.OnShow += TrackShown;
        dialogs.OnLink += OpenPage;
        return dialogs;
    }

    private void OpenPage(string link)
    {
        // Only a link with an address needs a connection; the others go on to Open even offline.
        if (LegalPages.GetAddress(link) != null && IsOffline())
        {
            return;
        }

        if (link == "tosLink")
        {
            Track("tos_notice", "terms_of_services");
        }

        try
        {
            LegalPages.Open(link);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("A page could not be written: " + exception.Message);
            // Through Interrupt, so a notice or consent question still open returns after the
            // error.
            Interrupt(CreateError(isConnection: false, Phrase.Error_BodyUnwritten));
        }
    }

    private void TrackShown(DialogType dialog)
    {
        var type = dialog switch
        {
            DialogType.Notice => "tos_notice",
            DialogType.CCPAConsent => "ccpa_consent_notice",
            DialogType.CCPAConsentConfirmation => "ccpa_consent_confirmation",
            DialogType.GDPRConsent => "consent_notice",
            DialogType.PrivacySettings => "privacy_settings",
            DialogType.ShowMyData => "show_my_data",
            DialogType.DeleteMyData => "delete_my_data",
            _ => null,
        };
        // Types without a name above, such as Error or Success, send no event.
        if (type != null)
        {
            Track(type, "visible");
        }
    }

    private void Track(string type, string step, string? legalVersion = null)
    {
        var fields = new Dictionary<string, string> { ["type"] = type, ["step"] = step, ["sdk_version"] = ComplianceServiceConsts.SDK_VERSION };
        // Left out when null or empty, so the field is present only with a real value.
        if (!string.IsNullOrEmpty(legalVersion))
        {
            fields["legal_version"] = legalVersion;
        }

        analyticsService.TrackEvent("gdpr_funnel", fields);
    }
}
