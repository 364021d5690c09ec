namespace Quorvel.Framework.Crash;

/// <summary>How much a crash reporter takes down; faults always.</summary>
public enum CrashLogLevel
{
    Verbose,
    Debug,
    Info,
    Warning,
    Error,
    Assert,
}

/// <summary>Takes down what went wrong, for whoever has to find out why. Any thread may call it.</summary>
public interface ICrashReporter
{
    /// <summary>Above <see cref="CrashLogLevel.Info"/> plain lines are left out.</summary>
    CrashLogLevel LogLevel { get; set; }

    void SetUserId(string userId);

    /// <summary>A value that accompanies every later exception.</summary>
    void SetCustomKey(string key, string value);

    /// <summary>A line that tells what happened before a fault.</summary>
    void Log(string message);

    void LogException(Exception exception);
}
