using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvel.Ecs;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>An action: its kind, which is a component of the action context, and that component's values.</summary>
[Config(4)]
public sealed class ActionConfig : IComponent, IJsonOnDeserialized
{
    public string actionType;

    /// <summary>Only while the data is being read.</summary>
    public JsonElement? actionData;

    /// <summary>Whether a good run removes whoever set it off.</summary>
    public bool destroy;

    [JsonIgnore]
    public ActionTypeLookup.ComponentInfo actionClassInfo;

    /// <summary>The values that each run copies; null when the data gives none.</summary>
    [JsonIgnore]
    public IComponent? deserializedActionData;

    void IJsonOnDeserialized.OnDeserialized()
    {
        actionClassInfo = ActionTypeLookup.GetInfo(actionType);
        deserializedActionData = (IComponent?)actionData?.Deserialize(actionClassInfo.type, DataJson.Options);
        actionData = null;
    }
}

/// <summary>Finds the kinds of action by the name that the game data gives them.</summary>
public static class ActionTypeLookup
{
    private static Dictionary<string, ComponentInfo>? lookupTable;

    public static ComponentInfo GetInfo(string name)
    {
        InitializeLookup();
        return lookupTable!.TryGetValue(name ?? "", out var info) ? info : throw new KeyNotFoundException($"'{name}' is not a valid action type!");
    }

    public static void InitializeLookup() => lookupTable ??= ActionComponentsLookup.componentNames
        .Select((name, index) => (name, info: new ComponentInfo(index, ActionComponentsLookup.componentTypes[index])))
        .ToDictionary(entry => entry.name, entry => entry.info);

    /// <summary>A component of the action context.</summary>
    public readonly record struct ComponentInfo(int index, Type type);
}
