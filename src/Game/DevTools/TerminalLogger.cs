using System.Text;
using Quorvel.Framework.Core.App;

namespace Quorvel.Shadeforge;

/// <summary>The text of the developer console, one entry a line. Main thread only.</summary>
public sealed class TerminalLogger
{
    private readonly StringBuilder stringBuilder = new();

    public TerminalLogger()
    {
        Log("Terminal v0.1");
        Log($"{AppSettings.productName} - {AppSettings.version}");
        Log("");
        Log("cmdlist\t : show all commands");
        Log("help <cmd> : usage of command <cmd>");
        Log("");
    }

    public delegate void OnLogChanged(string content);

    /// <summary>Gives the whole text after every change.</summary>
    public event OnLogChanged? onLogChanged;

    public string Content => stringBuilder.ToString();

    public void Log(object? message)
    {
        stringBuilder.Append(message).Append('\n');
        Changed();
    }

    public void LogError(object? message) => Log($"<color=red>{message}</color>");

    [TerminalCommand("clear")]
    public static void Clear()
    {
        Terminal.Logger.stringBuilder.Clear();
        Terminal.Logger.Changed();
    }

    // The text is long: it is put together only for those who look at it.
    private void Changed() => onLogChanged?.Invoke(Content);
}
