using Quorvel.Framework.Services;

namespace Quorvel.Framework.Compliance;

public enum ConsentStatus
{
    NO_RESPONSE = 0,
    ACCEPT = 1,
    DENY = 2,
}

/// <summary>The player's privacy decisions. Start-up goes on only after its event <see cref="ComplianceServiceConsts.BOOT_COMPLETE"/>.</summary>
public interface IComplianceService : IService
{
    void ShowPrivacyPolicySettings();
    void OverrideRollbackTimeScaleValue(float timeScale);
    ConsentStatus GetCCPAConsentStatus();
    ConsentStatus GetGDPRConsentStatus();
    bool IsGDPRApplies();
    bool IsCCPADenied();
    bool IsAnyComplianceApplies();
    ConsentStatus GetCurrentComplianceConsentStatus();
}

public static class ComplianceServiceConsts
{
    public const string SDK_VERSION = "1.1.1";
    public const string COMPANY_NAME = "Orvane";

    /// <summary>Seconds in which the player can read that his data is gone.</summary>
    public const float WAIT_TIME_BEFORE_CLOSE = 10f;

    public const string BOOT_COMPLETE = "compliance-boot-complete";
    public const string BOOT_COMPLETE_PAYLOAD_CONSENT_STATUS = "compliance-boot-complete-payload-consent-status";
    public const string GDPR_CONSENT_CHANGE = "gdpr-consent-change";
    public const string CCPA_CONSENT_CHANGE = "ccpa-consent-change";
    public const string PAYLOAD_SDK_VERSION = "sdk_version";

    /// <summary>Where the law lets players forbid sales of their data.</summary>
    public static class CCPA
    {
        public const string COUNTRY_US = "US";
        public const string LOCATION_CA = "CA";
    }

    public static class API
    {
        public const float HTTP_TIMEOUT__20f = 20f;
        public const float HTTP_TIMEOUT__3f = 3f;
    }
}
