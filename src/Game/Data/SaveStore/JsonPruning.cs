/*
 * Cuts one member or list element out of a JSON value, given the path at which reading it failed.
 * The path is split into steps, all but the last are followed down to the parent, and the last is
 * removed there.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Quorvel.Shadeforge;

/// <summary>Takes out of a value the one part that cannot be read, so that the rest can.</summary>
internal static partial class JsonPruning
{
    /// <summary>Null when there is nothing at the path, which is one of <see cref="JsonException.Path"/>.</summary>
    public static JsonElement? Without(JsonElement value, string? path)
    {
        // The element is read-only, so the cut is made in a node tree built from it, and the
        // caller's value stays as it was.
        var root = JsonSerializer.SerializeToNode(value);
        var steps = Steps().Matches(path ?? "");
        var parent = root;
        for (var i = 0; i < steps.Count - 1 && parent is not null; i++)
        {
            parent = Find(parent, steps[i]);
        }

        // For "$.a[2].b" the steps are a, 2 and b: the loop stops at element 2 and b is removed
        // from it. A bare "$" yields no step, so nothing is removed and the answer is null.
        var isRemoved = steps.Count > 0 && parent switch
        {
            JsonObject members => members.Remove(NameOf(steps[^1])),
            JsonArray list when IndexOf(steps[^1]) is var index && index >= 0 && index < list.Count => Remove(list, index),
            _ => false,
        };
        return isRemoved ? JsonSerializer.SerializeToElement(root) : null;
    }

    private static JsonNode? Find(JsonNode parent, Match step) => parent switch
    {
        JsonObject members => members[NameOf(step)],
        JsonArray list when IndexOf(step) is var index && index >= 0 && index < list.Count => list[index],
        _ => null,
    };

    private static bool Remove(JsonArray list, int index)
    {
        list.RemoveAt(index);
        return true;
    }

    private static string NameOf(Match step) => step.Groups["name"].Value;

    /// <summary>
    /// A step by name leaves the index group empty, which fails to parse and gives -1, as does a
    /// number too large for an int; the callers' range checks then refuse it.
    /// </summary>
    private static int IndexOf(Match step) => int.TryParse(step.Groups["index"].Value, CultureInfo.InvariantCulture, out var index) ? index : -1;

    [GeneratedRegex(@"\.(?<name>[^.\[]+)|\['(?<name>.*?)'\]|\[(?<index>\d+)\]")]
    private static partial Regex Steps();
}
