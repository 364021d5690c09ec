using Quorvel.Engine;

namespace Quorvel.Framework.Logger;

/// <summary>
/// Sends the whole log to a file in the player's data folder, and what needs attention to the console too. Without it,
/// log lines go nowhere.
/// </summary>
public static class LogOutput
{
    public const string FileName = "game.log";

    /// <summary>Deletes the log with all its parts. Nothing is written again.</summary>
    public static void Erase()
    {
        var sinks = QVLogger.GetInstance().GetPluginContainer();
        if (sinks.GetPlugin<FileLogPlugin>() is { } log)
        {
            sinks.RemovePlugin(log);
            log.File.Delete();
        }
    }

    /// <summary>
    /// Call it first thing, so that faults of the start are recorded too. A game that starts anew in the same process takes
    /// the log into its own folder.
    /// </summary>
    public static void Start(string folder)
    {
        var sinks = QVLogger.GetInstance().GetPluginContainer();
        if (!sinks.HasPlugin<ConsoleLogPlugin>())
        {
            sinks.AddPlugin(new ConsoleLogPlugin());
        }

        if (sinks.GetPlugin<FileLogPlugin>() is { } earlier)
        {
            sinks.RemovePlugin(earlier);
        }

        sinks.AddPlugin(new FileLogPlugin(new RollingFile(Path.Combine(folder, FileName))));

        var engine = QVLogger.GetLogWriter("Engine");
        EngineLog.Sink = (level, message, exception) => engine.Log(
            level switch
            {
                EngineLog.Level.Info => LogLevel.Info,
                EngineLog.Level.Warning => LogLevel.Warning,
                _ => LogLevel.Critical,
            },
            exception is null ? message : $"{message}: {exception}");
    }
}

internal sealed class ConsoleLogPlugin : IPlugin
{
    public void Write(LogFormatter record)
    {
        if (record is { isEnabled: true, logLevel: LogLevel.Warning or LogLevel.Critical or LogLevel.Fatal })
        {
            Console.Error.WriteLine(LogPrivacy.Shorten(record.BuildPlainMessage()));
        }
    }
}

internal sealed class FileLogPlugin(RollingFile file) : IPlugin
{
    public RollingFile File => file;

    public void Write(LogFormatter record)
    {
        if (record.isEnabled)
        {
            file.WriteLine(LogPrivacy.Shorten(record.BuildPlainMessage()));
        }
    }
}
