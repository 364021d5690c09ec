using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Instruments;

/// <summary>The questions to the maker's address service. Each ends in exactly one of its two handlers, on the main thread.</summary>
public interface IInstrumentsSDKServiceAPIWebRequestAdapter
{
    void GetPublicIP(InternalAPISuccessHandler<GetPublicIPRESTResponse> onSuccess, InternalAPIErrorHandler onError);

    void GetPublicIPAndLocation(InternalAPISuccessHandler<GetPublicIPAndLocationRESTResponse> onSuccess, InternalAPIErrorHandler onError);
}

/// <summary>The answers are not signed.</summary>
public sealed class QVInstrumentsSDKServiceAPIWebRequestAdapter(string address)
    : AbstractQVRESTAdapter(EnvironmentUrls.Map(address, EnvironmentUrls.PublicOrUnknown), ""), IInstrumentsSDKServiceAPIWebRequestAdapter
{
    protected override IHttpAdapter httpAdapter { get; } = new HttpAdapterWebRequestImpl(new RoutineControllerImpl(), APIConsts.HTTP_TIMEOUT);

    public void GetPublicIP(InternalAPISuccessHandler<GetPublicIPRESTResponse> onSuccess, InternalAPIErrorHandler onError) =>
        DoHttpAdapterGET(APIConsts.ENDPOINT__GET_PUBLIC_IP, onSuccess, onError, i_skipValidation: true);

    public void GetPublicIPAndLocation(InternalAPISuccessHandler<GetPublicIPAndLocationRESTResponse> onSuccess, InternalAPIErrorHandler onError) =>
        DoHttpAdapterGET(APIConsts.ENDPOINT__GET_PUBLIC_IP_AND_LOCATION, onSuccess, onError, i_skipValidation: true);

    public static class APIConsts
    {
        public const string ENDPOINT__GET_PUBLIC_IP = "/ip";
        public const string ENDPOINT__GET_PUBLIC_IP_AND_LOCATION = "/ipAndLocation";
        public const float HTTP_TIMEOUT = 5f;
    }
}
