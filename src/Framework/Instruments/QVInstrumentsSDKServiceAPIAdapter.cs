using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Instruments;

/// <summary>The address of this device as a task, for code that runs beside the game's frames.</summary>
public interface IInstrumentsSDKServiceAPIAdapter
{
    /// <exception cref="QVException">No answer, or none that can be read.</exception>
    Task<GetPublicIPRESTResponse> GetPublicIP();
}

public sealed class QVInstrumentsSDKServiceAPIAdapter(string address) : IInstrumentsSDKServiceAPIAdapter
{
    private readonly IHttpAdapterAsync httpAdapter = new HttpAdapterAsyncImpl(QVInstrumentsSDKServiceAPIWebRequestAdapter.APIConsts.HTTP_TIMEOUT);

    public async Task<GetPublicIPRESTResponse> GetPublicIP()
    {
        var server = EnvironmentUrls.Map(address, EnvironmentUrls.Public).GetValueOrDefault(QVApp.Environment);
        try
        {
            return await httpAdapter.GetJson<GetPublicIPRESTResponse>(server + QVInstrumentsSDKServiceAPIWebRequestAdapter.APIConsts.ENDPOINT__GET_PUBLIC_IP)
                .ConfigureAwait(false) ?? throw new InvalidDataException("The answer is empty");
        }
        catch (Exception exception) when (exception is not QVException)
        {
            throw QVExceptionHelper.CreateException(QVCoreErrors.SERVICE_SDK_COMM_ADAPTER_ERROR, exception);
        }
    }
}

/// <summary>For tests that must not ask anybody.</summary>
public sealed class MockInstrumentsSDKServiceAPIAdapter : IInstrumentsSDKServiceAPIAdapter
{
    public Task<GetPublicIPRESTResponse> GetPublicIP() => Task.FromResult(new GetPublicIPRESTResponse { IPAddress = "0.0.0.0" });
}
