using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Stands in where no address service exists: every question fails on the next frame.</summary>
public sealed class AbsentInstrumentsSDKService : AbsentService, IInstrumentsSDKService
{
    public void GetPublicIP(Action<string> onSuccess, Action onError) => SceneAttachment.CallNextFrame(onError);

    public void GetPublicIPAndLocation(Action<string, string?, string?> onSuccess, Action onError) => SceneAttachment.CallNextFrame(onError);
}
