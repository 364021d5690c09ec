/*
 * Answers each consent query with a constant, NO_RESPONSE or false, and has Start dispatch the
 * boot event with that same status, so whoever waits for it goes on without any dialog.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Compliance;

/// <summary>Stands in where nothing leaves the device and so nothing needs consent: asks no question and lets the start go on.</summary>
public sealed class AbsentComplianceService : AbstractService, IComplianceService
{
    public void Wake()
    {
    }

    /// <summary>
    /// Dispatched through CallNextFrame and not inside Start itself, so a listener added right
    /// after Start still hears it. The status travels as an int and must be read as one.
    /// </summary>
    public void Start() => SceneAttachment.CallNextFrame(() => EventDispatcher.DispatchEvent(
        ComplianceServiceConsts.BOOT_COMPLETE,
        new Dictionary<string, object>
        {
            [ComplianceServiceConsts.BOOT_COMPLETE_PAYLOAD_CONSENT_STATUS] = (int)GetGDPRConsentStatus(),
            [ComplianceServiceConsts.PAYLOAD_SDK_VERSION] = ComplianceServiceConsts.SDK_VERSION,
        }));

    public void Destroy()
    {
    }

    public void ShowPrivacyPolicySettings() => logger.Info("There are no privacy settings in this build");

    public void OverrideRollbackTimeScaleValue(float timeScale)
    {
    }

    public ConsentStatus GetCCPAConsentStatus() => ConsentStatus.NO_RESPONSE;
    public ConsentStatus GetGDPRConsentStatus() => ConsentStatus.NO_RESPONSE;
    public bool IsGDPRApplies() => false;
    public bool IsCCPADenied() => false;
    public bool IsAnyComplianceApplies() => false;
    public ConsentStatus GetCurrentComplianceConsentStatus() => ConsentStatus.NO_RESPONSE;
}
