namespace Quorvel.Engine;

/// <summary>Where the engine says what went wrong. The host replaces the sink; the default writes to standard error.</summary>
public static class EngineLog
{
    public enum Level
    {
        Info,
        Warning,
        Error,
    }

    public static Action<Level, string, Exception?> Sink { get; set; } =
        static (level, message, exception) =>
            Console.Error.WriteLine(exception is null ? $"[{level}] {message}" : $"[{level}] {message}: {exception}");

    /// <summary>Raised for each exception that somebody caught and reported here, on the thread that did so.</summary>
    public static event Action<string, Exception>? ExceptionLogged;

    public static void Info(string message) => Sink(Level.Info, message, null);

    public static void Warning(string message, Exception? exception = null) => Sink(Level.Warning, message, exception);

    public static void Error(string message, Exception? exception = null)
    {
        Sink(Level.Error, message, exception);
        if (exception is not null)
        {
            ExceptionLogged?.Invoke(message, exception);
        }
    }
}
