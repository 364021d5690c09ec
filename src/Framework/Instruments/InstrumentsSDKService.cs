/*
 * Hands each question to the web adapter and boils the outcome down to one success or one plain
 * error callback. An answer without an address counts as a failure. Nothing is kept between calls.
 */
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

    public void GetPublicIP(Action<string> onSuccess, Action onError) => Call(
        nameof(GetPublicIP),
        () => adapter.GetPublicIP((response, _) => Answer(response.IPAddress, onSuccess, onError), (_, _) => onError()),
        onError);

    /// <summary>
    /// Only the address decides about success; country and region are passed on as they came, even
    /// when null.
    /// </summary>
    public void GetPublicIPAndLocation(Action<string, string?, string?> onSuccess, Action onError) => Call(
        nameof(GetPublicIPAndLocation),
        () => adapter.GetPublicIPAndLocation(
            (response, _) => Answer(response.IPAddress, ip => onSuccess(ip, response.Country, response.Location), onError),
            (_, _) => onError()),
        onError);

    /// <summary>
    /// Catches what is thrown while the call is being started. Failures that show up later come
    /// through the adapter's own error handler.
    /// </summary>
    private void Call(string operation, Action call, Action onError)
    {
        try
        {
            call();
        }
        catch (Exception exception)
        {
            logger.Debug($"An exception occured during adapter.{operation} remote call [{exception.Message}]");
            onError();
        }
    }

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
