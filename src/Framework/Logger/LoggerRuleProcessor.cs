using System.Text.RegularExpressions;

namespace Quorvel.Framework.Logger;

/// <summary>
/// Reads filter rules. "*.verbose=true" speaks to every category, "Sto*.debug=0" to those that begin with a prefix,
/// "Store.debug|info=false" to one category.
/// </summary>
public static partial class LoggerRuleProcessor
{
    private const string AnyFollows = "*.";

    private static readonly Dictionary<string, LogLevel> levelsByName =
        Enum.GetValues<LogLevel>().ToDictionary(level => level.ToString().ToLowerInvariant());

    /// <summary>The levels that the rule switches for the category, in the order the rule names them.</summary>
    public static IReadOnlyDictionary<LogLevel, bool> GetAffectedLogLevelsByRule(string rule, string category)
    {
        var match = RulePattern().Match(rule.Trim());
        if (!match.Success)
        {
            throw new ArgumentException("Invalid Rule. For example: category.subcategory=true");
        }

        var state = match.Groups[2].Value is "1" or "true";
        var affected = new OrderedDictionary<LogLevel, bool>();
        if (LevelPart(match.Groups[1].Value, category, out var everyLevelAllowed) is not { } levelPart)
        {
            return affected;
        }

        levelPart = levelPart.TrimStart('*', '.');
        if (levelPart.Length == 0 && !everyLevelAllowed)
        {
            throw new ArgumentException("Invalid rule for Logger. You should also enter a log level at the end of rule. "
                + "For Example: logcategory.debug|info|verbose");
        }

        var levels = levelPart.Length == 0
            ? levelsByName.Values
            : levelPart.Split('|').Where(levelsByName.ContainsKey).Select(name => levelsByName[name]);
        foreach (var level in levels)
        {
            affected.Add(level, state);
        }

        return affected;
    }

    /// <summary>What the pattern says after the part that names this category; null when it names another.</summary>
    private static string? LevelPart(string pattern, string category, out bool everyLevelAllowed)
    {
        var scopeEnd = pattern.IndexOf(AnyFollows, StringComparison.Ordinal);
        everyLevelAllowed = scopeEnd >= 0;
        if (scopeEnd == 0)
        {
            return pattern[AnyFollows.Length..];
        }

        if (scopeEnd > 0)
        {
            return category.Length > scopeEnd && category.StartsWith(pattern[..scopeEnd], StringComparison.Ordinal)
                ? pattern[scopeEnd..]
                : null;
        }

        return pattern.StartsWith(category + ".", StringComparison.Ordinal) ? pattern[category.Length..] : null;
    }

    [GeneratedRegex("^([^=]+)=(0|false|1|true)$")]
    private static partial Regex RulePattern();
}
