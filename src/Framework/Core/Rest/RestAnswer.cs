using Quorvel.Framework.Http;

namespace Quorvel.Framework.Core;

/// <summary>Sorts the answer of a call into its success or its error handler; exactly one of them is called.</summary>
internal static class RestAnswer
{
    public static HttpResponseHandler Handler<TResponse>(
        Func<TResponse, string, bool> isAccepted, InternalAPISuccessHandler<TResponse> onSuccess, InternalAPIErrorHandler onError)
        where TResponse : QVRESTBaseResponse => (text, error, _, payload, _) =>
    {
        if (QVRESTUtils.ParseErrorResponse(text, error, payload) is { } failure)
        {
            onError(failure, text);
            return;
        }

        var response = QVRESTUtils.TryRead<TResponse>(text);
        if (response is null || !isAccepted(response, text))
        {
            onError(QVRESTUtils.CreateGenericResponseParseError(text), text);
            return;
        }

        // A server may refuse with a faultless answer.
        if (response.Status == QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__ERROR)
        {
            onError(QVRESTUtils.TryRead<QVRESTErrorResponse>(text) ?? QVRESTUtils.CreateGenericResponseParseError(text), text);
            return;
        }

        if (string.IsNullOrEmpty(response.Status))
        {
            response.Status = QVRESTConsts.PAYLOAD_KEY__RESPONSE_STATUS__SUCCESS;
        }

        onSuccess(response, text);
    };
}
