using System.Globalization;

namespace Quorvel.Framework.Logger;

/// <summary>One log record on its way to the sinks.</summary>
public sealed record LogFormatter(
    Configuration configuration, DateTime timestamp, LogLevel logLevel, Category category, string message, string? color)
{
    public bool isEnabled => configuration.enabled && category.IsEnabled(logLevel);

    /// <summary>The whole line, wrapped in a colour tag when the record has a colour.</summary>
    public string BuildMessage() => string.IsNullOrEmpty(color) ? BuildPlainMessage() : $"<color={color}>{BuildPlainMessage()}</color>";

    /// <summary>The line without colour, for sinks that show plain text.</summary>
    public string BuildPlainMessage()
    {
        var time = configuration.timestamp
            ? string.Format(CultureInfo.InvariantCulture, configuration.timestampFormat, timestamp) + " "
            : "";
        var level = logLevel == LogLevel.Custom ? LogLevel.Debug : logLevel;
        var name = configuration.formatCategoryManually ? "" : $"[{category.GetName()}] ";
        return $"[QV] {time}[{level}] {name}{message}";
    }
}
