using Quorvel.Framework.Core;
using Quorvel.Framework.Database;

namespace Quorvel.Framework.Compliance;

/// <summary>What the player has decided, as it is stored. Each "synced" says whether the server knows.</summary>
public sealed class ComplianceDecisions(IPersistencyService store)
{
    public bool AreTermsAccepted { get => Is("data_policy_terms_of_services_status"); set => Set("data_policy_terms_of_services_status", value); }
    public bool AreTermsSynced { get => Is("terms_of_services_status_synced"); set => Set("terms_of_services_status_synced", value); }
    public ConsentStatus Consent { get => Read("data_policy_consent_status"); set => Set("data_policy_consent_status", value); }
    public bool IsConsentSynced { get => Is("consent_status_synced"); set => Set("consent_status_synced", value); }
    public bool WasConsentShown { get => Is("data_policy_consent_showed_once"); set => Set("data_policy_consent_showed_once", value); }
    public ConsentStatus CCPA { get => Read("ccpa_status"); set => Set("ccpa_status", value); }
    public bool IsCCPASynced { get => Is("ccpa_status_synced"); set => Set("ccpa_status_synced", value); }
    public bool IsCCPAAdjustSynced { get => Is("ccpa_status_adjust_synced"); set => Set("ccpa_status_adjust_synced", value); }
    public bool WasLegalVersionSynced { get => Is("legal_version_synced_with_server_once"); set => Set("legal_version_synced_with_server_once", value); }

    /// <summary>The locale of the start before this one.</summary>
    public string OriginalLocale { get => store.GetString("data_policy_original_locale", ""); set => store.SetString("data_policy_original_locale", value); }
    public string LastLocale { get => store.GetString("data_policy_last_locale", ""); set => store.SetString("data_policy_last_locale", value); }

    public List<string> AcceptedLegalVersions { get => ReadList("accepted_legal_versions"); set => Set("accepted_legal_versions", value); }

    /// <summary>The <see cref="AdNetworkList"/> at the time of the last answer, as it was read.</summary>
    public string AdNetworks
    {
        get => store.GetString("consent_last_read_ad_network_list", "");
        set => store.SetString("consent_last_read_ad_network_list", value);
    }

    /// <summary>The version of the application whose ad networks are known to be the same.</summary>
    public string AdNetworksVersion
    {
        get => store.GetString("consent_last_controlled_app_version_network_list", "");
        set => store.SetString("consent_last_controlled_app_version_network_list", value);
    }

    /// <summary>Whether anything about the player may be gathered: never before the terms are accepted, nor after a refusal.</summary>
    public bool MayGather => AreTermsAccepted && !HasRefused;

    /// <summary>One refusal is enough, whichever question it answered.</summary>
    public bool HasRefused => Consent == ConsentStatus.DENY || CCPA == ConsentStatus.DENY;

    private bool Is(string key) => store.GetBool(key);

    private void Set(string key, bool value) => store.SetBool(key, value, flush: true);

    private ConsentStatus Read(string key) => (ConsentStatus)store.GetInt(key);

    private void Set(string key, ConsentStatus value) => store.SetInt(key, (int)value, flush: true);

    private List<string> ReadList(string key) =>
        store.GetString(key, "") is { Length: > 0 } text ? JSONHelpers.Deserialize<List<string>>(text) ?? [] : [];

    private void Set(string key, List<string> value) => store.SetString(key, QVJson.Serialize(value), flush: true);
}
