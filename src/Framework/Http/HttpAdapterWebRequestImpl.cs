using System.Collections;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Http;

/// <summary>Counts its time-out in real time and tells a broken connection from an error status.</summary>
public sealed class HttpAdapterWebRequestImpl(IRoutineController routineController, float timeoutValue = HttpAdapterBaseImpl.DEFAULT_REQUEST_TIMEOUT)
    : HttpAdapterBaseImpl(routineController, timeoutValue)
{
    protected override IEnumerator ProcessRequest(RequestData request) => RunWebRequest(request, HttpError.Network);
}
