using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Tells the public address of this device, and where it is. Exactly one of the two callbacks is called, on the main thread.</summary>
public interface IInstrumentsSDKService : IService
{
    void GetPublicIP(Action<string> onSuccess, Action onError);

    /// <summary>Gives the address, the country and the region, as far as the two are known.</summary>
    void GetPublicIPAndLocation(Action<string, string?, string?> onSuccess, Action onError);
}
