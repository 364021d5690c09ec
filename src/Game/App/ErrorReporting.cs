using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The one way game code reports a fault that it survives. The caller goes on with a neutral value.</summary>
public static class ErrorReporting
{
    public static void RecordException(string title, string message, IReadOnlyDictionary<string, string>? keys = null)
    {
        string details = keys == null ? "" : " (" + string.Join(", ", keys.Select(pair => pair.Key + ": " + pair.Value)) + ")";
        EngineLog.Error(title + " -- " + message + details);
    }
}
