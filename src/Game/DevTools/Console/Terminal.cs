using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>
/// The developer console: runs typed lines. Any class adds to it with <see cref="TerminalCommandAttribute"/> and its
/// siblings. There is none in a player's hands: nothing works before <see cref="Initialize"/>.
/// </summary>
public sealed partial class Terminal
{
    public const int MAX_COMMAND_HISTORY = 20;
    private const string HistoryKey = "terminal_command_history";

    private readonly List<string> commandHistory = [];
    private StoredSettings? settings;
    private TerminalView? view;

    /// <summary>Whoever starts the game anew in this process puts a new one in its place.</summary>
    public static Terminal Instance { get; set; } = new();

    /// <summary>What the console shows. Any module may write to it, also when there is no console.</summary>
    public static TerminalLogger Logger { get; } = new();

    /// <summary>Gathers all commands and puts the hidden console on the stage.</summary>
    /// <param name="history">Keeps the typed lines.</param>
    public void Initialize(StoredSettings history)
    {
        Load(typeof(Terminal).Assembly.GetTypes(), history);
        view = TerminalView.Create(this);
        TerminalListener.Create(this);
    }

    /// <summary>The console without its window.</summary>
    public void Load(IReadOnlyList<Type> types, StoredSettings history)
    {
        Register(types);
        settings = history;
        commandHistory.AddRange(ReadHistory(history));
    }

    /// <summary>Does nothing where there is no console.</summary>
    public void Toggle()
    {
        if (view is { IsActive: true })
        {
            view.Hide();
        }
        else
        {
            view?.Show();
        }
    }

    /// <summary>Newest first.</summary>
    public IReadOnlyList<string> GetCommandHistory() => commandHistory;

    /// <summary>Runs a typed line and says in the log how it went. What a command throws is shown and goes on to the caller.</summary>
    public void Execute(string commandStr)
    {
        AddToCommandHistory(commandStr);
        var line = commandStr.Trim();
        if (line.Length == 0)
        {
            Logger.Log("]");
            return;
        }

        Logger.Log("] " + line);
        var words = line.Split(' ');
        try
        {
            Execute(words[0], words[1..]);
        }
        catch (Exception exception)
        {
            Logger.LogError(exception.Message);
            throw;
        }
    }

    public void ClearCommandHistory()
    {
        commandHistory.Clear();
        SaveHistory();
    }

    private static List<string> ReadHistory(StoredSettings settings)
    {
        try
        {
            return settings.GetText(HistoryKey) is { Length: > 0 } text ? JsonSerializer.Deserialize<List<string>>(text) ?? [] : [];
        }
        catch (JsonException exception)
        {
            EngineLog.Warning("The history of the console cannot be read and starts anew", exception);
            return [];
        }
    }

    private void AddToCommandHistory(string command)
    {
        var line = command.Trim();
        if (line.Length == 0)
        {
            return;
        }

        commandHistory.Remove(line);
        commandHistory.Insert(0, line);
        if (commandHistory.Count > MAX_COMMAND_HISTORY)
        {
            commandHistory.RemoveAt(MAX_COMMAND_HISTORY);
        }

        SaveHistory();
    }

    private void SaveHistory()
    {
        try
        {
            settings?.SetText(HistoryKey, JsonSerializer.Serialize(commandHistory));
            settings?.Save();
        }
        catch (IOException exception)
        {
            Logger.LogError(exception.Message);
        }
    }
}
