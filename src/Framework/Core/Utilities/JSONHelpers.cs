using Quorvel.Engine;

namespace Quorvel.Framework.Core;

/// <summary>JSON for callers that go on without a value when a text or an object is no good.</summary>
public static class JSONHelpers
{
    public static string? Serialize<T>(T value)
    {
        try
        {
            return QVJson.Serialize(value);
        }
        catch (Exception ex)
        {
            Report(value?.GetType() ?? typeof(T), ex);
            return null;
        }
    }

    public static T? Deserialize<T>(string text)
    {
        try
        {
            return QVJson.Deserialize<T>(text);
        }
        catch (Exception ex)
        {
            Report(typeof(string), ex);
            return default;
        }
    }

    private static void Report(Type type, Exception ex) =>
        EngineLog.Error($"Not able to serialize object type {type.FullName}: {ex}");
}
