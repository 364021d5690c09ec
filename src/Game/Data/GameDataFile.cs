using System.Text.Json;
using Quorvel.Ecs;
using Quorvel.Engine.Json;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>
/// One file of game data, read into components. Reading touches no entities, so it can happen away from the main thread.
/// </summary>
public sealed class GameDataFile
{
    private static readonly Dictionary<string, int> indices = ConfigComponentsLookup.componentNames.Index().ToDictionary(pair => pair.Item, pair => pair.Index);

    /// <summary>In the order of the file, also those without any component.</summary>
    public List<string> Ids { get; } = [];

    /// <summary>In the order of the file.</summary>
    public List<Entry> Entries { get; } = [];

    /// <summary>Reads a text asset.</summary>
    public static GameDataFile Read(TextAssets assets, string path) =>
        Parse(assets.Load(path) ?? throw new GameDataException($"There is no game data '{path}'."), path);

    /// <param name="text">A map from id to a map from component name to the component's fields. Unknown components are left out.</param>
    /// <param name="name">Stands in the messages.</param>
    /// <param name="onFault">Hears of each component that cannot be read, which is then left out. Without it the first one is an error.</param>
    public static GameDataFile Parse(string text, string name, Action<GameDataException>? onFault = null)
    {
        var file = new GameDataFile();
        using var document = ParseDocument(text, name);
        foreach (var config in Members(document.RootElement, name))
        {
            file.Ids.Add(config.Name);
            foreach (var member in Members(config.Value, $"{name}: {config.Name}"))
            {
                if (!indices.TryGetValue(member.Name, out var index))
                {
                    continue;
                }

                try
                {
                    file.Entries.Add(new Entry(config.Name, index, ReadComponent(index, member.Value, $"{name}: {config.Name}: {member.Name}")));
                }
                catch (GameDataException fault) when (onFault != null)
                {
                    onFault(fault);
                }
            }
        }

        return file;
    }

    private static JsonDocument ParseDocument(string text, string name)
    {
        try
        {
            return JsonDocument.Parse(text);
        }
        catch (JsonException exception)
        {
            // The library counts lines from 0, and says so behind its message.
            throw new GameDataException($"{name}: Line {exception.LineNumber + 1}: {exception.Message.Split(" LineNumber:")[0]}", exception);
        }
    }

    private static JsonElement.ObjectEnumerator Members(JsonElement element, string place) => element.ValueKind == JsonValueKind.Object
        ? element.EnumerateObject()
        : throw new GameDataException($"{place} must be an object in braces.");

    private static IComponent ReadComponent(int index, JsonElement value, string place)
    {
        try
        {
            return (IComponent?)value.Deserialize(ConfigComponentsLookup.componentTypes[index], DataJson.Options)
                ?? throw new GameDataException($"{place} must be an object in braces.");
        }
        catch (Exception exception) when (exception is not GameDataException)
        {
            throw new GameDataException($"{place}: {exception.Message}", exception);
        }
    }

    /// <summary>One component of one id.</summary>
    public readonly record struct Entry(string Id, int ComponentIndex, IComponent Component);
}
