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

        if (decisions.AreTermsSynced)
        {
            SyncWhatFollowsTerms();
            return;
        }

        adapter.AcceptToS(CreateRequest(), _ =>
        {
            decisions.AreTermsSynced = true;
            SyncWhatFollowsTerms();
        }, Ignore);
    }

    private void SyncWhatFollowsTerms()
    {
        SyncConsent();
        if (!decisions.WasLegalVersionSynced)
        {
            adapter!.GetLastAmendedLegal(CreateRequest(), OnFirstLegalVersion, Ignore);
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
        void OnSynced(UserDataResponse answer) => decisions.IsConsentSynced |= decisions.Consent == told;
        if (told == ConsentStatus.ACCEPT)
        {
            adapter.AcceptConsent(CreateRequest(), OnSynced, Ignore);
        }
        else if (told == ConsentStatus.DENY)
        {
            adapter.DenyConsent(CreateRequest(), OnSynced, Ignore);
        }
    }

    /// <summary>
    /// Who accepted the terms after they were last changed, perhaps on another device, need not do so again. Only when that is
    /// known do later starts look for changes.
    /// </summary>
    private void OnFirstLegalVersion(GetLastAmendedLegalRESTResponse answer)
    {
        if (!long.TryParse(answer.Version, NumberStyles.Integer, CultureInfo.InvariantCulture, out var version) || amendedLegalVersions.Contains(answer.Version))
        {
            decisions.WasLegalVersionSynced = true;
            return;
        }

        adapter!.GetUserData(CreateRequest(), user =>
        {
            decisions.WasLegalVersionSynced = true;
            if (DateTime.TryParse(user.Get("policyAcceptedTime"), CultureInfo.InvariantCulture, UniversalTime, out var accepted)
                && version < TimeUtils.ToEpochSeconds(accepted))
            {
                amendedLegalVersions.Add(answer.Version);
                decisions.AcceptedLegalVersions = amendedLegalVersions;
            }
        }, Ignore);
    }

    /// <summary>The adapter has logged it, and the next start tries again.</summary>
    private static void Ignore()
    {
    }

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
