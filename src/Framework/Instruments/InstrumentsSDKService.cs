using Quorvel.Framework.Services;

namespace Quorvel.Framework.Instruments;

/// <summary>Asks the maker's address service anew each time.</summary>
public sealed class InstrumentsSDKService(IInstrumentsSDKServiceAPIWebRequestAdapter adapter) : AbstractService, IInstrumentsSDKService
{
    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }

    public void GetPublicIP(Action<string> onSuccess, Action onError) => adapter.GetPublicIP(
        (response, _) => Answer(response.IPAddress, onSuccess, onError),
        (_, _) => onError());

    public void GetPublicIPAndLocation(Action<string, string?, string?> onSuccess, Action onError) => adapter.GetPublicIPAndLocation(
        (response, _) => Answer(response.IPAddress, ip => onSuccess(ip, response.Country, response.Location), onError),
        (_, _) => onError());

    private static void Answer(string? ip, Action<string> onSuccess, Action onError)
    {
        if (string.IsNullOrEmpty(ip))
        {
            onError();
        }
        else
        {
            onSuccess(ip);
        }
    }
}
