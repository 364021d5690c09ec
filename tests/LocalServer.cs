using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quorvel.Tests;

/// <summary>
/// A web server of this machine that answers by path: "/ok" echoes the body (or says "hello"), "/error" answers 404
/// with a JSON body, "/page" answers with a web page, "/slow" never ends and "/drop" hangs up. Whoever sets
/// <see cref="Handle"/> answers everything himself.
/// </summary>
internal sealed class LocalServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource end = new();

    /// <summary>No proxy finds the way back to this machine.</summary>
    static LocalServer() => HttpClient.DefaultProxy = new WebProxy();

    public LocalServer()
    {
        listener.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}";
        _ = Accept();
    }

    public string Address { get; }

    /// <summary>Gets path and body; null answers "500".</summary>
    public Func<string, string, string?>? Handle { get; set; }

    /// <summary>How long callers wait for what <see cref="Handle"/> says; infinite for no answer at all.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Completes when "/slow" was called.</summary>
    public TaskCompletionSource SlowCallerCame { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Completes when the caller of "/slow" has hung up.</summary>
    public TaskCompletionSource SlowCallerLeft { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public void Dispose()
    {
        end.Cancel();
        listener.Dispose();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                _ = Answer(await listener.AcceptTcpClientAsync(end.Token));
            }
        }
        catch (OperationCanceledException)
        {
        }
    }

    private async Task Answer(TcpClient client)
    {
        using (client)
        {
            var stream = client.GetStream();
            // One letter for each byte, so that the length of the body counts letters.
            var reader = new StreamReader(stream, Encoding.Latin1);
            var request = (await reader.ReadLineAsync(end.Token))!.Split(' ');
            var length = 0;
            while (await reader.ReadLineAsync(end.Token) is { Length: > 0 } header)
            {
                if (header.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase))
                {
                    length = int.Parse(header.Split(':')[1]);
                }
            }

            var body = new char[length];
            if (length > 0)
            {
                await reader.ReadBlockAsync(body, end.Token);
            }

            var answer = request[1] switch
            {
                _ when Handle != null => Handle(request[1], new string(body)) is { } text ? ("200 OK", text) : ("500 Internal Server Error", ""),
                "/ok" => ("200 OK", length > 0 ? $"{request[0]} {new string(body)}" : "hello"),
                "/error" => ("404 Not Found", """{"status":"error","errorCode":10001,"errorMessage":"gone"}"""),
                "/page" => ("200 OK", "<html>Please log in</html>"),
                _ => default,
            };
            await Task.Delay(Delay, end.Token);
            if (request[1] == "/slow")
            {
                SlowCallerCame.TrySetResult();
                try
                {
                    await reader.ReadAsync(new char[1], end.Token);
                }
                catch (IOException)
                {
                    // Callers may also hang up without a farewell.
                }

                SlowCallerLeft.TrySetResult();
            }

            if (answer.Item1 is not null)
            {
                await stream.WriteAsync(Encoding.Latin1.GetBytes(
                    $"HTTP/1.1 {answer.Item1}\r\nX-Test: yes\r\nConnection: close\r\nContent-Length: {answer.Item2.Length}\r\n\r\n{answer.Item2}"), end.Token);
            }
        }
    }
}
