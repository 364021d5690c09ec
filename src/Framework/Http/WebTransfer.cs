using System.Text;

namespace Quorvel.Framework.Http;

/// <summary>One request in the air, for a routine to look at each frame. Disposing it breaks off what is still running.</summary>
internal sealed class WebTransfer : IDisposable
{
    private readonly CancellationTokenSource cancellation = new();
    private readonly Task<WebResult> task;

    /// <summary>Without a time-out it runs until it is disposed. Without a web address it has failed already.</summary>
    public WebTransfer(HttpMethod method, string url, byte[]? body, IReadOnlyDictionary<string, string>? headers, TimeSpan? timeout = null)
    {
        try
        {
            var request = WebClient.CreateRequest(method, url, body);
            WebClient.AddHeaders(request, headers);
            var token = cancellation.Token;
            task = Task.Run(() => Run(request, timeout ?? Timeout.InfiniteTimeSpan, token));
        }
        catch (UriFormatException ex)
        {
            task = Task.FromResult(new WebResult { Error = ex.Message });
        }
    }

    public bool IsDone => task.IsCompleted;

    public WebResult Result => task.Result;

    public void Dispose()
    {
        cancellation.Cancel();
        cancellation.Dispose();
    }

    private static async Task<WebResult> Run(HttpRequestMessage request, TimeSpan timeout, CancellationToken cancellation)
    {
        try
        {
            using var sent = request;
            using var response = await WebClient.Send(request, timeout, cancellation);
            var bytes = await response.Content.ReadAsByteArrayAsync(cancellation);
            return new WebResult
            {
                IsAnswered = true,
                Error = response.IsSuccessStatusCode ? null : $"HTTP/{response.Version} {(int)response.StatusCode} {response.ReasonPhrase}",
                Text = Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'),
                Bytes = bytes,
                Headers = response.Headers.Concat(response.Content.Headers).ToDictionary(
                    header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
            };
        }
        catch (Exception ex)
        {
            return new WebResult { Error = ex.Message };
        }
    }
}

internal sealed class WebResult
{
    /// <summary>Null when all went well.</summary>
    public string? Error { get; init; }

    /// <summary>A server answered, if only with an error status.</summary>
    public bool IsAnswered { get; init; }
    public string Text { get; init; } = "";
    public byte[] Bytes { get; init; } = [];
    public IReadOnlyDictionary<string, string>? Headers { get; init; }
}
