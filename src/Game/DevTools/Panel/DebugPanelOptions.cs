/*
 * Keeps the debug panel's inputs on one shared instance and turns its buttons into game actions.
 * The id, amounts and quest index are plain stored values that the actions read when pressed, so
 * they have to be filled in first. The clock and level properties store nothing here and pass
 * straight through to the time service and GameTerminalCommands. Many actions are a single call
 * into GameTerminalCommands, while SpawnObject does its own checking and looping.
 */
using System.ComponentModel;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// What the debug panel offers: each property as a field, each method as a button, in the order in which they stand here.
/// </summary>
public sealed class DebugPanelOptions
{
    /// <summary>
    /// Goes along with the gold, gem and energy grants, so all three carry the same source label.
    /// </summary>
    private const string Source = "dp_Debugger";

    public static DebugPanelOptions Current { get; } = new();

    [Category("Objects")]
    public string? ObjectId { get; set; }

    [Category("Objects")]
    public int ObjectAmount { get; set; }

    [Category("Daily Quests")]
    public int QuestIndex { get; set; }

    [Category("Currency")]
    public int CurrencyAmount { get; set; }

    /// <summary>Ignores what the server says about the time.</summary>
    [Category("Time")]
    public bool UseDeviceTime
    {
        get => GameServices.TimeService.UseDeviceTime;
        set => GameServices.TimeService.UseDeviceTime = value;
    }

    [Category("Level")]
    public int LevelIndex
    {
        get => GameTerminalCommands.LevelIndex;
        set => GameTerminalCommands.LevelIndex = value;
    }

    [Category("Level")]
    public int PlayedLevelCount => GameTerminalCommands.PlayedLevelCount;

    [Category("Terminal")]
    public void OpenTerminal() => Terminal.Instance.Toggle();

    [Category("Snapshot")]
    public void TakeSnapshot() => Snapshot.Instance.Take();

    /// <summary>
    /// The exception is built and handed to the log but not thrown, so it carries no stack trace
    /// and the game runs on.
    /// </summary>
    [Category("Snapshot")]
    public void ErrorTest() => EngineLog.Error("Test Exception", new InvalidOperationException("Test Exception"));

    [Category("Log")]
    public void TestLog()
    {
        ErrorReporting.RecordLog("Test Record");
        ErrorReporting.RecordException("Test", "Test Exception");
    }

    /// <summary>What finds no room gathers in one bubble.</summary>
    [Category("Objects")]
    public void SpawnObject()
    {
        // An empty id or one without a config entry ends here, before the camera is read.
        if (string.IsNullOrEmpty(ObjectId) || ConfigManager.GetConfigEntity(ObjectId) is null)
        {
            return;
        }

        var middle = Contexts.sharedInstance.game.camera.comp.ViewportToWorld(new Vector2(.5f));
        GameEntity? bubble = null;
        for (var i = 0; i < ObjectAmount; i++)
        {
            var made = GameServices.Entity.CreateCampObject(ObjectId, middle, bubble);
            // The latest bubble is handed to the next creation. If the third of five objects comes
            // back with one, the fourth and fifth are offered that bubble; an amount of zero
            // creates nothing.
            bubble = made.hasBubble ? made : bubble;
        }
    }

    [Category("Daily Quests")]
    public void CompleteQuest() => GameTerminalCommands.CompleteDailyQuest(QuestIndex);

    [Category("Daily Quests")]
    public void ResetDailyQuests() => GameTerminalCommands.ResetDailyQuests();

    [Category("Currency")]
    public void AddGold() => GameTerminalCommands.AddCurrency("gold", CurrencyAmount, Source);

    [Category("Currency")]
    public void AddGem() => GameTerminalCommands.AddCurrency("gem", CurrencyAmount, Source);

    [Category("Currency")]
    public void AddEnergy() => GameTerminalCommands.AddCurrency("energy", CurrencyAmount, Source);

    [Category("Player")]
    public void Add10Power() => GameTerminalCommands.AddPower(10);

    [Category("Time")]
    public void PrintTime()
    {
        var time = GameServices.TimeService.GetServerTime();
        EngineLog.Info($"Time is : {time} UI Format : {UIUtils.FormatTime((float)time)}");
    }

    [Category("Harvest")]
    public void FinishCharging() => GameTerminalCommands.CompleteAllSleeping();

    [Category("Game")]
    public void ResetGame() => GameTerminalCommands.ResetGame();
}
