/*
 * Answers whether this device may buy, by getting its public address from the instruments service
 * and having the risk adapter judge it. CheckStatusForClient uses the remembered status while it
 * is fresh; otherwise the result of the new question goes through Answer, which stores it, tells
 * the caller and reports it to analytics. CheckIP judges a single address and leaves the
 * remembered status alone.
 */
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Core;
using Quorvel.Framework.Services;
using static Quorvel.Framework.Instruments.OFACIntegrationServiceConsts;

namespace Quorvel.Framework.Instruments;

/// <summary>
/// Asks the payment risk service about the address of this device, and remembers the answer for ten minutes. Whatever
/// fails on the way lets the player buy, and the next question asks again.
/// </summary>
public sealed class OFACIntegrationService(IOFACOrvaneAPIWebRequestAdapter adapter) : AbstractService, IOFACIntegrationService
{
    private const string StatusEvent = "ofac_iap_status";

    [ServiceDependency(typeof(IInstrumentsSDKService))]
    private IInstrumentsSDKService? instrumentsSdkService;

    [ServiceDependency(typeof(IAnalyticsService))]
    private readonly IAnalyticsService? analyticsService = null;

    /// <summary>
    /// Holds the unsoftened status, including "error"; empty until the first answer.
    /// </summary>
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

    /// <summary>
    /// A failure reported by the adapter arrives as the status "error" through onSuccess; onError
    /// is for exceptions thrown on the spot.
    /// </summary>
    public void CheckIP(string ip, Action<string> onSuccess, Action onError)
    {
        try
        {
            adapter.CheckIP(
                new CheckIPRequest(ip),
                (response, _) => onSuccess(response.ClientOFACStatus),
                (_, _) => onSuccess(CLIENT_OFAC_STATE.ERROR));
        }
        catch (Exception)
        {
            onError();
        }
    }

    public void CheckStatusForClient(Action<string> onSuccess, Action onError)
    {
        var age = TimeUtils.Clock.GetElapsedTime(remoteLastCalledTime).TotalSeconds;
        // A "blocked" 600 seconds old is still used, one of 601 seconds is not. An "error" is
        // never reused, whatever its age.
        if (internalOFACStatus is not ("" or CLIENT_OFAC_STATE.ERROR) && age <= DEFAULT_REFRESH_CLIENT_OFAC_STATUS_INTERVAL_SECONDS)
        {
            onSuccess(internalOFACStatus);
            return;
        }

        // Set before the answer is here, so a call made during a refresh still gets the old status
        // if that was not an error.
        remoteLastCalledTime = TimeUtils.Clock.GetTimestamp();
        if (instrumentsSdkService is null)
        {
            // The service found here serves the next call; this one ends as a failure, which the
            // caller sees as "enabled".
            instrumentsSdkService = ServiceLocator.HasService<IInstrumentsSDKService>() ? ServiceLocator.GetService<IInstrumentsSDKService>() : null;
            Fail();
            return;
        }

        instrumentsSdkService.GetPublicIP(ip => CheckIP(ip, status => Answer(status, onSuccess), Fail), Fail);

        void Fail() => Answer(CLIENT_OFAC_STATE.ERROR, onSuccess);
    }

    private void Answer(string status, Action<string> onSuccess)
    {
        internalOFACStatus = status;
        var answer = status == CLIENT_OFAC_STATE.BLOCKED ? status : CLIENT_OFAC_STATE.ENABLED;
        // The caller is told first, so trouble in analytics cannot hold up the answer. Remembered
        // answers do not come this way and are not tracked.
        onSuccess(answer);
        try
        {
            analyticsService?.TrackEvent(StatusEvent, new Dictionary<string, string> { ["type"] = answer });
        }
        catch (Exception exception)
        {
            logger.Debug($"An exception thrown during analyticsService.TrackEvent(\"{StatusEvent}\") -- exception: {exception.Message}");
        }
    }
}
