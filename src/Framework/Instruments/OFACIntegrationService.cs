using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>
/// Asks the payment risk service about the address of this device, and remembers the answer for ten minutes. Whatever
/// fails on the way lets the player buy, and the next question asks again.
/// </summary>
public sealed class OFACIntegrationService(OFACOrvaneAPIWebRequestAdapter adapter) : AbstractService, IOFACIntegrationService
{
    public const double DEFAULT_REFRESH_CLIENT_OFAC_STATUS_INTERVAL_SECONDS = 600;

    [ServiceDependency(typeof(IInstrumentsSDKService))]
    private readonly IInstrumentsSDKService instrumentsSdkService = null!;

    [ServiceDependency(typeof(IAnalyticsService))]
    private readonly IAnalyticsService analyticsService = null!;

    private string internalOFACStatus = "";
    private long remoteLastCalledTime;

    public void Wake()
    {
    }

    public void Start() => CheckStatusForClient(
        status => logger.Debug("OFAC Orvane initial check result status: " + status),
        () => logger.Debug("OFAC Orvane initial check failed!!!"));

    public void Destroy()
    {
    }

    public void CheckStatusForClient(Action<string> onSuccess, Action onError)
    {
        var age = TimeUtils.Clock.GetElapsedTime(remoteLastCalledTime).TotalSeconds;
        if (internalOFACStatus is not ("" or OFACStatus.ERROR) && age <= DEFAULT_REFRESH_CLIENT_OFAC_STATUS_INTERVAL_SECONDS)
        {
            onSuccess(internalOFACStatus);
            return;
        }

        remoteLastCalledTime = TimeUtils.Clock.GetTimestamp();
        instrumentsSdkService.GetPublicIP(
            ip => CheckIP(ip, status => Answer(status, onSuccess), () => Answer(OFACStatus.ERROR, onSuccess)),
            () => Answer(OFACStatus.ERROR, onSuccess));
    }

    /// <summary>"enabled", "blocked" or "error" for any address.</summary>
    public void CheckIP(string ip, Action<string> onSuccess, Action onError) => adapter.CheckIP(ip, onSuccess);

    private void Answer(string status, Action<string> onSuccess)
    {
        internalOFACStatus = status;
        var answer = status == OFACStatus.BLOCKED ? status : OFACStatus.ENABLED;
        onSuccess(answer);
        analyticsService.TrackEvent("ofac_iap_status", new Dictionary<string, string> { ["type"] = answer });
    }
}

public static class OFACStatus
{
    public const string ENABLED = "enabled";
    public const string BLOCKED = "blocked";
    public const string ERROR = "error";
}
