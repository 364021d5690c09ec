using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Instruments;

/// <summary>The question to the payment risk service. It ends in exactly one of the two handlers, on the main thread.</summary>
public interface IOFACOrvaneAPIWebRequestAdapter
{
    void CheckIP(CheckIPRequest request, InternalAPISuccessHandler<CheckIPResponse> onSuccess, InternalAPIErrorHandler onError);
}

/// <summary>The question is signed, the answer is not.</summary>
/// <param name="address">Where the service is.</param>
/// <param name="secret">The signing key shared with it.</param>
/// <param name="disableResponseValidation">Takes every answer as it comes.</param>
public sealed class OFACOrvaneAPIWebRequestAdapter(string address, string secret, bool disableResponseValidation = false)
    : AbstractQVRESTAdapter(EnvironmentUrls.Map(address, EnvironmentUrls.PublicOrUnknown), secret, disableResponseValidation),
      IOFACOrvaneAPIWebRequestAdapter
{
    protected override string serviceModuleName => OFACIntegrationServiceConsts.SERVICE_MODULE_NAME;

    protected override string sdkVersion => OFACIntegrationServiceConsts.SDK_VERSION;

    protected override IHttpAdapter httpAdapter { get; } = new HttpAdapterWebRequestImpl(new RoutineControllerImpl(), APIConsts.HTTP_TIMEOUT);

    public void CheckIP(CheckIPRequest request, InternalAPISuccessHandler<CheckIPResponse> onSuccess, InternalAPIErrorHandler onError)
    {
        try
        {
            DoHttpAdapterGET<OrvaneOFACResponse>(
                CreatePath(request.IP, sharedS), (answer, text) => onSuccess(CheckIPResponse.From(answer), text), onError, i_skipValidation: true);
        }
        catch (Exception exception)
        {
            onSuccess(CheckIPResponse.Malformed(exception.Message), "");
        }
    }

    internal static string CreatePath(string ip, string secret)
    {
        // Whoever answered the question for the address must not be able to write more into the message.
        var message = Base64Url.EncodeToString(Encoding.UTF8.GetBytes($"{{\"ip_address\": {QVJson.Serialize(ip)}}}"));
        var signature = Base64Url.EncodeToString(HMACSHA1.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(message)));
        return $"{APIConsts.ENDPOINT__RISK_SERVICE}?client={APIConsts.CLIENT_KEY}&msg={message}&sig={signature}";
    }

    public static class APIConsts
    {
        public const string ENDPOINT__RISK_SERVICE = "/riskservice/riskservice";
        public const string CLIENT_KEY = "kelm";
        public const float HTTP_TIMEOUT = 5f;
    }
}
