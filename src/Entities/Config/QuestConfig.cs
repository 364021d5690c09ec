using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>A quest: what it counts, which is a component of the quest context, how far, and what follows.</summary>
[Config(35)]
public sealed class QuestConfig : IComponent, IJsonOnDeserialized
{
    [JsonInclude]
    private string type;

    [JsonInclude]
    private JsonElement? data;

    [JsonInclude]
    private Dictionary<string, string>? imageData;

    /// <summary>-1 stands for all guards of the level.</summary>
    public int goal;
    public string? rewardAction;
    public string? nextQuestId;
    public bool isChainStart;
    public string? imageSprite;
    public string? imageObject;

    [JsonIgnore]
    public QuestTypeLookup.ComponentInfo questClassInfo;

    /// <summary>The values that each quest copies; null when the data gives none.</summary>
    [JsonIgnore]
    public IComponent? deserializedQuestData;

    void IJsonOnDeserialized.OnDeserialized()
    {
        questClassInfo = QuestTypeLookup.GetInfo(type);
        deserializedQuestData = (IComponent?)data?.Deserialize(questClassInfo.type, DataJson.Options);
        data = null;
        imageSprite = imageData?.GetValueOrDefault("image") ?? imageSprite;
        imageObject = imageData?.GetValueOrDefault("object") ?? imageObject;
        imageData = null;
    }
}

/// <summary>Finds what quests can count by the name that the game data gives it.</summary>
public static class QuestTypeLookup
{
    private static Dictionary<string, ComponentInfo>? lookupTable;

    public static ComponentInfo GetInfo(string type)
    {
        InitializeLookup();
        return lookupTable!.TryGetValue(type ?? "", out var info) ? info : throw new KeyNotFoundException($"'{type}' is not a valid quest type!");
    }

    public static void InitializeLookup() => lookupTable ??= QuestComponentsLookup.componentNames
        .Select((name, index) => (name, info: new ComponentInfo(index, QuestComponentsLookup.componentTypes[index])))
        .ToDictionary(entry => entry.name, entry => entry.info);

    /// <summary>A component of the quest context.</summary>
    public readonly record struct ComponentInfo(int index, Type type);
}
