namespace Quorvel.Framework.Http;

public delegate void HttpResponseHandler(
    string i_responseAsText,
    HttpError i_error,
    byte[]? i_responseAsBytes,
    string? i_errorPayload,
    IReadOnlyDictionary<string, string>? i_responseHTTPHeader);

/// <summary>
/// Web calls that answer through a callback on the main thread, in a later frame and exactly once. No failure throws.
/// An empty text is not sent and never answered.
/// </summary>
public interface IHttpAdapter
{
    void Get(string i_url, HttpResponseHandler? i_callback, bool i_onlyBytes = false, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null);

    void Post(string i_url, byte[]? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null);

    void Post(string i_url, string? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null);

    void Put(string i_url, byte[]? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null);

    void Put(string i_url, string? i_payload, HttpResponseHandler? i_callback, bool i_includeHTTPHeadersInCallback = false,
        IReadOnlyDictionary<string, string>? i_headers = null);
}
