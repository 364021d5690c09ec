/*
 * Sends web requests as tasks and gives back the HttpResponseMessage. The public methods only
 * choose the method, body and headers; they all end in the private Send, which builds the request,
 * applies the default headers and the time-out, and wraps failures in one kind of exception.
 */
using System.Text;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Http;

public sealed class HttpAdapterAsyncImpl(float timeoutValue = HttpAdapterAsyncImpl.DEFAULT_REQUEST_TIMEOUT) : IHttpAdapterAsync
{
    public const float DEFAULT_REQUEST_TIMEOUT = 5f;

    private IReadOnlyDictionary<string, string> defaultHeaders = new Dictionary<string, string>();

    /// <summary>
    /// Null keeps the headers set before. The dictionary is held by reference and read anew for
    /// each request, so later changes to it affect later calls.
    /// </summary>
    public void SetDefaultRequestHeaders(IReadOnlyDictionary<string, string>? i_headers) => defaultHeaders = i_headers ?? defaultHeaders;

    public Task<HttpResponseMessage> Get(string i_url, CancellationToken cancellation = default) =>
        Send(HttpMethod.Get, i_url, null, null, cancellation);

    public Task<HttpResponseMessage> Post(string i_url, byte[] i_payload, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default) =>
        Send(HttpMethod.Post, i_url, i_payload, i_headers, cancellation);

    public Task<HttpResponseMessage> Put(string i_url, byte[] i_payload, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default) =>
        Send(HttpMethod.Put, i_url, i_payload, i_headers, cancellation);

    /// <summary>
    /// The text is encoded inside the lambda, so a failure there is wrapped like a failed request.
    /// </summary>
    public Task<HttpResponseMessage> Put(string i_url, string i_payload, string i_mediaType, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default) =>
        Send(() => WebClient.CreateRequest(HttpMethod.Put, i_url, Encoding.UTF8.GetBytes(i_payload), i_mediaType), i_headers, cancellation);

    public Task<HttpResponseMessage> Send(HttpMethod i_method, string i_url, byte[]? i_payload, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default) =>
        Send(() => WebClient.CreateRequest(i_method, i_url, i_payload), i_headers, cancellation);

    /// <summary>
    /// Takes a factory instead of a request, so that errors in building it, too, fall inside the
    /// try.
    /// </summary>
    private async Task<HttpResponseMessage> Send(
        Func<HttpRequestMessage> create, IReadOnlyDictionary<string, string>? headers, CancellationToken cancellation)
    {
        try
        {
            using var request = create();
            WebClient.AddHeaders(request, defaultHeaders);
            WebClient.AddHeaders(request, headers);
            // Awaited here, not returned as a task, because the using would otherwise dispose the
            // request while it is still being sent.
            return await WebClient.Send(request, TimeSpan.FromSeconds(timeoutValue), cancellation).ConfigureAwait(false);
        }
        catch (Exception ex) when (!cancellation.IsCancellationRequested)
        {
            // If the caller's token is cancelled, the filter does not match and the exception
            // passes through unwrapped.
            throw QVExceptionHelper.CreateException(QVCoreErrors.HTTP_ADAPTER_EXCEPTION, ex);
        }
    }
}
