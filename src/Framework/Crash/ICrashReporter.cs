namespace Quorvel.Framework.Crash;

/// <summary>Takes down what went wrong, for whoever has to find out why. Any thread may call it.</summary>
public interface ICrashReporter
{
    void SetUserId(string userId);

    /// <summary>A value that accompanies every later exception.</summary>
    void SetCustomKey(string key, string value);

    /// <summary>A line that tells what happened before a fault.</summary>
    void Log(string message);

    void LogException(Exception exception);
}
