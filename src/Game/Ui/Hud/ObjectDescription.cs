/*
 * Makes the line about an object from its config's template in two passes: first the functions in
 * Variables replace the names in braces, then brackets are unwrapped or removed with their
 * content. Figures inside brackets are thus filled in before the brackets are judged.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvel.Shadeforge;

/// <summary>
/// The line that the player reads about an object. Names in braces stand for its figures; what stands in square brackets
/// is only said about an object that is there.
/// </summary>
public static partial class ObjectDescription
{
    private static readonly Dictionary<string, Func<GameEntity?, ConfigEntity, string>> Variables = new()
    {
        ["stamina"] = Stamina,
    };

    public static string GetObjectDescription(ConfigEntity config, GameEntity? entity)
    {
        var template = config.hasInfo ? config.info.description : null;
        if (string.IsNullOrEmpty(template))
        {
            return "";
        }

        var text = template;
        foreach (Match match in VariableRegex().Matches(template))
        {
            // A name that the table lacks stays in the text, braces included.
            if (Variables.TryGetValue(match.Value.Trim('{').Trim('}'), out var write))
            {
                text = text.Replace(match.Value, write(entity, config), StringComparison.Ordinal);
            }
        }

        foreach (Match match in EntityRegex().Matches(text))
        {
            // With stamina 3 of 10, "Digs[ {stamina} left]" becomes "Digs 3/10 left"; without an
            // entity it is just "Digs".
            text = text.Replace(match.Value, entity is null ? "" : match.Value.Trim('[').Trim(']'), StringComparison.Ordinal);
        }

        return text;
    }

    private static string Stamina(GameEntity? entity, ConfigEntity config)
    {
        var most = config.hasHarvesterConfig ? config.harvesterConfig.stamina : 0;
        // An entity without a harvester, or none at all, gets only the maximum: "10", not "3/10".
        return entity is { hasHarvester: true }
            ? string.Create(CultureInfo.InvariantCulture, $"{entity.harvester.currentStamina}/{most}")
            : most.ToString(CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"\{([^\{]*)\}")]
    private static partial Regex VariableRegex();

    [GeneratedRegex(@"\[([^\[]*)\]")]
    private static partial Regex EntityRegex();
}
