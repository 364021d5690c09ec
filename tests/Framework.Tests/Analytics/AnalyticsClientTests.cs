/*
 * Tracks events through a whole client, HTTP included, and compares what the local collector
 * receives. Start stands for a launch: a new stage and a new client on the same config and folder,
 * so that unsent events and the session carry over. Stage.Current.Quit ends a launch and comes
 * before a test changes the folder or starts another client. Until steps the stage while the
 * client sends, and the tests move the clock by hand to make time pass.
 */
using Quorvel.Engine.Scene;
using Quorvel.Framework.Analytics.Client;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Http;

namespace Quorvel.Framework.Tests.Analytics;

/// <summary>The client against a collector on this machine.</summary>
[Collection(GlobalState.Name)]
public sealed class AnalyticsClientTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly LocalServer collector = new();
    private readonly System.Collections.Concurrent.ConcurrentQueue<Event> received = [];
    private readonly Clock clock = new();
    private readonly KAConfig config;
    private volatile bool isAway;

    public AnalyticsClientTests()
    {
        collector.Handle = (_, body) =>
        {
            // Without an answer the event counts as not delivered, so the client has to keep it.
            if (isAway)
            {
                return null;
            }

            received.Enqueue(QVJson.Deserialize<Event>(body)!);
            return "ok";
        };
        ServiceSettings.Values = new Dictionary<string, string> { ["analytics.address"] = collector.Address + "/events" };
        TimeUtils.Clock = clock;
        config = new KAConfig
        {
            ApplicationId = "app",
            UserUniqueId = "mole",
            ApplicationVersion = "1.0.0",
            Folder = folder.File(""),
            FileKey = new string('7', 64),
            bufferType = BufferType.ASYNC_THREAD_OPTIMIZED,
        };
    }

    private string[] Names => [.. received.Select(found => found.d.GetValueOrDefault("ev") ?? found.e)];

    public void Dispose()
    {
        // Until then the client may still write into the folder.
        Stage.Current.Quit();
        TimeUtils.Clock = TimeProvider.System;
        ServiceSettings.Values = new Dictionary<string, string>();
        collector.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void EventsArriveInOrderWithWhatIsAddedToAll()
    {
        var client = Start();
        config.AddToPayload("gold", () => "5").AddToPayload("level", () => "1");
        client.TrackEvent("merge", new Dictionary<string, string> { ["level"] = "given" });
        client.TrackRevenue(199, null);
        // Start itself yields i and l, so two tracked events make four.
        Until(() => received.Count == 4);

        Assert.Equal(["i", "l", "merge", "r"], Names);
        var merge = received.ElementAt(2);
        // The level given with the event wins over the added one, while gold, which the event
        // lacks, is filled in.
        Assert.Equal(("mole", "app", "1", "given", "5", "1"), (merge.u, merge.a, merge.s["i"], merge.p!["level"], merge.p["gold"], merge.p["o"]));
        Assert.Null(received.First().p);
        Assert.Equal("199", received.Last().d["amount"]);
    }

    /// <summary>The program may be killed in between: nothing that was tracked gets lost, and the order stays.</summary>
    [Fact]
    public void WhatTheCollectorMissedComesAfterTheNextStart()
    {
        isAway = true;
        var client = Start();
        for (var i = 0; i < 20; i++)
        {
            client.TrackEvent("event " + i, null);
        }

        Until(() => config.isSDKOnline == "0");
        Stage.Current.Quit();
        Assert.Empty(received);

        isAway = false;
        Start();
        // The first launch left i, l and 20 events behind, and the second adds another l: 22 + 1 =
        // 23. There is no second i, as the store in the folder is still intact.
        Until(() => received.Count == 23);
        Assert.Equal(["i", "l", .. Enumerable.Range(0, 20).Select(i => "event " + i), "l"], Names);
    }

    /// <summary>Also when the game, put away, is closed before the player comes back.</summary>
    [Theory]
    [InlineData(299, false, "1", "i l back")]
    [InlineData(300, false, "2", "i l l back")]
    [InlineData(299, true, "1", "i l l back")]
    [InlineData(300, true, "2", "i l l back")]
    public void AfterFiveMinutesAwayANewSessionBegins(int seconds, bool isClosed, string session, string events)
    {
        // 299 seconds keep session 1 and 300 begin session 2, so the limit itself counts as over.
        // A relaunch sends l in either case; without one, l comes only with the new session.
        var client = Start();
        Until(() => !client.HasPendingEvents());
        Stage.Current.SetPaused(true);
        clock.Now += TimeSpan.FromSeconds(seconds);
        if (isClosed)
        {
            Stage.Current.Quit();
            client = Start();
        }
        else
        {
            Stage.Current.SetPaused(false);
        }

        client.TrackEvent("back", null);
        Until(() => Names.Contains("back"));
        Assert.Equal(session, received.Last().s["i"]);
        Assert.Equal(events.Split(' '), Names);
    }

    /// <summary>A machine whose lid was closed tells of the pause only when it wakes.</summary>
    [Fact]
    public void ANightWithTheLidClosedEndsTheSession()
    {
        var client = Start();
        Until(() => !client.HasPendingEvents());
        // The clock jumps before the pause is reported, so the time from pause to resume is zero
        // and cannot reveal the gap.
        clock.Now += TimeSpan.FromHours(10);
        Stage.Current.SetPaused(true);
        client.TrackEvent("a new day", null);
        Stage.Current.SetPaused(false);
        Until(() => received.Count == 4);
        // The event tracked during the pause still belongs to session 1, and only the resume opens
        // session 2.
        Assert.Equal(["i 1 0", "l 1 0", "c 1 0", "l 2 0"], received.Select(found => $"{found.e} {found.s["i"]} {found.s["st"]}"));
    }

    /// <summary>The session of a changed store cannot be trusted, so it is a new installation.</summary>
    [Theory]
    [InlineData("kelm_analytics_store")]
    [InlineData("kelm_analytics_store.signature")]
    public void AStoreChangedByHandCountsAsAbsent(string file)
    {
        var client = Start();
        Until(() => !client.HasPendingEvents());
        // The client must have ended, or it could write over the changed file.
        Stage.Current.Quit();
        File.WriteAllText(folder.File(file), "changed");
        Start();
        Until(() => received.Count == 4);
        // Changing the store or only its signature has the same result: i is sent again and the
        // sessions count from 1.
        Assert.Equal(["i", "l", "i", "l"], Names);
        Assert.Equal("1", received.Last().s["i"]);
    }

    [Fact]
    public void ACollectorThatIsAwayForLongCostsTheOldestEvents()
    {
        isAway = true;
        var client = Start();
        for (var i = 0; i < AbstractBuffer.Limit + 10; i++)
        {
            client.TrackEvent("event " + i, null);
        }

        Stage.Current.Quit();
        // The buffer file holds one event per line. With i and l, 12 events more than the limit
        // came in, and the file holds just the limit.
        Assert.Equal(AbstractBuffer.Limit, File.ReadLines(folder.File("kelm_analytics_buffer")).Count());
    }

    [Fact]
    public void AfterDeletionNothingIsLeftAndNothingComesAnymore()
    {
        var client = Start();
        client.DestroyAnalyticsData();
        client.TrackEvent("late", null);
        Assert.Empty(Directory.GetFiles(folder.File("")));
    }

    private static void Until(Func<bool> isTrue)
    {
        for (var i = 0; !isTrue(); i++)
        {
            // 3000 rounds are 50 seconds of stage time and about three or more of real time.
            Assert.True(i < 3000, "It did not happen.");
            Stage.Current.Step(1 / 60f);
            Thread.Sleep(1);
        }
    }

    private KAnalytics Start()
    {
        Stage.Current = new Stage();
        var client = new KAnalytics(config, new HttpAdapterWebRequestImpl(new RoutineControllerImpl()));
        client.Enable(true);
        return client;
    }

    private sealed class Clock : TimeProvider
    {
        /// <summary>
        /// Stands still until a test moves it, so sessions do not depend on how fast the test runs.
        /// </summary>
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UnixEpoch.AddYears(50);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
