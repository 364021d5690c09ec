/*
 * Passes faults, log lines and keys from game code to a crash reporter, and writes faults and log
 * lines to the local log as well. Both RecordException overloads first ask IsWorthReporting, which
 * counts repeats, and then go through Record to Send. Send either calls the reporter or, while
 * there is none, keeps the action in a list that Start later plays back. Once started, the class
 * also listens to the engine's exception log. The lock guards the reporter's assignment, the
 * waiting list and the repeat counts; Reset empties them all for a new start.
 */
using System.Globalization;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Crash;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>
/// How game code reports a fault that it survives; the caller then goes on with a neutral value. Reports made before
/// the crash reporter is ready wait for it. A fault that repeats, each frame for example, is reported the 1st, 2nd,
/// 4th, 8th time and so on.
/// </summary>
public static class ErrorReporting
{
    /// <summary>
    /// When the list is full, Send drops the newcomers, so the first 100 reports survive; those are
    /// closest to the cause of a failed start.
    /// </summary>
    private const int MaxWaiting = 100;
    /// <summary>
    /// Bounds the memory used when messages contain changing values, each of which makes a new
    /// entry in repeats.
    /// </summary>
    private const int MaxKnownFaults = 1000;

    /// <summary>Lines of a stack that say nothing: the reporting itself.</summary>
    private static readonly List<string> IgnoreStackTrace = ["ErrorReporting."];

    private static readonly LogWriter logger = QVLogger.GetLogWriter(nameof(ErrorReporting));
    private static readonly Lock syncLock = new();
    private static readonly List<Action<ICrashReporter>> waiting = [];
    private static readonly Dictionary<(string Name, string Message), uint> repeats = [];

    /// <summary>
    /// Null means that reports wait. Start sets it under the lock, and Reset clears it.
    /// </summary>
    private static ICrashReporter? reporter;
    private static int numberOfExceptions;

    [TerminalProperty("firebase_log_level")]
    public static CrashLogLevel FirebaseLogLevel
    {
        get => reporter?.LogLevel ?? CrashLogLevel.Info;
        // Goes through Send, so a level set early is applied in its turn among the waiting
        // reports; until then the getter answers Info.
        set => Send(target => target.LogLevel = value);
    }

    /// <summary>Starts the reporting now, or as soon as the service has a reporter.</summary>
    public static void Initialize(IFirebaseService service, string userId)
    {
        // The listener is added before the check for a ready reporter, so a service that becomes
        // ready in between is not missed. Both ways may then call Start, which ignores the second
        // call.
        service.AddListener(FirebaseEventType.Initialized, (_, _) => Start(service.FirebaseApp!, userId));
        if (service.FirebaseApp is { } ready)
        {
            Start(ready, userId);
        }
    }

    [TerminalCommandAutoComplete("firebase_log_level", "")]
    public static IReadOnlyList<string> FirebaseLogLevelAutoComplete(string text) => Enum.GetNames<CrashLogLevel>();

    public static void RecordException(string name, string message, IReadOnlyDictionary<string, string>? pairs = null)
    {
        if (IsWorthReporting(name, message, out var count))
        {
            var times = count > 1 ? $" (x{count})" : "";
            // An exception that was never thrown has no stack of its own, so CustomException
            // carries the text taken here, without the leading lines of this class.
            var exception = new CustomException($"{name} -- {message}{times}", GetStackTrace());
            logger.Fatal($"{exception.Message}\nStackTrace:\n{exception.StackTrace}\nKeys:\n{Describe(pairs)}");
            Record(exception, pairs);
        }
    }

    public static void RecordException(Exception exception, IReadOnlyDictionary<string, string>? pairs = null)
    {
        // The type name and message form the key, in the same table as the other overload. The
        // count is dropped, so the reported text does not show how often the fault came.
        if (IsWorthReporting(exception.GetType().Name, exception.Message, out _))
        {
            logger.Fatal($"{exception}\nKeys:\n{Describe(pairs)}");
            Record(exception, pairs);
        }
    }

    /// <summary>Adds a line that helps to understand later faults.</summary>
    public static void RecordLog(string message, IReadOnlyDictionary<string, string>? pairs = null)
    {
        logger.Info($"{message}\nKeys:\n{Describe(pairs)}");
        // A waiting action holds the caller's dictionary itself and reads it only when it runs, so
        // the pairs should not be changed after the call.
        Send(target =>
        {
            SetKeys(target, pairs);
            target.Log(message);
        });
    }

    /// <summary>Goes back to waiting for a reporter, so that the game can be started anew in the same process.</summary>
    public static void Reset()
    {
        // Undoes the subscription made at the end of Start; without this a second start would
        // handle each logged exception twice.
        EngineLog.ExceptionLogged -= OnExceptionLogged;
        lock (syncLock)
        {
            reporter = null;
            numberOfExceptions = 0;
            waiting.Clear();
            repeats.Clear();
        }
    }

    private static void Start(ICrashReporter target, string userId)
    {
        Action<ICrashReporter>[] missed;
        lock (syncLock)
        {
            // Keeps the first reporter until Reset, so user id, start message and subscription are
            // not repeated.
            if (reporter is not null)
            {
                return;
            }

            reporter = target;
            // The list is copied and emptied under the lock, and the copy is played back after it
            // is released, once the user id is set, so that the early reports are sent with that
            // id.
            missed = [.. waiting];
            waiting.Clear();
        }

        target.SetUserId(userId);
        target.SetCustomKey("init_timestamp", Now());
        Array.ForEach(missed, report => report(target));
        RecordLog("Game initialized");
        EngineLog.ExceptionLogged += OnExceptionLogged;
    }

    private static void OnExceptionLogged(string message, Exception exception)
    {
        // Exceptions may be logged on several threads; the atomic increment gives each its own
        // number, so only one of them sees 1 and is reported in full. The later ones only update
        // the key.
        var count = Interlocked.Increment(ref numberOfExceptions);
        Send(target => target.SetCustomKey("numberOfExceptions", count.ToString(CultureInfo.InvariantCulture)));
        if (count == 1)
        {
            RecordLog($"First exception in session.\nLog: {message}\nStacktrace: {exception}");
            RecordException("First exception in session", $"Log: {message} | Stacktrace: {exception}");
        }
    }

    private static bool IsWorthReporting(string name, string message, out uint count)
    {
        lock (syncLock)
        {
            // Emptying the table restarts all counts: a fault seen five times before counts as the
            // first again and is reported.
            if (repeats.Count >= MaxKnownFaults)
            {
                repeats.Clear();
            }

            // An unknown fault starts from 0 and so gets 1. A third occurrence gives 3, which is
            // no power of two and stays silent; the fourth is reported, with "(x4)" where the name
            // and message were given.
            repeats[(name, message)] = count = repeats.GetValueOrDefault((name, message)) + 1;
            return BitOperations.IsPow2(count);
        }
    }

    private static void Record(Exception exception, IReadOnlyDictionary<string, string>? pairs) => Send(target =>
    {
        SetKeys(target, pairs);
        target.LogException(exception);
    });

    private static void Send(Action<ICrashReporter> report)
    {
        lock (syncLock)
        {
            if (reporter is null)
            {
                if (waiting.Count < MaxWaiting)
                {
                    waiting.Add(report);
                }

                return;
            }
        }

        report(reporter);
    }

    private static void SetKeys(ICrashReporter target, IReadOnlyDictionary<string, string>? pairs)
    {
        // The time is read when the action runs, so a report that waited carries the time of its
        // delivery.
        target.SetCustomKey("last_timestamp", Now());
        foreach (var (key, value) in pairs ?? new Dictionary<string, string>())
        {
            target.SetCustomKey(key, value);
        }
    }

    private static string Describe(IReadOnlyDictionary<string, string>? pairs) =>
        pairs is null ? "" : string.Concat(pairs.Select(pair => $"\n{pair.Key}={pair.Value}"));

    private static string Now() => TimeUtils.GetEpochTimestamp().ToString(CultureInfo.InvariantCulture);

    /// <summary>From the code that reports on.</summary>
    private static string GetStackTrace() =>
        string.Join('\n', Environment.StackTrace.Split('\n').Skip(1).SkipWhile(line => IgnoreStackTrace.Exists(line.Contains)));

    private sealed class CustomException(string message, string stackTrace) : Exception(message)
    {
        public override string StackTrace => stackTrace;
    }
}
