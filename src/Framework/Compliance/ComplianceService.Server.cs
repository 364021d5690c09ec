/*
 * Sends stored decisions to the server and notes what it has confirmed. SyncTerms is the gate:
 * only accepted terms are sent, and after their confirmation SyncWhatFollowsTerms sends the
 * consent and, once, asks for the last legal version. A failed request only logs a warning and
 * leaves its flag false, so a later call sends it again. CreateRequest supplies the common fields
 * for each.
 */
using System.Globalization;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Compliance;

/// <summary>Tells the server what the player decided, as soon as there is a connection.</summary>
public sealed partial class ComplianceService
{
    private const DateTimeStyles UniversalTime = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    private void SyncTerms()
    {
        if (adapter == null || !Device.Current.IsOnline || !decisions.AreTermsAccepted)
        {
            return;
        }

        // Terms already known to the server are skipped, but what follows may still be open from
        // an earlier failure.
        if (decisions.AreTermsSynced)
        {
            SyncWhatFollowsTerms();
            return;
        }

        adapter.AcceptToS(CreateRequest(), _ =>
        {
            decisions.AreTermsSynced = true;
            SyncWhatFollowsTerms();
        }, _ => logger.Warning("AcceptToSRESTRequest sync wasn't successful."));
    }

    private void SyncWhatFollowsTerms()
    {
        SyncConsent();
        if (!decisions.WasLegalVersionSynced)
        {
            adapter!.GetLastAmendedLegal(CreateRequest(), OnFirstLegalVersion, _ => logger.Warning("GetLastAmendedLegal sync wasn't successful."));
        }
    }

    private void SyncConsent()
    {
        if (decisions.IsConsentSynced || adapter == null)
        {
            return;
        }

        // The player may have changed his mind when the answer comes.
        var told = decisions.Consent;
        logger.Debug("[GDPR] Syncing GDPRConsent Status : " + told);
        // NO_RESPONSE matches neither branch, so nothing is sent and the flag stays false.
        if (told == ConsentStatus.ACCEPT)
        {
            adapter.AcceptConsent(CreateRequest(), _ => OnSynced("Accept"), _ => logger.Warning("AcceptConsent sync failed."));
        }
        else if (told == ConsentStatus.DENY)
        {
            adapter.DenyConsent(CreateRequest(), _ => OnSynced("Deny"), _ => logger.Warning("DenyConsent sync failed."));
        }

        void OnSynced(string choice)
        {
            logger.Debug($"[GDPR] {choice} GDPRConsent Sync Succeed");
            // Holds only for the answer that was sent: if ACCEPT was told and DENY is stored by
            // now, the flag stays unchanged.
            decisions.IsConsentSynced |= decisions.Consent == told;
        }
    }

    /// <summary>Who accepted the terms after they were last changed, perhaps on another device, need not do so again.</summary>
    private void OnFirstLegalVersion(GetLastAmendedLegalRESTResponse answer)
    {
        decisions.WasLegalVersionSynced = true;
        if (answer.Version is not { Length: > 0 } version || amendedLegalVersions.Contains(version))
        {
            return;
        }

        adapter!.GetUserData(CreateRequest(), user =>
        {
            var time = user.Get("policyAcceptedTime");
            // A time without a zone is read as UTC, to match the version, a text of epoch seconds.
            // With version 100, acceptance at 200 counts, at 100 not; if either cannot be parsed,
            // nothing is added.
            if (DateTime.TryParse(time, CultureInfo.InvariantCulture, UniversalTime, out var accepted)
                && long.TryParse(version, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amended)
                && amended < TimeUtils.ToEpochSeconds(accepted))
            {
                amendedLegalVersions.Add(version);
                // Add changes only the list in memory; this setter writes it to the store.
                decisions.AcceptedLegalVersions = amendedLegalVersions;
                logger.Debug("Accept Time for TOS is later than version, it will be updated. Accept Time:" + time);
            }
        }, _ => logger.Warning("GetUserData couldn't fetch.'"));
    }

    /// <summary>For buttons that only close their dialog.</summary>
    private static void Ignore()
    {
    }

    /// <summary>
    /// A new object each time, since callers fill in further fields such as Email or IDFA.
    /// </summary>
    private ComplianceRequest CreateRequest() => new()
    {
        AppID = QVApp.AppID,
        AppVersion = QVApp.AppVersion,
        Platform = QVApp.PlatformStr,
        UserID = userService.GetUserID(),
        SDKVersion = ComplianceServiceConsts.SDK_VERSION,
        Language = Translator.GetSystemLanguage(currentLocale),
        Locale = currentLocale,
    };
}
