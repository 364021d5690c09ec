/*
 * Checks how the time service takes the server's answers, with a local server that hands out
 * prepared texts. Ask turns the callbacks into a result by stepping the stage until one of them
 * has run.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

/// <summary>The device's clock and the game's stand still: on a busy machine an answer may take any time.</summary>
public sealed class TimeServiceTests : IDisposable
{
    private readonly Stage stage = Stage.Current = new Stage();

    /// <summary>
    /// The device's time is zero in Unix seconds, so the server's 3600 is at once its time and the
    /// difference.
    /// </summary>
    public TimeServiceTests() => TimeUtils.Clock = new SimulatedClock(DateTimeOffset.UnixEpoch);

    public void Dispose() => TimeUtils.Clock = TimeProvider.System;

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
        var answers = new Queue<string>(["""{"responseTimestamp":3600}""", "<html>Please log in</html>", """{"status":"ok"}"""]);
        using var server = new LocalServer { Handle = (_, _) => answers.Dequeue() };

        var time = new TimeService(server.Address);
        Assert.True(Ask(time));
        Assert.Equal(3600, time.TimeDifference);

        // The two answers left are a web page and JSON without a timestamp. Both count as
        // failures, yet the 3600 heard before stays in force.
        for (var i = 0; i < 2; i++)
        {
            Assert.False(Ask(time));
            Assert.False(time.IsConnected);
            Assert.Equal(3600, time.GetServerTime());
        }
    }

    private bool Ask(TimeService time)
    {
        bool? answer = null;
        time.CheckServerTime(_ => answer = true, _ => answer = false);
        // The answer may not come within the call itself, but only once the stage is stepped.
        Assert.Null(answer);
        SpinWait.SpinUntil(
            () =>
            {
                // A step of no length lets waiting callbacks run without moving the game's time.
                stage.Step(0f);
                return answer != null;
            },
            TimeSpan.FromMinutes(1));
        return answer ?? throw new TimeoutException();
    }
}
