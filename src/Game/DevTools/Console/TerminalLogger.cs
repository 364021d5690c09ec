using System.Text;
using Quorvel.Framework.Core.App;

namespace Quorvel.Shadeforge;

/// <summary>What the developer console shows, oldest entry first. Main thread only.</summary>
public sealed class TerminalLogger
{
    private readonly List<string> entries = [];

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

    /// <summary>Gives the whole text after every change. Whoever only shows a part of it looks at <see cref="Entries"/> instead.</summary>
    public event OnLogChanged? onLogChanged;

    /// <summary>Each may have several lines.</summary>
    public IReadOnlyList<string> Entries => entries;

    public string Content
    {
        get
        {
            var text = new StringBuilder();
            foreach (var entry in entries)
            {
                text.Append(entry).Append('\n');
            }

            return text.ToString();
        }
    }

    public void Log(object? message)
    {
        entries.Add(message?.ToString() ?? "");
        onLogChanged?.Invoke(Content);
    }

    public void LogError(object? message) => Log($"<color=red>{message}</color>");

    [TerminalCommand("clear")]
    public static void Clear()
    {
        Terminal.Logger.entries.Clear();
        Terminal.Logger.onLogChanged?.Invoke("");
    }
}
