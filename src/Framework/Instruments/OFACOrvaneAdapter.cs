using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Instruments;

/// <summary>The same question as a task, for code that runs beside the game's frames.</summary>
public interface IOFACAdapter
{
    /// <summary>Never fails: a question without an answer is judged as malformed.</summary>
    Task<CheckIPResponse> CheckIP(CheckIPRequest request);
}

/// <param name="address">Where the service is.</param>
/// <param name="secret">The signing key shared with it.</param>
public sealed class OFACOrvaneAdapter(string address, string secret) : IOFACAdapter
{
    private readonly IHttpAdapterAsync httpAdapter = new HttpAdapterAsyncImpl(OFACOrvaneAPIWebRequestAdapter.APIConsts.HTTP_TIMEOUT);

    public async Task<CheckIPResponse> CheckIP(CheckIPRequest request)
    {
        try
        {
            var server = EnvironmentUrls.Map(address, EnvironmentUrls.Public).GetValueOrDefault(QVApp.Environment);
            var path = OFACOrvaneAPIWebRequestAdapter.CreatePath(request.IP, secret);
            return CheckIPResponse.From(await httpAdapter.GetJson<OrvaneOFACResponse>(server + path).ConfigureAwait(false));
        }
        catch (Exception exception)
        {
            return CheckIPResponse.Malformed(exception.Message);
        }
    }
}
