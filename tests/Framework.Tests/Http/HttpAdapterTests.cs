/*
 * Drives the HTTP adapters against a LocalServer and checks which text, error and payload each
 * reports for a good answer, an error status, a dropped connection and a slow one. The callback
 * adapters answer while the current stage is stepped, so a test starts a call and then lets
 * WaitForAnswer alternate short sleeps with steps until Receive has filled the answer field. The
 * task adapter is awaited directly and needs no steps. Stage.Current is process-wide, which is why
 * the class belongs to the GlobalState collection.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Tests.Http;

[Collection(GlobalState.Name)]
public sealed class HttpAdapterTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so a TimeScale changed in one test cannot
    /// reach the next.
    /// </summary>
    private readonly Stage stage = Stage.Current = new Stage();
    private readonly LocalServer server = new();

    /// <summary>
    /// Null means that no callback has come yet. WaitForAnswer relies on this, so a second call
    /// within one test would need it cleared first.
    /// </summary>
    private (string Text, HttpError Error, string? Payload, string? Header)? answer;

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("/ok", "hello", HttpError.None, null)]
    [InlineData("/page", "<html>Please log in</html>", HttpError.None, null)]
    [InlineData("/error", "HTTP/1.1 404 Not Found", HttpError.Client, """{"status":"error","errorCode":10001,"errorMessage":"gone"}""")]
    [InlineData("/drop", null, HttpError.Network, "")]
    [InlineData("/slow", "No answer within 1 s", HttpError.Network, "")]
    public void The_web_request_tells_a_broken_connection_from_an_error_status(string path, string? text, HttpError error, string? payload)
    {
        // The /slow row gives a limit of 0.3 s and yet expects "1 s" in the message, so the text
        // does not show the fraction.
        new HttpAdapterWebRequestImpl(new RoutineControllerImpl(), Patience(path)).Get(server.Address + path, Receive);

        WaitForAnswer();
        // The /drop row passes null because its message is not pinned down; the answer is then
        // compared with itself.
        Assert.Equal(text ?? answer!.Value.Text, answer!.Value.Text);
        Assert.Equal((error, payload), (answer.Value.Error, answer.Value.Payload));
    }

    [Theory]
    [InlineData("/ok", "hello", HttpError.None, null)]
    [InlineData("/error", """{"status":"error","errorCode":10001,"errorMessage":"gone"}""", HttpError.Client, "HTTP/1.1 404 Not Found")]
    [InlineData("/slow", "Timeout", HttpError.Timeout, "Timeout")]
    public void The_download_gives_the_body_as_text_and_the_error_as_payload(string path, string text, HttpError error, string? payload)
    {
        // Text and payload swap places compared with the web request adapter: here the body is the
        // text and the status line the payload. A timeout also has its own error value instead of
        // Network.
        new HttpAdapterEngineImpl(new RoutineControllerImpl(), Patience(path)).Get(server.Address + path, Receive);

        WaitForAnswer();
        Assert.Equal((text, error, payload), (answer!.Value.Text, answer.Value.Error, answer.Value.Payload));
    }

    [Fact]
    public async Task A_download_that_ran_out_of_time_hangs_up_and_waits_while_the_game_stands_still()
    {
        new HttpAdapterEngineImpl(new RoutineControllerImpl(), 0.3f).Get(server.Address + "/slow", Receive);
        // The 100 steps of 0.1 s would make 10 s, far beyond the limit of 0.3 s, but a TimeScale
        // of 0 turns them into no game time at all.
        stage.Clock.TimeScale = 0;
        for (var i = 0; i < 100; i++)
        {
            stage.Step(0.1f);
        }

        Assert.Null(answer);

        // On a busy machine the call may still be under way.
        await server.SlowCallerCame.Task.WaitAsync(TimeSpan.FromSeconds(30));
        // Time may run on only after the server has seen the call. Otherwise the adapter could
        // give up before connecting, and SlowCallerLeft would never complete.
        stage.Clock.TimeScale = 1;
        WaitForAnswer();
        await server.SlowCallerLeft.Task.WaitAsync(TimeSpan.FromSeconds(30));
    }

    [Theory]
    [InlineData("POST")]
    [InlineData("PUT")]
    public void A_body_arrives_and_headers_come_back_when_asked_for(string method)
    {
        var adapter = new HttpAdapterEngineImpl(new RoutineControllerImpl());
        if (method == "POST")
        {
            // The umlaut and the sharp s come back intact only if both directions agree on the
            // encoding.
            adapter.Post(server.Address + "/ok", "Grüße", Receive, i_includeHTTPHeadersInCallback: true);
        }
        else
        {
            adapter.Put(server.Address + "/ok", "Grüße", Receive, i_includeHTTPHeadersInCallback: true);
        }

        WaitForAnswer();
        Assert.Equal(method + " Grüße", answer!.Value.Text);
        Assert.Equal("yes", answer.Value.Header);
    }

    [Fact]
    public void A_download_without_a_body_is_a_question()
    {
        // The typed default picks the byte[] overload with a null body. The server then says
        // "hello", as it does to a Get, instead of echoing method and body.
        new HttpAdapterEngineImpl(new RoutineControllerImpl()).Post(server.Address + "/ok", default(byte[]), Receive);
        WaitForAnswer();
        Assert.Equal("hello", answer!.Value.Text);
    }

    [Theory]
    [InlineData("")]
    [InlineData("/v2/accept")]
    [InlineData("file:///etc/passwd")]
    public void Without_a_web_address_a_call_fails_on_the_next_frame(string address)
    {
        new HttpAdapterEngineImpl(new RoutineControllerImpl()).Get(address, Receive);
        // The failure must not be reported from inside Get, so that callers see the same order of
        // events as with a real answer.
        Assert.Null(answer);

        stage.Step(0.016f);

        Assert.Equal(HttpError.Client, answer?.Error);
    }

    [Fact]
    public async Task The_task_adapter_answers_error_statuses_and_raises_what_fails_on_the_way()
    {
        // An error status is an ordinary response here; only a call that gets no response throws.
        using var notFound = await new HttpAdapterAsyncImpl(Patience("/error")).Get(server.Address + "/error");
        Assert.Equal(404, (int)notFound.StatusCode);

        var adapter = new HttpAdapterAsyncImpl(Patience("/slow"));
        var timeout = await Assert.ThrowsAsync<QVException>(() => adapter.Get(server.Address + "/slow"));
        Assert.Equal(QVCoreErrors.HTTP_ADAPTER_EXCEPTION, timeout.ErrorCode);
        Assert.IsType<TimeoutException>(timeout.RootException);
        await Assert.ThrowsAsync<QVException>(() => adapter.Get("/no/address"));
    }

    [Fact]
    public void Waits_grow_up_to_their_limit()
    {
        // Each wait is the last one times 1.5, cut at the limit: 3375 * 1.5 would be 5062.5, so
        // 5000 is given from then on.
        var backOff = new ExponentialBackOff(1000, 5000, 1.5f);
        Assert.Equal([1000, 1500, 2250, 3375, 5000, 5000], Enumerable.Range(0, 6).Select(_ => backOff.Next()));

        var usual = new ExponentialBackOff();
        Assert.Equal([500, 2000, 8000, 32000, 128000, 512000, 2048000, 3600000, 3600000], Enumerable.Range(0, 9).Select(_ => usual.Next()));
    }

    /// <summary>Only what never comes is waited for briefly: the machine may be busy.</summary>
    private static float Patience(string path) => path == "/slow" ? 0.3f : 30f;

    private void Receive(string text, HttpError error, byte[]? bytes, string? payload, IReadOnlyDictionary<string, string>? headers) =>
        answer = (text, error, payload, headers?.GetValueOrDefault("X-Test"));

    private void WaitForAnswer()
    {
        // Allows about 30 s of real time. The sleep gives the network time to work, and the step
        // moves the routines and their timeouts on by the same 10 ms.
        for (var i = 0; i < 3000 && answer is null; i++)
        {
            Thread.Sleep(10);
            stage.Step(0.01f);
        }

        Assert.NotNull(answer);
    }
}
