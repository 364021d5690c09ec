using System.Net;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class TimeServiceTests
{
    private readonly Stage stage = Stage.Current = new Stage();

    [Fact]
    public void Without_a_server_the_time_of_the_device_counts()
    {
        var time = new TimeService();
        var answer = Ask(time);

        Assert.True(answer);
        Assert.True(time.IsConnected);
        Assert.Equal(0, time.TimeDifference);
    }

    [Fact]
    public void The_servers_clock_holds_until_it_is_heard_again_and_nonsense_changes_nothing()
    {
        var answers = new Queue<string>(
        [
            $$"""{"responseTimestamp":{{TimeUtils.GetEpochTimestamp() + 3600}}}""",
            "<html>Please log in</html>",
            """{"status":"ok"}""",
        ]);
        using var server = new HttpListener();
        var address = $"http://127.0.0.1:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        _ = Task.Run(async () =>
        {
            while (answers.TryDequeue(out var answer))
            {
                using var response = (await server.GetContextAsync()).Response;
                response.OutputStream.Write(System.Text.Encoding.UTF8.GetBytes(answer));
            }
        });

        var time = new TimeService(address);
        Assert.True(Ask(time));
        Assert.InRange(time.TimeDifference, 3590, 3600);

        for (var i = 0; i < 2; i++)
        {
            Assert.False(Ask(time));
            Assert.False(time.IsConnected);
            Assert.InRange(time.GetServerTime() - TimeUtils.GetEpochTimestamp(), 3590, 3600);
        }
    }

    private static int FreePort()
    {
        using var listener = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private bool Ask(TimeService time)
    {
        bool? answer = null;
        time.CheckServerTime(_ => answer = true, _ => answer = false);
        Assert.Null(answer);
        for (var i = 0; i < 1000 && answer is null; i++)
        {
            stage.Step(0.01f);
            Thread.Sleep(5);
        }

        return answer ?? throw new TimeoutException();
    }
}
