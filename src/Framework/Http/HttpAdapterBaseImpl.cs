/*
 * Gives the callback-style web calls their common course. Each public method ends in Start, which
 * packs the arguments into a RequestData and hands the routine from ProcessRequest to the routine
 * controller. Subclasses supply ProcessRequest, either by using RunWebRequest or with a loop of
 * their own that ends in ProcessResponse. The callback is invoked from inside the routine, so
 * nothing is reported before the controller runs it.
 */
using System.Collections;
using System.Text;
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Http;

/// <summary>Turns each call into a request that runs as a routine until its answer is there.</summary>
public abstract class HttpAdapterBaseImpl(IRoutineController routineController, float timeoutValue = HttpAdapterBaseImpl.DEFAULT_REQUEST_TIMEOUT)
    : IHttpAdapter
{
    public const float DEFAULT_REQUEST_TIMEOUT = 5f;

    /// <summary>
    /// With i_onlyBytes a successful answer has an empty text, and the content comes in the bytes
    /// alone.
    /// </summary>
    public void Get(string i_url, HttpResponseHandler? i_callback, bool i_onlyBytes = false, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null) =>
        Start(HttpMethod.Get, i_url, null, i_callback, i_includeHTTPHeadersInCallback, i_headers, i_onlyBytes);

    public void Post(string i_url, byte[]? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null) =>
        Start(HttpMethod.Post, i_url, i_payload, i_callback, i_includeHTTPHeadersInCallback, i_headers);

    public void Post(string i_url, string? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null)
    {
        // Null counts as empty here. The overload for bytes has no such check: a null or empty
        // array still starts a request.
        if (!string.IsNullOrEmpty(i_payload))
        {
            Post(i_url, Encoding.UTF8.GetBytes(i_payload), i_callback, i_includeHTTPHeadersInCallback, i_headers);
        }
    }

    public void Put(string i_url, byte[]? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null) =>
        Start(HttpMethod.Put, i_url, i_payload, i_callback, i_includeHTTPHeadersInCallback, i_headers);

    public void Put(string i_url, string? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null)
    {
        if (!string.IsNullOrEmpty(i_payload))
        {
            Put(i_url, Encoding.UTF8.GetBytes(i_payload), i_callback, i_includeHTTPHeadersInCallback, i_headers);
        }
    }

    /// <summary>
    /// Start calls this once for each request. The routine must invoke the callback on every way
    /// out, since nothing else reports to the caller.
    /// </summary>
    protected abstract IEnumerator ProcessRequest(RequestData request);

    /// <summary>
    /// Puts the parts of the answer in the callback's order. Headers are passed only if the caller
    /// asked for them; otherwise that argument is null.
    /// </summary>
    protected static void ProcessResponse(RequestData request, ResponseData response) =>
        request.Callback?.Invoke(
            request.BinaryResponse ? "" : response.Body,
            response.ErrorType,
            response.RawBody,
            response.ErrorMessage,
            request.IgnoreResponseHeaders ? null : response.Headers);

    /// <summary>
    /// Runs the request under a real-time limit of whole seconds. A failure gives the error as the text and what was
    /// downloaded as the payload; running out of time counts as a broken connection.
    /// </summary>
    protected static IEnumerator RunWebRequest(RequestData request, HttpError connectionError)
    {
        // Rounded up, so a limit of 2.2 seconds becomes 3 and never 0 for a positive fraction. The
        // using keeps the transfer open across the yields until the routine ends.
        using var transfer = new WebTransfer(
            request.Method, request.Url, request.Body, request.Headers, TimeSpan.FromSeconds(Math.Ceiling(request.Timeout)));
        // Yields before the first check, so even a transfer that is done at once is answered in a
        // later step.
        do
        {
            yield return null;
        }
        while (!transfer.IsDone);

        var result = transfer.Result;
        if (result.Error is null)
        {
            // ErrorType is left out and so is None, the enum's zero value.
            ProcessResponse(request, new ResponseData { Body = result.Text, RawBody = result.Bytes, Headers = result.Headers });
            yield break;
        }

        // Does not go through ProcessResponse, because the error takes the place of the text and
        // must be kept even for a request that wants only bytes. An answer with an error status is
        // Client; without an answer the subclass decides through connectionError, either Network
        // or Client.
        request.Callback?.Invoke(
            result.Error,
            result.IsAnswered ? HttpError.Client : connectionError,
            result.Bytes,
            result.Text,
            request.IgnoreResponseHeaders ? null : result.Headers);
    }

    /// <summary>
    /// Turns includeHeaders into its opposite, IgnoreResponseHeaders, which the response side
    /// checks.
    /// </summary>
    private void Start(HttpMethod method, string url, byte[]? body, HttpResponseHandler? callback, bool includeHeaders,
        IReadOnlyDictionary<string, string>? headers, bool onlyBytes = false) =>
        routineController.Start(ProcessRequest(new RequestData
        {
            Method = method,
            Url = url,
            Body = body,
            Headers = headers,
            Callback = callback,
            BinaryResponse = onlyBytes,
            IgnoreResponseHeaders = !includeHeaders,
            Timeout = timeoutValue,
        }));

    protected sealed class RequestData
    {
        public required HttpMethod Method { get; init; }
        public required string Url { get; init; }
        public byte[]? Body { get; init; }
        public IReadOnlyDictionary<string, string>? Headers { get; init; }
        public HttpResponseHandler? Callback { get; init; }
        public bool BinaryResponse { get; init; }
        public bool IgnoreResponseHeaders { get; init; }
        /// <summary>
        /// In seconds. RunWebRequest rounds it up, while HttpAdapterEngineImpl compares it as it is
        /// with the summed frame times.
        /// </summary>
        public float Timeout { get; init; }
    }

    protected sealed class ResponseData
    {
        /// <summary>
        /// One instance serves all requests, which works because its properties can be set only at
        /// creation. It has neither bytes nor headers, and a request for bytes alone gets an empty
        /// text, so the error type is the sure sign of a time-out.
        /// </summary>
        public static ResponseData TimeoutResponse { get; } = new() { Body = "Timeout", ErrorType = HttpError.Timeout, ErrorMessage = "Timeout" };

        public string Body { get; init; } = "";
        public byte[]? RawBody { get; init; }
        public IReadOnlyDictionary<string, string>? Headers { get; init; }
        public HttpError ErrorType { get; init; }
        public string? ErrorMessage { get; init; }
    }
}
