/*
 * Plays the game headless and drives it through its developer console, by keys, by taps or by
 * calling Execute directly, then reads the log or the game's entities to see what came of it.
 * xUnit makes a new instance for each test, so the constructor starts a game in a folder of its
 * own and Dispose quits it. Game time passes when the stage is stepped: Press, Type and Tap hand
 * in input and then let Run step the frames that take it up. Stage, log and contexts are static
 * and shared, so a test that restarts the game must quit the running one first.
 */
using System.Text;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Game.Tests.DevTools;

/// <summary>The whole game as a developer runs it, but for its window.</summary>
public sealed class DeveloperToolsTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    /// <summary>
    /// The log is cleared after the start, so that a test's own first line is Log[0], whatever the
    /// start has logged.
    /// </summary>
    public DeveloperToolsTests()
    {
        Start(folder.Path);
        TerminalLogger.Clear();
    }

    /// <summary>
    /// Read anew on each use, because Start puts a new stage in place.
    /// </summary>
    private static Stage Stage => Stage.Current;

    private static IReadOnlyList<string> Log => Terminal.Logger.Entries;

    private static GameContext Game => Contexts.sharedInstance.game;

    /// <summary>
    /// The game keeps its data in the folder, so it has to quit before the folder goes.
    /// </summary>
    public void Dispose()
    {
        Stage.Quit();
        folder.Dispose();
    }

    /// <summary>
    /// The constructor has already started a game with the tools, so that one is quit and a second
    /// is started without them. Key, taps and Toggle must then add no console window, and a
    /// developer command is unknown even when it is executed directly.
    /// </summary>
    [Fact]
    public void APlayerHasNone()
    {
        Stage.Quit();
        Start(folder.Path, hasDeveloperTools: false);
        Press(Key.Tab);
        Tap(.1f, .1f, .1f);
        Terminal.Instance.Toggle();
        Assert.DoesNotContain(Stage.Root.Children, node => node.Name == "Terminal");
        Terminal.Instance.Execute("spawn tree_4");
        Assert.Contains("Cannot find command 'spawn'", Log);
    }

    /// <summary>
    /// Up and Enter take over a suggestion, so "spaw" becomes the whole command and only its
    /// argument is left to type. The log runs from oldest to newest: the typed line first, with "]
    /// " before it, then its answer.
    /// </summary>
    [Fact]
    public void LinesAreTypedAndCompletedWithTheKeysAlone()
    {
        Press(Key.Tab);
        Type("spaw");
        Press(Key.Up, Key.Enter);
        Type("tree_4");
        Press(Key.Enter);
        Assert.Equal("] spawn tree_4", Log[0]);
        Assert.StartsWith("spawned tree_4 at (", Log[1]);

        // The last line again, from the history; typing leaves the list.
        Press(Key.Up, Key.Enter, Key.Enter, Key.Up);
        Type("zz");
        Press(Key.Enter);
        // Skip(1) passes over the first spawn. The rest shows that the history line ran once more
        // and that "zz" was entered as typed, although the last Up had opened the list again.
        Assert.Equal(["] spawn tree_4", "] zz"], Log.Where(entry => entry.StartsWith(']')).Skip(1));

        // Tab closes the open console, so "lost" reaches no input line and "] zz" stays the last
        // line entered.
        Press(Key.Tab);
        Type("lost");
        Press(Key.Enter);
        Assert.Equal("] zz", Log.Last(entry => entry.StartsWith(']')));
    }

    /// <summary>
    /// The window is there from the start but inactive, so it can be looked up before it opens.
    /// Pauses of .4 seconds are too long to count as quick; pauses of .1 are not.
    /// </summary>
    [Fact]
    public void ThreeQuickTapsOpenTheConsole()
    {
        var window = Stage.Root.Children.Single(node => node.Name == "Terminal");
        Tap(.4f, .4f, .6f);
        Assert.False(window.Active);
        Tap(.1f, .1f, .1f);
        Assert.True(window.Active);
    }

    [Fact]
    public void ALongLogCostsNoMoreThanAShortOne()
    {
        Press(Key.Tab);
        for (var i = 0; i < 10_000; i++)
        {
            Terminal.Logger.Log($"line {i}");
        }

        // The 10,000 lines are taken in before measuring starts, so that only the cost of one
        // further line is counted.
        Run(.1f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Terminal.Logger.Log("one more");
        Stage.Step(1 / 60f);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    /// <summary>
    /// Press steps the stage itself, so an exception that got out of the frame would fail the test
    /// right there. The message has to show up in red instead, and the camp has to live on for
    /// another 31 frames.
    /// </summary>
    [Fact]
    public void ACommandThatFailsStopsNothing()
    {
        Press(Key.Tab);
        Type("throw_exception ouch");
        Press(Key.Enter);
        Assert.Contains("<color=red>ouch</color>", Log);
        Run(.5f);
        Assert.True(Game.hasCampSession);
    }

    /// <summary>
    /// Taking away more gold than there is ends at 0, not below. A negative level index is refused
    /// with an exception, which Execute passes on to its caller, and the index keeps its old value.
    /// </summary>
    [Fact]
    public void NothingTypedSpoilsTheSavedGame()
    {
        Terminal.Instance.Execute("add_currency gold -100000");
        Assert.Equal(0, GameServices.Wallet.GetCurrency("gold"));
        Assert.Throws<ArgumentOutOfRangeException>(() => Terminal.Instance.Execute("set_level_index -1"));
        Assert.Equal(0, GameTerminalCommands.LevelIndex);
    }

    /// <summary>
    /// The lines run one after another in the same camp, so each meets what those before it have
    /// left. The audit follows every line after half a second, which ties a fault to the command
    /// that caused it. "win" and "lose" are run here without a level.
    /// </summary>
    [Fact]
    public void EveryCommandRunsInTheCampWithoutHarm()
    {
        foreach (var line in (string[])
        [
            "add_currency gem 5", "add_currency gold 100000", "add_power 10", "complete_all_sleeping", "complete_dailyquest 9", "reset_dailyquests",
            "discover tree_2", "discover_all", "unlock_all_lands", "heal_all_unlocked_tiles", "heal_all_unlocked_tiles", "win", "lose", "spawnm tree_1 200",
            "destroy_selected_object", "entity_uid x", "set_level_index 3", "played_level_count", "firebase_log_level Error", "cmdlist",
            "tutorial_data", "current_tutorial", "resume_tutorial", "tutorial_events", "tutorial_send_event OnDelayedCall", "disable_tutorial_view", "enable_tutorial_view",
            "print_preview_cache", "snapshot", "destroy_with_id tree_1", "destroy_all_camp_objects",
        ])
        {
            Terminal.Instance.Execute(line);
            Run(.5f);
            Assert.Null(CampAudit.FindFault(Game));
        }

        // Looked at once for all lines: none may have failed, lacked an argument or had an unknown
        // name.
        Assert.DoesNotContain(Log, entry => entry.StartsWith("<color=red>") || entry.StartsWith("Usage") || entry.StartsWith("Cannot find"));
    }

    [Theory]
    [InlineData("win", true)]
    [InlineData("lose", false)]
    public void ALevelEndsAsWanted(string line, bool isWin)
    {
        Game.ChangeStateWithTransition(GameState.Level, -1);
        // Gives the transition time to end, since the command needs a running level to act on.
        Run(3f);
        Terminal.Instance.Execute(line);
        Run(2f);
        Assert.Equal(isWin, Game.levelSessionEntity!.levelCompleted.isWin);
    }

    [Fact]
    public void QuestsAreDoneAndRenewedAtOnce()
    {
        var quests = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest);
        Terminal.Instance.Execute("disable_tutorial");
        Run(.1f);
        Terminal.Instance.Execute("complete_dailyquest 0");
        // One frame is enough for the quest to count as complete.
        Run(0f);
        Assert.True(quests.First().quest.data.isComplete);

        Contexts.sharedInstance.player.playerDataEntity!.ReplaceDailyQuests(5000f);
        Terminal.Instance.Execute("reset_dailyquests");
        Run(.1f);
        // The group is live, so its count already shows the quests after the reset.
        Assert.Equal(3, quests.Count);
    }

    /// <summary>
    /// A group that no tutorial knows counts as completed from the start, so only GameStart_1 shows
    /// whether the tutorial is off. The second start uses the same folder and so proves that the
    /// choice is stored; switching the tutorial on again removes the setting altogether.
    /// </summary>
    [Fact]
    public void TheTutorialStaysOffUntilItIsWantedAgain()
    {
        Assert.Equal(["GameStart_1: False", "nobody_teaches_this: True"], Ask());
        Terminal.Instance.Execute("disable_tutorial");
        Assert.Equal("GameStart_1: True", Ask()[0]);
        Terminal.Instance.Execute("enable_tutorial");
        Assert.Equal("GameStart_1: False", Ask()[0]);

        Terminal.Instance.Execute("disable_tutorial");
        Stage.Quit();
        Start(folder.Path);
        Assert.Equal("GameStart_1: True", Ask()[0]);
        Terminal.Instance.Execute("enable_tutorial");
        Assert.False(AppServices.Settings.Has("tutorial_disabled"));

        static string[] Ask()
        {
            Terminal.Instance.Execute("is_tutorial_group_completed GameStart_1");
            Terminal.Instance.Execute("is_tutorial_group_completed nobody_teaches_this");
            // Each question logs two entries, the typed line and the answer. Of the last four, the
            // answers are therefore the third from the end and the last.
            return [Log[^3], Log[^1]];
        }
    }

    /// <summary>
    /// The ids come from the UI manager, so a new popup is covered without a change here. The
    /// pauses of .4 seconds let a popup finish opening or closing before the next command.
    /// </summary>
    [Fact]
    public void EveryPopupOpensByItsId()
    {
        foreach (var id in UIManager.Instance!.GetPopups())
        {
            Terminal.Instance.Execute("open_popup " + id);
            Run(.4f);
            Terminal.Instance.Execute("active_popups");
            Assert.Contains(id, Log[^1]);
            Terminal.Instance.Execute("close_popup " + id);
            Run(.4f);
        }
    }

    [Fact]
    public void AReportOpensAsTheSameCampAndNamesNobody()
    {
        // All land is opened and healed first, to make room for the 600 objects.
        foreach (var land in Game.GetGroup(GameMatcher.LockedLand))
        {
            (land.isUnlockable, land.isUnlock) = (true, true);
        }

        Run(5f);
        GameTerminalCommands.HealAllUnlockedTiles();
        Run(5f);
        GameTerminalCommands.SpawnObjects("tree_2", 600);
        Run(1f);
        // Puts the user's id into the log on purpose, so that there is something for the report to
        // leave out.
        EngineLog.Warning("Player " + AppServices.User.GetUserID());
        var before = Describe();
        Terminal.Instance.Execute("snapshot");
        Terminal.Instance.Execute("snapshot");
        // Two snapshots were taken, yet one file may remain: the later replaces the earlier.
        var report = Assert.Single(Directory.GetFiles(folder.Path, "Snapshot*"));
        Assert.Equal(report, AppServices.Settings.GetText("last_snapshot_path"));

        // The report is a compressed block of JSON that maps names to bytes, and each of those
        // values is a compressed block again. Hence Read is called once here and once more for
        // every part.
        var parts = JsonSerializer.Deserialize<Dictionary<string, byte[]>>(CompressedBlock.Read(File.ReadAllBytes(report)))!;
        Assert.Equal(
            ["EntitySnapshot", "DatabaseSnapshot", "LogSnapshot", "SSSnapshot", "AppSnapshot"],
            parts.Keys.Select(key => key.TrimEnd("0123456789".ToCharArray())));
        // Latin-1 turns every byte into exactly one character, so binary parts can be searched
        // like text. Finding "Player " without the id shows that the warning was kept and only the
        // id taken out.
        var texts = string.Concat(parts.Values.Select(part => Encoding.Latin1.GetString(CompressedBlock.Read(part))));
        Assert.DoesNotContain(AppServices.User.GetUserID(), texts);
        Assert.Contains("Player ", texts);

        using var other = new TemporaryFolder();
        SnapshotFile.Restore(report, other.Path);
        Stage.Quit();
        Start(other.Path);
        Assert.Equal(before, Describe());
        // The second folder is disposed when this method ends, before Dispose runs, so the game in
        // it has to quit here. Dispose then quits the same stage once more.
        Stage.Quit();
    }

    /// <summary>
    /// Waits frame by frame until the camp session exists, for at most 600 frames, then gives the
    /// camp another second to settle. If the session never comes, no error is raised here and the
    /// test fails later.
    /// </summary>
    private static void Start(string path, bool hasDeveloperTools = true)
    {
        PlayerFolder.Current = path;
        Stage.Current = new Stage();
        Stage.Display.Resize(1125, 2436);
        PresentationTemplates.Register();
        ContextUITemplates.Register();
        new ShadeforgeGame { HasDeveloperTools = hasDeveloperTools }.Start(new GameHost { Stage = Stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        for (var i = 0; i < 600 && !Game.hasCampSession; i++)
        {
            Run(0f);
        }

        Run(1f);
    }

    /// <summary>
    /// Sorted, because a restored game may hold the same entities in another order. Objects without
    /// a place on the grid are told apart by whether they are bubbled.
    /// </summary>
    private static string Describe() => string.Join('\n', Game.GetGroup(GameMatcher.CampObject)
        .Select(entity => $"{entity.id.value} {(entity.hasGridElement ? entity.gridElement.position : entity.hasBubbled)}").Order());

    /// <summary>
    /// The bound is included, so there is always one frame more than the time asks for: 0 gives 1
    /// frame and .5 gives 31.
    /// </summary>
    private static void Run(float seconds)
    {
        for (var i = 0; i <= seconds * 60f; i++)
        {
            Stage.Step(1 / 60f);
            Stage.EndFrame();
        }
    }

    /// <summary>
    /// All keys go in before a single frame runs, so they are handled in order within that frame.
    /// </summary>
    private static void Press(params Key[] keys)
    {
        Array.ForEach(keys, Stage.Keyboard.Press);
        Run(0f);
    }

    private static void Type(string text)
    {
        Stage.Keyboard.Type(text);
        Run(0f);
    }

    /// <summary>
    /// Press and lift happen with no frame between them, and each pause follows its tap. The last
    /// pause also gives the console time to react.
    /// </summary>
    private static void Tap(params float[] pauses)
    {
        var point = new System.Numerics.Vector2(Stage.Display.Width / 2f, Stage.Display.Height - 10f);
        foreach (var pause in pauses)
        {
            Stage.Pointers.Press(1, point);
            Stage.Pointers.Lift(1, point);
            Run(pause);
        }
    }
}
