/*
 * Runs the whole game without a display, in a temporary player folder, then deletes the player's
 * data and looks at what is left there. Start points the static folder and stage at fresh ones,
 * and Run steps frames until the game has come far enough. A test then deletes, quits, and lists
 * the folder, in that order, so that anything written on the way out is found too. The largest
 * test adds a local server to see that nothing more is sent.
 */
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Store;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

/// <summary>Who deletes his data is forgotten, whatever the game was doing and however its servers behave.</summary>
public sealed class DeletedDataTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly LocalServer server = new();
    /// <summary>
    /// The server's handler adds to it while the test reads it, so it has to bear use from several
    /// threads.
    /// </summary>
    private readonly System.Collections.Concurrent.ConcurrentQueue<string> received = [];

    public void Dispose()
    {
        // The game stops before its server and folder are taken away. The tests have usually quit
        // by then, so Quit must bear a second call.
        Stage.Current.Quit();
        ServiceSettings.Values = new Dictionary<string, string>();
        server.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// The rows are a server that answers late with an error that invites another try, one whose
    /// handler gives null at once, and one that never answers.
    /// </summary>
    [Theory]
    [InlineData(200, true)]
    [InlineData(0, false)]
    [InlineData(Timeout.Infinite, true)]
    public void NothingIsLeftAndNothingIsSent(int answersAfter, bool isWell)
    {
        server.Delay = TimeSpan.FromMilliseconds(answersAfter);
        server.Handle = (path, _) =>
        {
            // The path is noted even in the row without an answer, since the test waits for it
            // there as well.
            received.Enqueue(path);
            return !isWell ? null : """{"status":"ERROR","type":"SERVER_ERROR","allowRetry":true}""";
        };
        ServiceSettings.Values = new Dictionary<string, string>
        {
            ["analytics.address"] = server.Address + "/events", ["abtest.address"] = server.Address, ["time.address"] = server.Address + "/time",
            ["verification.address"] = server.Address + "/receipts", ["store.local"] = nameof(LocalStoreMode.AtOnce),
        };
        // Unreadable saves and old reports must neither keep the game from starting nor outlive
        // the deletion.
        File.WriteAllText(folder.File("settings.json"), "broken");
        File.WriteAllText(folder.File("vrim_db.db"), "broken");
        File.WriteAllText(folder.File("Snapshot133"), "A report");
        File.WriteAllText(folder.File("Snapshot134.new"), "Half a report");
        Start();
        Run(() => Contexts.sharedInstance.game is { hasCampSession: true, hasGameState: true } game && game.gameState.currentState == GameState.Camp);
        // With consent given and a purchase made, the game has both events and a receipt to send,
        // which the wait below needs to see.
        new ComplianceDecisions(AppServices.DB).AreTermsAccepted = true;
        AppServices.Analytics.Enable(true);
        GameServices.Shop.Purchase(ConfigManager.GetConfigEntities(ConfigMatcher.IAPConfig).First().iAPConfig.bundleId);
        ReadableCopy.Write();
        LegalPages.Open("tosLink");
        Run(() => received.Contains("/events") && received.Contains("/receipts/android"));

        AppServices.DeleteDataFromDevice();
        // Requests already on their way get a moment to arrive before they are counted; one that
        // comes later fails the test.
        Thread.Sleep(50);
        var count = received.Count;
        // An error, an event, a pause and 200 frames each give the game a chance to write or send
        // something after the deletion.
        ErrorReporting.RecordException("Test", "A fault on the way out");
        AppServices.Analytics.TrackEvent("late", null);
        Stage.Current.SetPaused(true);
        Stage.Current.SetPaused(false);
        for (var i = 0; i < 200; i++)
        {
            Step();
        }

        Stage.Current.Quit();
        Assert.Equal(count, received.Count);
        Assert.Empty(Directory.GetFileSystemEntries(folder.Path));
    }

    /// <summary>The collector of an earlier version may be gone, and what waits for it still there.</summary>
    [Fact]
    public void WhatWaitedForACollectorThatIsGoneIsDeletedToo()
    {
        string[] files = ["kelm_analytics_buffer", "kelm_analytics_store", "kelm_analytics_store.signature"];
        Start();
        Run(() => Contexts.sharedInstance.player.playerDataEntity != null);
        // Written once the game is running, so the start cannot have removed them.
        Array.ForEach(files, file => File.WriteAllText(folder.File(file), "old"));
        AppServices.DeleteDataFromDevice();
        Stage.Current.Quit();
        Assert.Empty(Directory.GetFileSystemEntries(folder.Path));
    }

    /// <summary>The player may have chosen a folder that other programs use.</summary>
    [Fact]
    public void TheLogsOfOtherProgramsStay()
    {
        Start();
        Run(() => Contexts.sharedInstance.player.playerDataEntity != null);
        // Two of these carry names of the game's own logs and must go. The third only shares their
        // ending and must stay.
        Array.ForEach(["game.2.log", "crash.1.log", "backup.log"], file => File.WriteAllText(folder.File(file), "old"));
        AppServices.DeleteDataFromDevice();
        Stage.Current.Quit();
        Assert.Equal([folder.File("backup.log")], Directory.GetFileSystemEntries(folder.Path));
    }

    [Fact]
    public void WhatCannotBeDeletedIsReportedAndKeepsNothingElse()
    {
        Start();
        Run(() => Contexts.sharedInstance.player.playerDataEntity != null);
        // A folder with the name of a file cannot be deleted as a file, which forces a failure.
        // The exception must not keep the other files from being deleted.
        var held = Directory.CreateDirectory(folder.File("My data.txt")).FullName;
        Assert.Throws<AggregateException>(AppServices.DeleteDataFromDevice);
        Stage.Current.Quit();
        Assert.Equal([held], Directory.GetFileSystemEntries(folder.Path));
    }

    /// <summary>The start waits a quarter of a minute for a clock that does not answer.</summary>
    private static void Run(Func<bool> isReached)
    {
        // 3000 frames are 50 seconds of game time, well beyond that wait.
        for (var i = 0; i < 3000 && !isReached(); i++)
        {
            Step();
        }

        Assert.True(isReached(), "The game did not get there.");
    }

    private static void Step()
    {
        Stage.Current.Step(1f / 60f);
        Stage.Current.EndFrame();
        // Frames pass faster than real time here, so this leaves the server and background work a
        // moment to get on.
        Thread.Sleep(1);
    }

    private void Start()
    {
        PlayerFolder.Current = folder.Path;
        Stage.Current = new Stage();
        var game = new ShadeforgeGame();
        game.Register();
        game.Start(new GameHost { Stage = Stage.Current, Sound = new SilentSoundPlayer(), IsHeadless = true });
    }
}
