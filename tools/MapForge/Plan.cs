using System.Text.RegularExpressions;

namespace Quorvel.MapForge;

/// <summary>Somebody in a plan. Turned by 0 he faces right, and further with the clock.</summary>
internal readonly record struct Actor(string Kind, int Column, int Row, int Turn);

/// <summary>
/// A level drawn with letters. Numbered rows from the top, then what the letters mean; only those of people are read, as
/// "1 standard_enemy, facing up".
/// </summary>
internal sealed partial class Plan(string[] rows, Dictionary<char, (string Kind, int Turn)> people)
{
    /// <summary>The two tiles of each take turns.</summary>
    public static readonly Dictionary<char, string> Floors = new()
    {
        ['.'] = "floor_", [':'] = "floor_slate_", [','] = "floor_wood_", ['+'] = "floor_tile_", [';'] = "floor_carpet_",
    };

    private static readonly Dictionary<string, int> turns = new() { ["right"] = 0, ["down"] = 90, ["left"] = 180, ["up"] = 270 };

    public int Width => rows[0].Length;

    public int Height => rows.Length;

    /// <summary>From the top, from left to right.</summary>
    public IEnumerable<Actor> Actors =>
        from row in Enumerable.Range(0, Height)
        from column in Enumerable.Range(0, Width)
        where people.ContainsKey(rows[row][column])
        select new Actor(people[rows[row][column]].Kind, column, row, people[rows[row][column]].Turn);

    /// <exception cref="FormatException">The drawing is no rectangle, or nobody says who a sign stands for.</exception>
    public static Plan Read(string[] lines)
    {
        var rows = lines.Select(line => RowPattern().Match(line)).Where(match => match.Success).Select(match => match.Groups[1].Value).ToArray();
        var people = new Dictionary<char, (string, int)>();
        foreach (var match in lines.Select(line => PersonPattern().Match(line)).Where(match => match.Success))
        {
            people.Add(match.Groups[1].Value[0], (match.Groups[2].Value, turns[match.Groups[3].Value]));
        }

        if (rows.Length == 0 || Array.Exists(rows, row => row.Length != rows[0].Length))
        {
            throw new FormatException("All rows must be equally long.");
        }

        return new Plan(rows, people);
    }

    public char At(int column, int row) => people.ContainsKey(rows[row][column]) ? ' ' : rows[row][column];

    /// <summary>What is not drawn, because something stands there, goes on from the nearest floor in the row.</summary>
    public char FloorAt(int column, int row)
    {
        for (var distance = 0; distance < Width; distance++)
        {
            foreach (var place in (ReadOnlySpan<int>)[column - distance, column + distance])
            {
                if (place >= 0 && place < Width && Floors.ContainsKey(rows[row][place]))
                {
                    return rows[row][place];
                }
            }
        }

        return ':';
    }

    [GeneratedRegex(@"^ *\d+ (\S+)$")]
    private static partial Regex RowPattern();

    [GeneratedRegex(@"^ *(\S) (\w+), facing (right|down|left|up)$")]
    private static partial Regex PersonPattern();
}
