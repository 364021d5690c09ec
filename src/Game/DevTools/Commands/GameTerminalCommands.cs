using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Console commands for the game as a whole.</summary>
public static partial class GameTerminalCommands
{
    [TerminalCommand("snapshot", "Takes snapshot of current game entities, save data, git log if it is editor, screenshot, logs and app info")]
    public static void TakeSnapshot() => Snapshot.Instance.Take();

    [TerminalCommand("reset_game", "Clears game data")]
    public static void ResetGame()
    {
        GameServices.Data.DeleteSavedGame();
        Device.Current.Quit();
    }

    /// <summary>To see what becomes of an error.</summary>
    [TerminalCommand("throw_exception")]
    public static void ThrowException(string message) => throw new InvalidOperationException(message);
}
