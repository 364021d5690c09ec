using Quorvel.Framework.Core;

namespace Quorvel.Framework.Http;

/// <summary>
/// Web calls as tasks, from any thread. An answer with an error status is an answer; what fails on the way raises a
/// <see cref="QVException"/> whose root exception tells the cause.
/// </summary>
public interface IHttpAdapterAsync
{
    /// <summary>Headers of every later request. Null changes nothing.</summary>
    void SetDefaultRequestHeaders(IReadOnlyDictionary<string, string>? i_headers);

    Task<HttpResponseMessage> Get(string i_url, CancellationToken cancellation = default);

    Task<HttpResponseMessage> Post(string i_url, byte[] i_payload, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default);

    Task<HttpResponseMessage> Put(string i_url, byte[] i_payload, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default);

    Task<HttpResponseMessage> Put(string i_url, string i_payload, string i_mediaType, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default);

    Task<HttpResponseMessage> Send(HttpMethod i_method, string i_url, byte[]? i_payload, IReadOnlyDictionary<string, string>? i_headers = null,
        CancellationToken cancellation = default);
}

internal static class HttpAdapterAsyncExtensions
{
    /// <summary>The object in the answer, null when that says so. An error status is an error here.</summary>
    public static async Task<T?> GetJson<T>(this IHttpAdapterAsync http, string i_url)
    {
        using var response = await http.Get(i_url).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        return QVJson.Deserialize<T>(await response.Content.ReadAsStringAsync().ConfigureAwait(false));
    }
}
