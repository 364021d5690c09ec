/*
 * Turns a Plan into the text of a .tmx map, which Program saves. Write puts down the head, the
 * tilesets, a ground layer, an obstacle layer and then the people as objects. AppendLayer asks a
 * function for the tile name of a cell, and Tilesets.IdOf turns names into numbers. A sign or name
 * without a tile ends in a FormatException, which Program reports.
 */
using System.Text;

namespace Quorvel.MapForge;

/// <summary>Writes a plan as a map of the Tiled editor, with the tilesets that all levels share.</summary>
internal static class MapWriter
{
    private const int CellPixels = 100;

    /// <summary>
    /// Obstacle looks here after Plan.At has blanked the people and after the floor signs are
    /// sorted out, so a sign used for either does not reach this table. The names must be GameId
    /// values in the tilesets, or IdOf throws.
    /// </summary>
    private static readonly Dictionary<char, string> obstacles = new()
    {
        ['#'] = "Box1", ['L'] = "box_lamp", ['V'] = "box_vine", ['c'] = "crate_1", ['C'] = "crate_2", ['s'] = "stone", ['h'] = "hedge",
        ['d'] = "desk", ['t'] = "table", ['b'] = "bench", ['='] = "counter", ['r'] = "coats", ['f'] = "files", ['p'] = "forms", ['m'] = "sacks",
        ['S'] = "safe", ['P'] = "stamper", ['T'] = "tub",
    };

    public static string Write(Plan plan)
    {
        // True sorts above false, so the player comes first and gets id 1. The others follow from
        // the bottom row up; the sort is stable and keeps those of one row from left to right.
        var actors = plan.Actors.OrderByDescending(static actor => actor.Kind == "player").ThenByDescending(static actor => actor.Row).ToList();
        var text = new StringBuilder();
        text.Append("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n");
        text.Append($"<map version=\"1.10\" orientation=\"orthogonal\" renderorder=\"right-down\" width=\"{plan.Width}\" height=\"{plan.Height}\" ");
        text.Append($"tilewidth=\"{CellPixels}\" tileheight=\"{CellPixels}\" infinite=\"0\" nextlayerid=\"4\" nextobjectid=\"{actors.Count + 1}\">\n");
        foreach (var (name, start) in Tilesets.All)
        {
            text.Append($" <tileset firstgid=\"{start}\" source=\"Tilesets/{name}.tsx\"/>\n");
        }

        // Floor counts y from the bottom before FloorName picks a variant. In a plan 10 rows high,
        // column 1 of drawn row 6 has y 3: 1 + 3 is even and 1 + 9 leaves 3 when divided by 7, so
        // a meadow gets floor_3.
        AppendLayer(text, plan, 1, "Ground", Floor);
        AppendLayer(text, plan, 2, "Obstacles", (column, row) => Obstacle(plan.At(column, row)));
        AppendActors(text, actors);
        return text.Append("</map>\n").ToString();

        // The rows of the game count from below.
        string Floor(int column, int row) => FloorName(plan.FloorAt(column, row), column, plan.Height - 1 - row);
    }

    /// <summary>Now and then a flower grows in the meadow.</summary>
    private static string FloorName(char floor, int x, int y) =>
        floor == '.' && (x + y) % 2 == 0 && (x + (3 * y)) % 7 == 3 ? "floor_3" : $"{Plan.Floors[floor]}{1 + ((x + y) % 2)}";

    /// <summary>
    /// Null leaves the cell empty. Floor signs count as empty here because the ground layer has
    /// drawn them already.
    /// </summary>
    private static string? Obstacle(char sign) => sign == ' ' || Plan.Floors.ContainsKey(sign) ? null
        : obstacles.GetValueOrDefault(sign) ?? throw new FormatException($"Nothing is drawn as '{sign}'.");

    private static void AppendLayer(StringBuilder text, Plan plan, int id, string name, Func<int, int, string?> tileAt)
    {
        text.Append($" <layer id=\"{id}\" name=\"{name}\" width=\"{plan.Width}\" height=\"{plan.Height}\">\n  <data>\n");
        for (var row = 0; row < plan.Height; row++)
        {
            text.Append("   ");
            for (var column = 0; column < plan.Width; column++)
            {
                // Tiles are placed by their order alone, so an empty cell still needs its element,
                // or all after it would shift.
                text.Append(tileAt(column, row) is { } tile ? $"<tile gid=\"{Tilesets.IdOf(tile)}\"/>" : "<tile/>");
            }

            text.Append('\n');
        }

        text.Append("  </data>\n </layer>\n");
    }

    private static void AppendActors(StringBuilder text, List<Actor> actors)
    {
        if (actors.Count == 0)
        {
            return;
        }

        text.Append(" <objectgroup id=\"3\" name=\"Actors\">\n");
        for (var i = 0; i < actors.Count; i++)
        {
            // They are turned around their lower left corner, so it is not that of the cell.
            var (kind, column, row, turn) = actors[i];
            // Tiled turns a tile clockwise around its lower left corner, so that corner must start
            // where the turned picture still fills the cell. At column 2, row 3, a turn of 0 gives
            // x 200, y 400, and a turn of 90 gives x 200, y 300.
            var (x, y) = turn switch { 0 => (0, 1), 90 => (0, 0), 180 => (1, 0), _ => (1, 1) };
            text.Append($"  <object id=\"{i + 1}\" gid=\"{Tilesets.IdOf(kind)}\" x=\"{(column + x) * CellPixels}\" y=\"{(row + y) * CellPixels}\" ");
            text.Append($"width=\"{CellPixels}\" height=\"{CellPixels}\"{(turn == 0 ? "" : $" rotation=\"{turn}\"")}/>\n");
        }

        text.Append(" </objectgroup>\n");
    }
}
