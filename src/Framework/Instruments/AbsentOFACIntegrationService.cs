using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Without a risk service nobody is blocked, as when the service cannot be reached.</summary>
public sealed class AbsentOFACIntegrationService : AbsentService, IOFACIntegrationService
{
    public void CheckIP(string ip, Action<string> onSuccess, Action onError) => CheckStatusForClient(onSuccess, onError);

    public void CheckStatusForClient(Action<string> onSuccess, Action onError) =>
        SceneAttachment.CallNextFrame(() => onSuccess(OFACIntegrationServiceConsts.CLIENT_OFAC_STATE.ENABLED));
}
