/*
 * Turns values into SQL literals and puts aliases and connectives into SQL text for the query
 * builders. The methods are stateless, and numbers and times are formatted with the invariant
 * culture. An empty or null alias leaves the expression as it was.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvel.Framework.Sqlite;

/// <summary>Literals, aliases and connectives as SQL text, the same on every device language.</summary>
public static partial class Helper
{
    public static string ApplyLiteral<T>(T value)
    {
        // The check on T catches a null string, which becomes '' instead of reaching the exception
        // below. Quotes are doubled: O'Brien gives 'O''Brien'.
        if (value is string || typeof(T) == typeof(string))
        {
            return "'" + (value as string ?? "").Replace("'", "''") + "'";
        }

        return value switch
        {
            DateTime time => "'" + time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) + "'",
            bool flag => flag ? "1" : "0",
            null => throw new ArgumentNullException(nameof(value)),
            _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        };
    }

    public static List<string> ApplyLiteralList<T>(IEnumerable<T> values) => values.Select(ApplyLiteral).ToList();

    public static object?[] ToObjectArray<T>(IEnumerable<T> values) => values.Cast<object?>().ToArray();

    public static string ApplyAsAlias(string expression, string? alias) =>
        string.IsNullOrEmpty(alias) ? expression : expression + " AS " + alias;

    public static string ApplyFieldAlias(string expression, string? alias) =>
        string.IsNullOrEmpty(alias) ? expression : alias + "." + expression;

    public static string ApplyTableAlias(string expression, string? alias) =>
        string.IsNullOrEmpty(alias) ? expression : expression + " " + alias;

    /// <summary>Drops the connective before the first condition, and only that one: a text value may hold others.</summary>
    public static string LeftLogicalOprTrim(string token) => LeadingConnective().Replace(token.Trim(), "");

    /// <summary>
    /// Anchored to the start, case-sensitive and in need of whitespace: "AND a = 1 AND b = 2" loses
    /// its first AND, while "ORDERS.id = 1" stays whole.
    /// </summary>
    [GeneratedRegex(@"\A(AND|OR)\s+")]
    private static partial Regex LeadingConnective();
}
