/*
 * Plays through the privacy dialogs against a local server and checks which requests reach it. A
 * test sets the server's address and handler first, then calls Start, answers through Hands and
 * lets frames and real time pass with Until or Wait. Until waits for something that must happen,
 * while Wait gives unwanted requests the time to show up. The handlers note what arrives in the
 * received queue, and the assertions compare its content. Calling Start again on the same host
 * stands for the next launch by the same player.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Analytics.Client;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Services;
using static Quorvel.Framework.Tests.Compliance.Hands;
using Environment = System.Environment;

namespace Quorvel.Framework.Tests.Compliance;

/// <summary>What the player's answers mean for servers, however they behave.</summary>
[Collection(GlobalState.Name)]
public sealed class PrivacyServerTests : IDisposable
{
    private readonly PrivacyHost host = new();
    private readonly LocalServer server = new();
    private readonly TemporaryFolder folder = new();
    /// <summary>
    /// The handler adds to it while the test may be counting or searching, hence a concurrent
    /// queue.
    /// </summary>
    private readonly System.Collections.Concurrent.ConcurrentQueue<string> received = [];

    public PrivacyServerTests()
    {
        // The host's field initializer has run by now and remembered the earlier device, which its
        // Dispose restores.
        Device.Current = new TestDevice();
        PlayerFolder.Current = folder.Path;
    }

    public void Dispose()
    {
        // The stage quits while services, server and folder still exist, as quitting may still use
        // them.
        Stage.Current.Quit();
        TimeUtils.Clock = TimeProvider.System;
        KA.Reset();
        host.Dispose();
        server.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// The rows are a prompt server, a slow one, one that answers with a login page, and one that
    /// does not answer at all. The refusal must hold for all four.
    /// </summary>
    [Theory]
    [InlineData(0, "ok")]
    [InlineData(300, "ok")]
    [InlineData(0, "<html>Please log in</html>")]
    [InlineData(Timeout.Infinite, "")]
    public void WhoRefusesIsLeftAloneUntilHeAllowsItAgain(int answersAfter, string answer)
    {
        server.Delay = TimeSpan.FromMilliseconds(answersAfter);
        ServiceSettings.Values = new Dictionary<string, string> { ["analytics.address"] = server.Address };
        // The lambda captures the parameter itself, so assigning answer further down changes what
        // the server replies from then on.
        server.Handle = (_, body) =>
        {
            received.Enqueue(body);
            return answer;
        };
        // Begins with an accepted status, so that turning ads off later is a change from yes to
        // no.
        Start().CCPA = ConsentStatus.ACCEPT;
        Press("ACCEPT");
        Track("before");
        Until(() => !received.IsEmpty);
        Choose("DON'T SELL MY PERSONAL INFORMATION", "Turn OFF relevant ads");

        // What was on its way is there by now.
        Wait(50);
        // The mark for the rest of the test: nothing may be added to it until the player allows
        // sharing again.
        var count = received.Count;
        Track("after");
        var clock = new Later();
        TimeUtils.Clock = clock;
        Stage.Current.SetPaused(true);
        // Moved on between pause and return, so the application seems to have been away for ten
        // minutes. The wait of 400 ms then outlasts the slow row's delay of 300.
        clock.Minutes = 10;
        Stage.Current.SetPaused(false);
        Wait(400);
        Stage.Current.Quit();
        Start();
        Track("at the next start");
        Wait(50);
        Assert.Equal(count, received.Count);
        // Events tracked after the refusal must not wait on disk for a later launch either.
        Assert.False(File.Exists(folder.File("kelm_analytics_buffer")));

        (server.Delay, answer) = (TimeSpan.Zero, "ok");
        Choose("ENABLE LIMITED DATA SHARING", "Turn ON relevant ads");
        Track("again");
        Until(() => received.Any(body => body.Contains("again")));
        // Skipping the first count requests leaves only what came after the new consent, in order.
        // The two events tracked during the refusal are not delivered late.
        Assert.Equal(["l", "change_ccpa_consent_status consent_on", "ccpa_consent_notice close", "again"], received.Skip(count).Select(Name));
        Assert.DoesNotContain(received, body => body.Contains("after") || body.Contains("next start"));
    }

    /// <summary>The server knows of the acceptance only after a while, and writes its time without a zone.</summary>
    [Theory]
    [InlineData("Asia/Tokyo", -1, false)]
    [InlineData("Asia/Tokyo", 1, true)]
    [InlineData("America/New_York", -1, false)]
    [InlineData("America/New_York", 1, true)]
    public void TermsThatChangedLaterAreToBeAcceptedAnew(string zone, int hoursAfterAcceptance, bool isAsked)
    {
        // With the terms amended at 11:00 UTC the acceptance at 12:00 still counts, with 13:00 it
        // does not. Read as Tokyo time, 12:00 would be 03:00 UTC and the player would be asked
        // needlessly; read as New York time it would be 17:00 UTC and the question would be left
        // out.
        var acceptance = new DateTime(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc);
        var isAccepted = false;
        ServiceSettings.Values = new Dictionary<string, string> { ["compliance.address"] = server.Address, ["compliance.key"] = PrivacyHost.Secret };
        server.Handle = (path, body) =>
        {
            if (path == "/legal/amended")
            {
                var version = TimeUtils.ToEpochSeconds(acceptance.AddHours(hoursAfterAcceptance)).ToString(CultureInfo.InvariantCulture);
                return PrivacyHost.Sign(new GetLastAmendedLegalRESTResponse { Version = version });
            }

            if (path == "/accept")
            {
                // A request for user data that overtakes this delay would be answered without the
                // time of acceptance.
                Thread.Sleep(100);
                isAccepted = true;
            }

            received.Enqueue(path);
            return PrivacyHost.Answer(body, more: isAccepted ? new JsonObject { ["policyAcceptedTime"] = "2026-03-01 12:00:00" } : null);
        };
        var before = Environment.GetEnvironmentVariable("TZ");
        try
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            // .NET caches the local time zone, so a changed TZ has no effect until the cache is
            // cleared. The same holds when it is put back.
            TimeZoneInfo.ClearCachedData();
            var decisions = Start();
            Press("ACCEPT");
            Until(() => received.Contains("/get-user-data"));
            Wait(100);
            Assert.True(decisions.WasLegalVersionSynced);
            Start();
            // Either outcome ends the wait, and the next line checks that it was the right one.
            Until(() => host.HasBooted || Find("ACCEPT") != null);
            Assert.Equal(isAsked, Find("ACCEPT") != null);
            // Covers both starts, so the second sends neither request again. Requests for the
            // amended version are missing because the handler returns before noting them.
            Assert.Equal(["/accept", "/get-user-data"], received);
        }
        finally
        {
            Environment.SetEnvironmentVariable("TZ", before);
            TimeZoneInfo.ClearCachedData();
        }
    }

    private static void Choose(string entry, string turn)
    {
        ServiceLocator.GetService<IComplianceService>().ShowPrivacyPolicySettings();
        Press(entry);
        Press(turn);
        Press("Confirm");
    }

    private static void Track(string name) => ServiceLocator.GetService<IAnalyticsService>().TrackEvent(name, null);

    private static void Wait(int milliseconds)
    {
        for (var i = 0; i < milliseconds; i += 10)
        {
            Steps(1);
            Thread.Sleep(10);
        }
    }

    /// <summary>
    /// Gives an event a short name for comparison: its ev, or e where d has no ev. A gdpr_funnel
    /// event is named by type and step, as in "ccpa_consent_notice close".
    /// </summary>
    private static string Name(string body)
    {
        var found = QVJson.Deserialize<Event>(body)!;
        return found.d.GetValueOrDefault("ev") is not { } name ? found.e : name == "gdpr_funnel" ? $"{found.p!["type"]} {found.p["step"]}" : name;
    }

    private ComplianceDecisions Start()
    {
        KA.Reset();
        return host.Start(new ComplianceOptions { AsksPlayer = true }, new KelmAnalyticsAdapter());
    }

    /// <summary>
    /// Runs with the real time plus an offset, so the clock keeps moving after a jump.
    /// </summary>
    private sealed class Later : TimeProvider
    {
        public int Minutes { get; set; }
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddMinutes(Minutes);
    }
}
