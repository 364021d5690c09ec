/*
 * Compares the names in the raw JSON texts with the names the game's types know. It reads the
 * texts and not the loaded rows, because unknown names and doubled ids no longer show there. Run
 * walks the ids of each text, CheckComponents the components of an id, and CheckFields the fields
 * of a component. CheckFields calls itself for action and quest data, whose type Inner finds from
 * a neighbouring field, and CheckKeys compares the list of general variables both ways.
 */
using System.Text.Json;
using Quorvel.Engine.Json;

namespace Quorvel.Shadeforge;

/// <summary>A misspelt component or field is left out without a word when the game loads, and an id given twice hides a mistake.</summary>
internal sealed class KnownNamesCheck : ICheck
{
    /// <summary>
    /// Keeps the file in which each id came first, across all texts of one run.
    /// </summary>
    private readonly Dictionary<string, string> fileOfId = [];

    public void Run(Content content)
    {
        // Without this, a second run on the same instance would report each id as given twice.
        fileOfId.Clear();
        foreach (var (file, text) in content.Texts)
        {
            using var document = JsonDocument.Parse(text);
            foreach (var config in document.RootElement.EnumerateObject())
            {
                // TryAdd keeps the first file, so a third copy of an id is reported against the
                // first one and not the second.
                if (!fileOfId.TryAdd(config.Name, file))
                {
                    content.Report($"{file}: {config.Name}: The id stands in {fileOfId[config.Name]} too.");
                }

                CheckComponents(content, $"{file}: {config.Name}", config.Value);
            }
        }
    }

    private static void CheckComponents(Content content, string place, JsonElement config)
    {
        var seen = new HashSet<string>();
        foreach (var component in config.EnumerateObject())
        {
            // The position found among the names also picks the type below, so both arrays of the
            // lookup must keep the same order.
            var index = Array.IndexOf(ConfigComponentsLookup.componentNames, component.Name);
            if (index < 0)
            {
                content.Report($"{place}: There is no component '{component.Name}'.");
            }
            else if (!seen.Add(component.Name))
            {
                // A repeated component is reported, but its fields are not looked at.
                content.Report($"{place}: {component.Name} is given twice.");
            }
            else if (component.Value.ValueKind == JsonValueKind.Object)
            {
                CheckFields(content, $"{place}: {component.Name}", component.Value, ConfigComponentsLookup.componentTypes[index]);
            }
        }
    }

    private static void CheckFields(Content content, string place, JsonElement component, Type type)
    {
        // Names are compared with exact case, and only at this level: objects nested inside a
        // field are not entered, apart from the data handled below.
        var fields = FieldsOf(type);
        foreach (var field in component.EnumerateObject())
        {
            if (!fields.Contains(field.Name))
            {
                content.Report($"{place}: There is no field '{field.Name}'.");
            }
        }
        // These hold the fields of yet another component, or the names of fields.
        if (type == typeof(ActionConfig) && Inner(component, "actionType", "actionData", name => ActionTypeLookup.GetInfo(name).type) is var (action, actionType))
        {
            CheckFields(content, place + ".actionData", action, actionType);
        }

        // Inner gives null when there is nothing to look into, and null does not match the
        // pattern, so the step is skipped.
        if (type == typeof(QuestConfig) && Inner(component, "type", "data", name => QuestTypeLookup.GetInfo(name).type) is var (quest, questType))
        {
            CheckFields(content, place + ".data", quest, questType);
        }

        if (type == typeof(GeneralVariablesConfig) && component.TryGetProperty("keys", out var keys))
        {
            CheckKeys(content, place, keys);
        }
    }

    private static void CheckKeys(Content content, string place, JsonElement keys)
    {
        var known = FieldsOf(typeof(GeneralVariablesConfig.Data));
        // The set swallows a key listed twice, so repetition is not reported here.
        HashSet<string> given = [.. keys.EnumerateArray().Select(key => key.GetString()!)];
        foreach (var key in given.Except(known))
        {
            content.Report($"{place}.keys: Nothing is called '{key}'.");
        }

        // With a and b known, and b and c given, the loop above reports c and this one reports a.
        foreach (var key in known.Except(given))
        {
            content.Report($"{place}.keys: '{key}' is missing.");
        }
    }

    private static (JsonElement Data, Type Type)? Inner(JsonElement component, string typeField, string dataField, Func<string, Type> find)
    {
        // Data that is absent or no object has no field names to compare.
        if (!component.TryGetProperty(dataField, out var data) || data.ValueKind != JsonValueKind.Object)
        {
            return null;
        }

        try
        {
            // A missing type field makes GetProperty throw the same KeyNotFoundException that is
            // caught below.
            return (data, find(component.GetProperty(typeField).GetString()!));
        }
        catch (KeyNotFoundException)
        {
            // Loading has reported it.
            return null;
        }
    }

    /// <summary>
    /// Asks the serializer for its property names, so the check goes by the JSON names under the
    /// loader's options and not by the C# names.
    /// </summary>
    private static HashSet<string> FieldsOf(Type type) =>
        [.. DataJson.Options.GetTypeInfo(type).Properties.Select(property => property.Name)];
}
