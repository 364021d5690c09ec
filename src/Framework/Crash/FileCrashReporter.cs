using System.Globalization;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Crash;

/// <summary>Writes the reports to a file on this device. Ids are shortened, so that the file can be sent to others.</summary>
public sealed class FileCrashReporter(RollingFile file) : ICrashReporter
{
    private readonly Lock syncLock = new();
    private readonly OrderedDictionary<string, string> customKeys = [];

    public CrashLogLevel LogLevel { get; set; } = CrashLogLevel.Info;

    public void SetUserId(string userId) => SetCustomKey("user", userId);

    public void SetCustomKey(string key, string value)
    {
        lock (syncLock)
        {
            customKeys[key] = value;
        }
    }

    public void Log(string message)
    {
        if (LogLevel <= CrashLogLevel.Info)
        {
            Write(message);
        }
    }

    public void LogException(Exception exception)
    {
        string keys;
        lock (syncLock)
        {
            keys = string.Join(", ", customKeys.Select(key => $"{key.Key}={key.Value}"));
        }

        Write($"{exception}{Environment.NewLine}[{keys}]");
    }

    private void Write(string text) =>
        file.WriteLine(LogPrivacy.Shorten($"{DateTime.UtcNow.ToString("u", CultureInfo.InvariantCulture)} {text}"));
}
