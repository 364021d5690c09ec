using System.Globalization;
using System.Text.RegularExpressions;

namespace Quorvel.Framework.Sqlite;

/// <summary>The values of one query. Its text only names them, so that none can be read as SQL.</summary>
public sealed partial class QueryValues
{
    private readonly List<SqliteField> parameters = [];

    public IReadOnlyList<SqliteField> Parameters => parameters;

    /// <returns>What stands for the value in the text.</returns>
    public string Add<T>(T value)
    {
        // An absent text is an empty one; anything else must be there.
        if (typeof(T) != typeof(string))
        {
            ArgumentNullException.ThrowIfNull(value);
        }

        parameters.Add(new SqliteField("value" + parameters.Count, SqliteFieldType.Undefined, value ?? (object)""));
        return "@" + parameters[^1].name;
    }

    public string AddList<T>(IEnumerable<T> values) => string.Join(", ", values.Select(Add));

    /// <summary>The text with the values in their places, for people to read.</summary>
    public string WriteOut(string text) =>
        Names().Replace(text, name => Helper.ApplyLiteral(parameters[int.Parse(name.Groups[1].ValueSpan, CultureInfo.InvariantCulture)].value));

    [GeneratedRegex(@"@value(\d+)")]
    private static partial Regex Names();
}
