using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;

namespace Quorvel.Framework.Compliance;

/// <summary>Tells the server what the player decided, as soon as there is a connection.</summary>
public sealed partial class ComplianceService
{
    private void SyncTerms()
    {
        if (adapter == null || !Device.Current.IsOnline || !decisions.AreTermsAccepted)
        {
            return;
        }

        if (!decisions.AreTermsSynced)
        {
            adapter.AcceptToS(CreateRequest(), _ => decisions.AreTermsSynced = true, Ignore);
        }

        SyncConsent();
        if (!decisions.WasLegalVersionSynced)
        {
            adapter.GetLastAmendedLegal(CreateRequest(), OnFirstLegalVersion, Ignore);
        }
    }

    private void SyncConsent()
    {
        if (decisions.IsConsentSynced || adapter == null)
        {
            return;
        }

        if (decisions.Consent == ConsentStatus.ACCEPT)
        {
            adapter.AcceptConsent(CreateRequest(), _ => decisions.IsConsentSynced = true, Ignore);
        }
        else if (decisions.Consent == ConsentStatus.DENY)
        {
            adapter.DenyConsent(CreateRequest(), _ => decisions.IsConsentSynced = true, Ignore);
        }
    }

    /// <summary>Who accepted the terms after they were last changed, perhaps on another device, need not do so again.</summary>
    private void OnFirstLegalVersion(GetLastAmendedLegalRESTResponse answer)
    {
        decisions.WasLegalVersionSynced = true;
        if (!long.TryParse(answer.Version, out var version) || amendedLegalVersions.Contains(answer.Version))
        {
            return;
        }

        adapter!.GetUserData(CreateRequest(), user =>
        {
            if (DateTime.TryParse(user.Get("policyAcceptedTime"), out var accepted) && version < TimeUtils.ToEpochSeconds(accepted))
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
