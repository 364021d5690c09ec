using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Core;

/// <summary>
/// Base of a client of one back end. Every call ends in exactly one of its two handlers; without an address for the
/// environment that is the error handler.
/// </summary>
public abstract class AbstractQVRESTAdapter
{
    protected readonly LogWriter logger;
    private readonly Dictionary<QVEnvironment, string> envUrlMap;
    private readonly bool disableResponseValidationForAdapterFlag;

    protected AbstractQVRESTAdapter(
        IReadOnlyDictionary<QVEnvironment, string> envUrlMap, string sharedS, bool disableResponseValidationForAdapterFlag = false)
    {
        logger = QVLogger.GetLogWriter(GetType());
        this.envUrlMap = new Dictionary<QVEnvironment, string>(envUrlMap);
        this.sharedS = sharedS;
        this.disableResponseValidationForAdapterFlag = disableResponseValidationForAdapterFlag;
        if (disableResponseValidationForAdapterFlag)
        {
            logger.Critical("disableResponseValidationForAdapterFlag flag is SET so adapter will skip response validation...");
        }
    }

    protected abstract IHttpAdapter httpAdapter { get; }

    /// <summary>The client module, by the name that the back ends know.</summary>
    protected virtual string? serviceModuleName => null;

    protected virtual string? sdkVersion => null;

    /// <summary>The secret shared with the back end.</summary>
    protected string sharedS { get; }

    protected string? getAPIUrl() => envUrlMap.GetValueOrDefault(QVApp.Environment);

    protected string? getAPIMethodEndpointUrl(string? path) => string.IsNullOrEmpty(path) ? null : getAPIUrl() + path;

    protected bool validateAPISuccessResponse(QVRESTBaseResponse? response, string sharedSecret, bool i_skipValidation)
    {
        if (!i_skipValidation && !disableResponseValidationForAdapterFlag)
        {
            return QVRESTUtils.IsSigned(response, sharedSecret);
        }

        logger.Debug("One of the disable validation flag is SET so skipping response validation... "
            + $"[disableResponseValidationForAdapterFlag:{disableResponseValidationForAdapterFlag}, i_skipValidation:{i_skipValidation}]");
        return true;
    }

    protected void DoHttpAdapterGET<TResponse>(
        string path, InternalAPISuccessHandler<TResponse> onSuccess, InternalAPIErrorHandler onError, bool i_skipValidation = false)
        where TResponse : QVRESTBaseResponse =>
        httpAdapter.Get(getAPIMethodEndpointUrl(path) ?? "", Answer(onSuccess, onError, i_skipValidation));

    protected void DoHttpAdapterPOST<TRequest, TResponse>(
        TRequest request, string path, InternalAPISuccessHandler<TResponse> onSuccess, InternalAPIErrorHandler onError,
        bool i_skipValidation = false, IHttpAdapter? http = null)
        where TRequest : QVRESTBaseRequest
        where TResponse : QVRESTBaseResponse
    {
        try
        {
            QVRESTUtils.FixRequestPlatform(request);
            (http ?? httpAdapter).Post(getAPIMethodEndpointUrl(path) ?? "", QVJson.Serialize(request), Answer(onSuccess, onError, i_skipValidation));
        }
        catch (Exception ex)
        {
            var text = "Exception: " + ex.Message;
            onError(QVRESTUtils.CreateGenericResponseParseError(text), text);
        }
    }

    private HttpResponseHandler Answer<TResponse>(
        InternalAPISuccessHandler<TResponse> onSuccess, InternalAPIErrorHandler onError, bool skipValidation)
        where TResponse : QVRESTBaseResponse =>
        RestAnswer.Handler(
            (response, text) =>
            {
                response.RawResponse = text;
                return validateAPISuccessResponse(response, sharedS, skipValidation);
            },
            onSuccess,
            onError);
}
