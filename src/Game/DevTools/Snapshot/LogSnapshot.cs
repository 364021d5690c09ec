/*
 * Keeps a bounded list of log records and renders it as text for a report. The constructor
 * registers with the logger and with EngineLog, so plain records come in through Write and
 * exceptions through OnExceptionLogged; both change the queue only under queueLock. Each exception
 * that is kept also raises a flag that TakeException reads and clears. Dispose undoes both
 * registrations.
 */
using System.Text;
using Quorvel.Engine;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>
/// Gathers the latest lines of the log, from all threads, until so many errors have come that more would tell nothing
/// new.
/// </summary>
public sealed class LogSnapshot : ISnapshot, IPlugin, IDisposable
{
    /// <summary>
    /// The 4001st record pushes out the oldest 1000 in one go, which leaves 3001 and spares a shift
    /// of the list for each new record.
    /// </summary>
    private const int MostRecords = 4000;
    private static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);

    private readonly List<Data> queue = [];
    private readonly Lock queueLock = new();
    /// <summary>
    /// Goes down by one per exception and is never raised again. At 0 the queue is frozen, plain
    /// lines included, so later records push nothing out.
    /// </summary>
    private int consecutiveExceptionCounter = 20;
    private volatile bool isExceptionDetected;

    public LogSnapshot()
    {
        QVLogger.GetInstance().GetPluginContainer().AddPlugin(this);
        EngineLog.ExceptionLogged += OnExceptionLogged;
    }

    /// <summary>True once after each new error.</summary>
    public bool TakeException() => isExceptionDetected && !(isExceptionDetected = false);

    public void Write(LogFormatter record)
    {
        if (record.isEnabled)
        {
            // The label matters beyond the text: OnExceptionLogged looks for its plain line only
            // among records marked Error.
            var type = record.logLevel switch
            {
                LogLevel.Warning => "Warning",
                LogLevel.Critical or LogLevel.Fatal => "Error",
                _ => "Log",
            };
            Add(new Data(record.message, "", type));
        }
    }

    /// <summary>Nobody learns from it who the tester is.</summary>
    public byte[] Take()
    {
        var text = new StringBuilder();
        lock (queueLock)
        {
            foreach (var (condition, stacktrace, logType) in queue)
            {
                text.Append('[').Append(logType).Append("] | ").Append(condition).Append(" | ").Append(stacktrace).Append('\n');
            }
        }

        // An empty Home would make Replace throw, and a bare / would turn each slash into ~.
        return Encoding.UTF8.GetBytes(LogPrivacy.Shorten(Home.Length > 1 ? text.Replace(Home, "~").ToString() : text.ToString()));
    }

    public void Dispose()
    {
        QVLogger.GetInstance().GetPluginContainer().RemovePlugin(this);
        EngineLog.ExceptionLogged -= OnExceptionLogged;
    }

    private void Add(Data record)
    {
        lock (queueLock)
        {
            if (consecutiveExceptionCounter > 0)
            {
                queue.Add(record);
                if (queue.Count > MostRecords)
                {
                    queue.RemoveRange(0, MostRecords / 4);
                }
            }
        }
    }

    private void OnExceptionLogged(string message, Exception exception)
    {
        lock (queueLock)
        {
            if (consecutiveExceptionCounter <= 0)
            {
                return;
            }

            // The log has just had it as a plain line.
            var line = queue.FindLastIndex(record => record.logType == "Error" && record.condition.StartsWith(message, StringComparison.Ordinal));
            if (line >= 0)
            {
                queue.RemoveAt(line);
            }

            queue.Add(new Data(message, exception.ToString(), "Exception"));
            consecutiveExceptionCounter--;
            isExceptionDetected = true;
        }
    }

    private readonly record struct Data(string condition, string stacktrace, string logType);
}
