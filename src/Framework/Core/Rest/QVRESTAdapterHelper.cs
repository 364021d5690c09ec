using System.Text;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Core;

/// <summary>The settings of one call of <see cref="QVRESTAdapterHelper.DoRESTPost"/>.</summary>
public sealed class AdapterConfig : IValidatable
{
    public string? ServiceModuleName { get; set; }
    public string? SDKVersion { get; set; }

    /// <summary>The base address.</summary>
    public string? URL { get; set; }
    public LogWriter? Logger { get; set; }
    public IHttpAdapter? HttpAdapter { get; set; }
    public string? SharedS { get; set; }

    public bool Validate() =>
        !string.IsNullOrEmpty(ServiceModuleName) && !string.IsNullOrEmpty(SDKVersion) && !string.IsNullOrEmpty(URL)
        && !string.IsNullOrEmpty(SharedS) && Logger is not null && HttpAdapter is not null;
}

/// <summary>Signed calls for clients that do not derive from <see cref="AbstractQVRESTAdapter"/>.</summary>
public static class QVRESTAdapterHelper
{
    public static void DoRESTPost<TRequest, TResponse>(
        AdapterConfig? config, string path, TRequest? request, InternalAPISuccessHandler<TResponse>? onSuccess, InternalAPIErrorHandler? onError)
        where TRequest : QVRESTBaseRequest
        where TResponse : QVRESTBaseResponse
    {
        if (config is null || !config.Validate() || request is null || onSuccess is null || onError is null)
        {
            throw QVExceptionHelper.CreateException(
                QVCoreErrors.PARAMETERS_NULL_OR_CANNOT_BE_VALIDATED, typeof(QVRESTAdapterHelper), "none");
        }

        QVRESTUtils.FixRequestPlatform(request);
        config.HttpAdapter!.Post(
            config.URL + path,
            Encoding.UTF8.GetBytes(QVJson.Serialize(request)),
            RestAnswer.Handler((response, _) => validateAPIResponse(response, config.SharedS!), onSuccess, onError));
    }

    public static bool validateAPIResponse(QVRESTBaseResponse? response, string sharedSecret) =>
        QVRESTUtils.IsSigned(response, sharedSecret);
}
