/*
 * Exposes the console's own functions as static members that their attributes make available by
 * typed name. Each looks up the current terminal or stage when it runs, so it keeps no state of
 * its own.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The console's own commands.</summary>
public static class TerminalCommands
{
    /// <summary>How fast the game runs; 0 stops it.</summary>
    [TerminalProperty("timescale")]
    public static float TimeScale
    {
        get => Stage.Current.Clock.TimeScale;
        set => Stage.Current.Clock.TimeScale = value;
    }

    [TerminalCommand("close", "Closes terminal")]
    public static void Close() => Terminal.Instance.Toggle();

    [TerminalCommand("help")]
    public static void Help(string cmd) => Terminal.Instance.Help(cmd);

    [TerminalCommand("cmdlist", "Shows all commands")]
    public static void CmdList() => Terminal.Instance.CmdList();

    /// <summary>
    /// Execute stores the typed line before running it, so this command also removes itself from
    /// the history.
    /// </summary>
    [TerminalCommand("clear_command_history")]
    public static void ClearCommandHistory() => Terminal.Instance.ClearCommandHistory();
}
