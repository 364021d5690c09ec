/*
 * Starts the game without a window or sound, on a temporary player folder, and drives it frame by
 * frame. Start sets the folder and a new stage before it registers and starts the game; Run then
 * steps that stage until a condition holds or the test fails. The tests differ in what the folder
 * holds, when the game is quit and how the clock moves, and mostly end by checking that the camp
 * is reached.
 */
using Microsoft.Data.Sqlite;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.App;

/// <summary>The whole program but for its window: whatever it finds, the player gets into the camp or is told why not.</summary>
public sealed class StartUpTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    private string Save => folder.File("vrim_db.db");

    /// <summary>
    /// Both flags are checked before the state is read, so it can be asked from the first frame on,
    /// when there is no state yet.
    /// </summary>
    private static bool IsInCamp =>
        Contexts.sharedInstance.game is { hasCampSession: true, hasGameState: true } game && game.gameState.currentState == GameState.Camp;

    public void Dispose()
    {
        // The game has to let go of its database and log before their folder is removed.
        Stage.Current.Quit();
        folder.Dispose();
    }

    [Fact]
    public void ANewPlayerReachesTheCampAndFindsItAgain()
    {
        Start();
        Run(() => IsInCamp);
        GameServices.Wallet.AddCurrency("gem", 7);
        var gems = GameServices.Wallet.GetCurrency("gem");
        Stage.Current.Quit();

        // Whoever copies this one file takes the whole game along.
        Assert.Equal([Save], Directory.GetFiles(folder.Path, "vrim_db*"));

        Start();
        Run(() => IsInCamp);

        Assert.Equal(gems, GameServices.Wallet.GetCurrency("gem"));
        Run(() => !UIManager.Instance!.SplashScreen.Node.Active);
    }

    [Fact]
    public void ADamagedSaveIsSetAsideAndTheGameGoesOn()
    {
        File.WriteAllText(Save, "This was a saved game once.");

        Start();
        Run(() => IsInCamp);

        Assert.StartsWith("This was", File.ReadAllText(folder.File("vrim_db_damaged1.db")));
    }

    [Fact]
    public void ASaveThatStaysShutIsThePlayersDecision()
    {
        // Without pooling the connection really closes at the end of the test; a pooled one would
        // keep the file open while the folder is removed.
        using var other = new SqliteConnection($"Data Source={Save};Pooling=False");
        other.Open();
        using var hold = other.CreateCommand();
        // The open exclusive transaction keeps the game out of the file until the test ends, so
        // the click below has to lead into the camp while the save is still locked.
        hold.CommandText = "PRAGMA locking_mode=EXCLUSIVE; CREATE TABLE storage(file TEXT PRIMARY KEY, data TEXT NOT NULL, writeDate TEXT NOT NULL); BEGIN EXCLUSIVE;";
        hold.ExecuteNonQuery();

        Start();
        Run(() => Buttons().Count == 2);
        Assert.False(IsInCamp);
        Buttons()[1].Click();
        Run(() => IsInCamp);
    }

    [Fact]
    public void LeavingDuringTheSplashScreenHarmsNothing()
    {
        // Quits after one to five frames, to meet the start in different stages. The full start
        // afterwards shows that none of these exits spoilt the folder.
        for (var frames = 1; frames < 6; frames++)
        {
            Start();
            for (var i = 0; i < frames; i++)
            {
                Stage.Current.Step(1f / 60f);
            }

            Stage.Current.SetPaused(true);
            Stage.Current.Quit();
        }

        Start();
        Run(() => IsInCamp);
    }

    [Fact]
    public void EachGameLogsIntoItsOwnFolderAndNoneBringsADeletedOneBack()
    {
        using var other = new TemporaryFolder();
        Start(other.Path);
        Stage.Current.Quit();
        Directory.Delete(other.Path, recursive: true);

        // The log's folder is gone by now: a late line must neither fail nor create it again.
        EngineLog.Info("after the end");
        Assert.False(Directory.Exists(other.Path));

        // It is made again so that a line the second game wrote to the old place would show up as
        // a file there.
        Directory.CreateDirectory(other.Path);
        Start();
        Assert.True(File.Exists(folder.File("game.log")));
        Assert.Empty(Directory.GetFiles(other.Path));
    }

    /// <summary>The machine sleeps while the game runs, or the player puts the window away and perhaps closes it there; right after the start too.</summary>
    [Theory]
    [InlineData(true, 0, false)]
    [InlineData(true, 300, false)]
    [InlineData(false, 0, false)]
    [InlineData(false, 300, false)]
    [InlineData(false, 300, true)]
    public void TimeAwayIsCountedOnce(bool isAsleep, int framesBefore, bool isClosedThere)
    {
        var clock = new Watch();
        TimeUtils.Clock = clock;
        Start();
        Run(() => Contexts.sharedInstance.player.playerDataEntity != null);
        for (var i = 0; i < framesBefore; i++)
        {
            Stage.Current.Step(1f / 60f);
        }

        // The component is kept in a variable because the game may be quit before its timer is
        // read again.
        var energy = Contexts.sharedInstance.player.playerDataEntity!.energy;
        var before = energy.timer;
        // The same 100 seconds pass either before the pause, as when the machine sleeps, or during
        // it. Counted twice they would give about 200, not at all about 0.
        clock.Now += isAsleep ? 100 : 0;
        Stage.Current.SetPaused(true);
        clock.Now += isAsleep ? 0 : 100;
        if (isClosedThere)
        {
            Stage.Current.Quit();
        }

        Stage.Current.SetPaused(false);
        // The clock is static, so it goes back to the system's before the assertion can end the
        // test.
        TimeUtils.Clock = TimeProvider.System;
        Assert.Equal(100, energy.timer - before, tolerance: .5);
    }

    /// <summary>
    /// Looks only below the root's children named StartProblem, so the list stays empty while no
    /// problem is shown.
    /// </summary>
    private static List<Button> Buttons()
    {
        var buttons = new List<Button>();
        foreach (var node in Stage.Current.Root.Children)
        {
            if (node.Name == "StartProblem")
            {
                node.CollectInChildren(buttons);
            }
        }

        return buttons;
    }

    private static void Run(Func<bool> isReached)
    {
        // The limit is 1000 frames, nearly 17 seconds of game time; the condition is asked before
        // each step, so one that already holds costs no frame.
        for (var i = 0; i < 1000 && !isReached(); i++)
        {
            Stage.Current.Step(1f / 60f);
            Stage.Current.EndFrame();
        }

        Assert.True(isReached(), "The game did not get there.");
    }

    private void Start() => Start(folder.Path);

    private static void Start(string playerFolder)
    {
        PlayerFolder.Current = playerFolder;
        Stage.Current = new Stage();
        var game = new ShadeforgeGame();
        game.Register();
        game.Start(new GameHost { Stage = Stage.Current, Sound = new SilentSoundPlayer(), IsHeadless = true });
    }

    /// <summary>
    /// Stands still unless Now is set, which counts in seconds from the moment the watch was made.
    /// </summary>
    private sealed class Watch : TimeProvider
    {
        private readonly DateTimeOffset start = DateTimeOffset.UtcNow;

        public double Now { get; set; }

        public override DateTimeOffset GetUtcNow() => start.AddSeconds(Now);
    }
}
