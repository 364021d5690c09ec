using Quorvel.Engine;

namespace Quorvel.Framework.Core.App;

/// <summary>
/// Addresses and keys of the servers that an installation works with: the file "services.json" beside the program, an
/// object of texts such as {"analytics.address": "https://..."}. Normally there is none, and the game asks nobody.
/// </summary>
public static class ServiceSettings
{
    public const string FileName = "services.json";

    public static IReadOnlyDictionary<string, string> Values { get; set; } = Read(Path.Combine(AppContext.BaseDirectory, FileName));

    /// <summary>Null where nothing is set.</summary>
    public static string? Get(string name) => Values.GetValueOrDefault(name) is { Length: > 0 } value ? value : null;

    private static Dictionary<string, string> Read(string path)
    {
        try
        {
            return File.Exists(path) ? QVJson.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{path} cannot be read, so no server is used: {exception.Message}");
            return [];
        }
    }
}
