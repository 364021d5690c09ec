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
public sealed class QVInstrumentsSDKServiceAPIWebRequestAdapter(string address, bool skipResponseValidation = false)
    : AbstractQVRESTAdapter(EnvironmentUrls.Map(address, EnvironmentUrls.PublicOrUnknown), APIConsts.SHARED_SECRET, skipResponseValidation),
      IInstrumentsSDKServiceAPIWebRequestAdapter
{
    protected override string serviceModuleName => InstrumentsSDKServiceConsts.SERVICE_MODULE_NAME;

    protected override string sdkVersion => InstrumentsSDKServiceConsts.SDK_VERSION;

    protected override IHttpAdapter httpAdapter { get; } = new HttpAdapterWebRequestImpl(new RoutineControllerImpl(), APIConsts.HTTP_TIMEOUT);

    public void GetPublicIP(InternalAPISuccessHandler<GetPublicIPRESTResponse> onSuccess, InternalAPIErrorHandler onError) =>
        Ask(APIConsts.ENDPOINT__GET_PUBLIC_IP, onSuccess, onError);

    public void GetPublicIPAndLocation(InternalAPISuccessHandler<GetPublicIPAndLocationRESTResponse> onSuccess, InternalAPIErrorHandler onError) =>
        Ask(APIConsts.ENDPOINT__GET_PUBLIC_IP_AND_LOCATION, onSuccess, onError);

    private void Ask<TResponse>(string path, InternalAPISuccessHandler<TResponse> onSuccess, InternalAPIErrorHandler onError)
        where TResponse : QVRESTBaseResponse
    {
        try
        {
            DoHttpAdapterGET(path, onSuccess, onError, i_skipValidation: true);
        }
        catch (Exception)
        {
            const int Code = QVCoreErrors.HTTP_ADAPTER_EXCEPTION;
            onError(new QVRESTErrorResponse(Code, QVErrorRepository.GetErrorMessage(Code), null, null, null), "");
        }
    }

    public static class APIConsts
    {
        public const string ENDPOINT__GET_PUBLIC_IP = "/ip";
        public const string ENDPOINT__GET_PUBLIC_IP_AND_LOCATION = "/ipAndLocation";
        public const float HTTP_TIMEOUT = 5f;
        public const string SHARED_SECRET = "";
    }
}
