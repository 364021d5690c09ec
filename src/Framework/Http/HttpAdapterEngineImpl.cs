using System.Collections;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Http;

/// <summary>
/// Counts its time-out in game time, so a call waits as long as the game stands still. A failed GET or POST gives
/// what was downloaded as the text and the error as the payload. A POST without a body goes out as a GET.
/// </summary>
public sealed class HttpAdapterEngineImpl(IRoutineController routineController, float timeoutValue = HttpAdapterBaseImpl.DEFAULT_REQUEST_TIMEOUT)
    : HttpAdapterBaseImpl(routineController, timeoutValue)
{
    protected override IEnumerator ProcessRequest(RequestData request) =>
        request.Method == HttpMethod.Put ? RunWebRequest(request, HttpError.Client) : Download(request);

    private static IEnumerator Download(RequestData request)
    {
        var method = request.Body is null ? HttpMethod.Get : HttpMethod.Post;
        using var transfer = new WebTransfer(method, request.Url, request.Body, request.Headers);
        var timer = 0f;
        do
        {
            if (timer > request.Timeout)
            {
                ProcessResponse(request, ResponseData.TimeoutResponse);
                yield break;
            }

            timer += Stage.Current.Clock.DeltaTime;
            yield return null;
        }
        while (!transfer.IsDone);

        var result = transfer.Result;
        ProcessResponse(request, new ResponseData
        {
            Body = result.Text,
            RawBody = result.Bytes,
            Headers = result.Headers,
            ErrorType = result.Error is null ? HttpError.None : HttpError.Client,
            ErrorMessage = result.Error,
        });
    }
}
