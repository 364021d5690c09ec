using System.Net;
using System.Net.Http.Headers;

namespace Quorvel.Framework.Http;

/// <summary>The one HTTP client under every adapter. Server certificates go through the platform's own checks.</summary>
internal static class WebClient
{
    private const int MaxAnswerBytes = 32 * 1024 * 1024;

    private static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        UseCookies = false,
        // A connection kept for ever would never notice that a host has moved.
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = MaxAnswerBytes,
    };

    /// <exception cref="UriFormatException">The address is none: the service has not been configured.</exception>
    public static HttpRequestMessage CreateRequest(HttpMethod method, string url, byte[]? body, string mediaType = "application/json")
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            throw new UriFormatException("The service has no web address");
        }

        var request = new HttpRequestMessage(method, address);
        if (body is not null)
        {
            request.Content = new ByteArrayContent(body) { Headers = { ContentType = new MediaTypeHeaderValue(mediaType) } };
        }

        return request;
    }

    public static void AddHeaders(HttpRequestMessage request, IReadOnlyDictionary<string, string>? headers)
    {
        foreach (var (name, value) in headers ?? new Dictionary<string, string>())
        {
            // Names such as Content-Type belong to the body and are refused here.
            if (!request.Headers.TryAddWithoutValidation(name, value) && request.Content is { } content)
            {
                content.Headers.Remove(name);
                content.Headers.TryAddWithoutValidation(name, value);
            }
        }
    }

    /// <summary>Completes when the whole answer is here.</summary>
    public static async Task<HttpResponseMessage> Send(HttpRequestMessage request, TimeSpan timeout, CancellationToken cancellation)
    {
        using var limit = WebAccess.Limit(cancellation);
        limit.CancelAfter(timeout);
        try
        {
            return await client.SendAsync(request, limit.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            throw new TimeoutException($"No answer within {timeout.TotalSeconds} s");
        }
    }
}
