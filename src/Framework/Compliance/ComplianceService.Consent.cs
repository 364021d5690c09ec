/*
 * Decides when the player is asked for consent to ads, stores the answer and lets him change it.
 * AsksForConsent compares the stored decisions and ad networks with the build; OnPause shows the
 * first question if it says yes after a change of locale. Both that question and the one in the
 * settings end in OnConsentResult, which stores, applies and dispatches the status. The settings
 * then call SyncConsent at once, while the first answer leaves IsConsentSynced false for a later
 * sync.
 */
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Instruments;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Compliance;

/// <summary>Consent and its change in the settings.</summary>
public sealed partial class ComplianceService
{
    public void ShowPrivacyPolicySettings()
    {
        // Comes first because the captions are looked up while the dialog is built.
        Translator.SwitchTranslationViaSystemLanguage(currentLocale);
        if (adapter != null && IsOffline())
        {
            return;
        }

        // Only Californians have a right to the question about sales. Where the player is may stay unknown; his data are his all the same.
        Dialogs.ShowLoading();
        ServiceLocator.GetService<IInstrumentsSDKService>().GetPublicIPAndLocation(
            (_, country, location) => Show((country, location) == (ComplianceServiceConsts.CCPA.COUNTRY_US, ComplianceServiceConsts.CCPA.LOCATION_CA)), () =>
            {
                logger.Debug("Couldn't get ip and location.");
                Show(isCalifornian: false);
            });
        void Show(bool isCalifornian) => ShowAnswer(CreateSettings(isCalifornian));
    }

    /// <summary>Who has answered the question about sales may change his mind anywhere.</summary>
    private ComplianceDialog CreateSettings(bool isCalifornian)
    {
        var buttons = new List<DialogButton>
        {
            new(Text(Phrase.PrivacySettings_TermsOfService), Theme.Blue, () => OpenPage("tosLink"), "terms", Keeps: true),
            new(Text(Phrase.PrivacySettings_PrivacySettings), Theme.Blue, () => OpenPage("privacyPolicyLink"), "privacy", Keeps: true),
        };
        // SkipsCCPA takes away only the second ground: a Californian gets the button regardless,
        // anybody else only with a stored ACCEPT or DENY.
        if (isCalifornian || (decisions.CCPA != ConsentStatus.NO_RESPONSE && !options.SkipsCCPA))
        {
            var caption = IsCCPADenied() ? Phrase.PrivacySettings_EnableLimitedDataSharing : Phrase.PrivacySettings_DontSellMyPersonalInformation;
            buttons.Add(new(Text(caption), Theme.Blue, () => Dialogs.ShowDialog(CreateCCPA()), "unseen"));
        }

        // Either sign is enough, since DeleteHere sets the status back to NO_RESPONSE but leaves
        // WasConsentShown alone.
        if (!options.SkipsConsent && (decisions.WasConsentShown || decisions.Consent != ConsentStatus.NO_RESPONSE))
        {
            buttons.Add(new(Text(Phrase.PrivacySettings_ChangeConsentStatus), Theme.Blue, () => Dialogs.ShowDialog(CreateConsentChange()), "check"));
        }

        buttons.Add(new(Text(Phrase.PrivacySettings_ShowMyData), Theme.Blue, ShowMyData, "mail"));
        buttons.Add(new(Text(Phrase.PrivacySettings_DeleteMyData), Theme.Rose, () => Dialogs.ShowDialog(CreateDeleteQuestion()), "bin"));
        return new ComplianceDialog(DialogType.PrivacySettings, "")
        {
            Buttons = buttons,
            Close = () => Track("privacy_settings", "close"),
        };
    }

    /// <summary>
    /// Has a side effect through AreAdNetworksChanged, which may store the version; this happens
    /// even when SkipsConsent then suppresses the question.
    /// </summary>
    private bool AsksForConsent()
    {
        if (!IsGDPRApplies())
        {
            return false;
        }

        // With unchanged networks, only NO_RESPONSE and a question not yet shown lead to asking.
        // Changed networks ask again even after ACCEPT or DENY.
        var isFirst = decisions.Consent == ConsentStatus.NO_RESPONSE;
        var isForOthers = AreAdNetworksChanged();
        var isVisible = isForOthers || (isFirst && !decisions.WasConsentShown);
        logger.Debug($"GDPRConsent Visibility Status Detection for EEA User: {isVisible} (First Time = {isFirst}, Showed Once = {decisions.WasConsentShown}), "
            + $"Is Ad Network List Changed : {isForOthers}");
        return isVisible && !options.SkipsConsent;
    }

    /// <summary>They belong to the build, so each version of the application is looked at once.</summary>
    private bool AreAdNetworksChanged()
    {
        if (decisions.AdNetworksVersion == AppSettings.version)
        {
            return false;
        }

        // Nothing to compare with, so no question; the version stays unsaved and the next call
        // tries again.
        if (options.NetworkList == null)
        {
            logger.Debug("[GDPR] Generated network list is null");
            return false;
        }

        if (decisions.AdNetworks.Length == 0)
        {
            logger.Debug("[GDPR] Last read network list is empty");
            return true;
        }

        // Equality looks at the local networks alone and ignores their order: A, B equals B, A,
        // while a list that deserializes to null counts as changed.
        if (JSONHelpers.Deserialize<AdNetworkList>(decisions.AdNetworks)?.Equals(JSONHelpers.Deserialize<AdNetworkList>(options.NetworkList)) != true)
        {
            return true;
        }

        // Saved only when the lists agree. After a change, RememberAdNetworks does it once the
        // player has answered, so an unanswered question comes up again.
        decisions.AdNetworksVersion = AppSettings.version;
        return false;
    }

    private void RememberAdNetworks()
    {
        if (options.NetworkList == null)
        {
            logger.Debug("[GDPR] Network list is null");
            return;
        }

        logger.Debug("[GDPR] Last read ad network list saved");
        decisions.AdNetworks = options.NetworkList;
        decisions.AdNetworksVersion = AppSettings.version;
    }

    /// <summary>Whoever comes back in another region may have to be asked there.</summary>
    private void OnPause(bool isPaused)
    {
        var locale = AppSettings.CurrentLocale;
        if (isPaused || locale == currentLocale)
        {
            return;
        }

        // The old locale must be stored before currentLocale is overwritten in the next line;
        // CreateRequest sends the new one from then on.
        decisions.OriginalLocale = currentLocale;
        decisions.LastLocale = currentLocale = locale;
        if (AsksForConsent())
        {
            Dialogs.Add(CreateFirstConsent()).Dequeue();
        }
    }

    /// <summary>Whoever is asked about ads finds the page about ads behind every link.</summary>
    private static string CreateConsentBody() => Text(Phrase.Consent_Body, ComplianceServiceConsts.COMPANY_NAME)
        .Replace("<link=\"privacyPolicyLink\">", "<link=\"legalAds\">").Replace("<link=\"kelmPrivacyPolicyLink\">", "<link=\"legalAds\">");

    private static ComplianceDialog CreateConsent() => new(DialogType.GDPRConsent, Text(Phrase.Consent_Title), CreateConsentBody());

    private ComplianceDialog CreateFirstConsent() => CreateConsent() with
    {
        Buttons =
        [
            new(Text(Phrase.Consent_Accept), Theme.Green, () => OnFirstConsent(ConsentStatus.ACCEPT)),
            new(Text(Phrase.Consent_Deny), Theme.Blue, () => OnFirstConsent(ConsentStatus.DENY)),
        ],
    };

    private ComplianceDialog CreateConsentChange()
    {
        var before = decisions.Consent;
        // Starts as the stored status and follows the switch; only Ok stores it. From NO_RESPONSE
        // the switch shows off, yet an untouched Ok keeps NO_RESPONSE, while on and off again
        // gives DENY.
        var wish = before;
        return CreateConsent() with
        {
            Switch = new DialogSwitch(
                Text(Phrase.Consent_On), Text(Phrase.Consent_Off), before == ConsentStatus.ACCEPT, isOn => wish = isOn ? ConsentStatus.ACCEPT : ConsentStatus.DENY),
            Buttons =
            [
                new(Text(Phrase.Consent_Ok), Theme.Green, () =>
                {
                    if (wish != before)
                    {
                        // Must precede SyncConsent, which returns at once unless IsConsentSynced
                        // has been cleared.
                        OnConsentResult(wish);
                        SyncConsent();
                        Track("change_consent_status", wish == ConsentStatus.ACCEPT ? "consent_on" : "consent_off");
                    }

                    Track("change_consent_status", "ok");
                }),
            ],
        };
    }

    private void OnFirstConsent(ConsentStatus status)
    {
        // This and the remembered networks are what keep AsksForConsent from asking again.
        decisions.WasConsentShown = true;
        RememberAdNetworks();
        OnConsentResult(status);
        Track("consent_notice", status == ConsentStatus.ACCEPT ? "accept" : "deny");
        persistenceService.PersistData();
    }

    private void OnConsentResult(ConsentStatus status)
    {
        decisions.IsConsentSynced = false;
        decisions.Consent = status;
        // Needs the new status in place, as MayGather reads it from the store, and runs before the
        // event so that listeners find analytics already switched.
        ApplyConsent();
        EventDispatcher.DispatchEvent(ComplianceServiceConsts.GDPR_CONSENT_CHANGE, Payload("gdpr-consent-change-payload-consent-status", status));
    }

    /// <summary>Everybody who gathers anything hears what the player allows.</summary>
    private void ApplyConsent() => analyticsService.Enable(decisions.MayGather);
}
