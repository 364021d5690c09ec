using System.Globalization;
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Colours, lines and tables as text, for tools and authors.</summary>
public static partial class Util
{
    /// <summary>Six digits, without transparency.</summary>
    public static string ColorToHex(Color color) => string.Create(
        CultureInfo.InvariantCulture, $"{Byte(color.R):X2}{Byte(color.G):X2}{Byte(color.B):X2}");

    /// <summary>The opposite.</summary>
    public static Color HexToColor(string hex) => Color.FromHex(hex);

    /// <summary>A soft line through all points, with more of them where two lie further apart than a segment.</summary>
    public static List<Vector3> SmoothLine(IReadOnlyList<Vector3> points, float segmentSize)
    {
        var line = new List<Vector3>();
        for (var i = 0; i < points.Count; i++)
        {
            line.Add(points[i]);
            if (i == points.Count - 1)
            {
                break;
            }

            var steps = (int)(Vector3.Distance(points[i], points[i + 1]) / segmentSize);
            for (var j = 1; j < steps; j++)
            {
                line.Add(Between(points, i, (float)j / steps));
            }
        }

        return line;
    }

    /// <summary>A head of column names, then a line for each row. The columns are those of the first row.</summary>
    /// <param name="key">Names the column of the row keys.</param>
    /// <param name="folderName">Where the table belongs. Whoever wants it there writes it: nothing is stored here.</param>
    /// <param name="rows">Values by column name.</param>
    public static string SaveCsv(string key, string folderName, IReadOnlyDictionary<string, IReadOnlyDictionary<string, object>> rows)
    {
        var columns = rows.Count == 0 ? [] : rows.First().Value.Keys;
        var head = string.Join(',', [key, .. columns]);
        return string.Join('\n', [head, .. rows.Select(row => string.Join(',', [row.Key, .. row.Value.Values.Select(Text)]))]);
    }

    public static string GetSystemRootDirectoryPath() => Path.GetPathRoot(Environment.SystemDirectory) is { Length: > 0 } root ? root : "/";

    /// <summary>Where programs keep what all users share.</summary>
    public static string GetSystemDataDirectoryPath() => Environment.GetFolderPath(Environment.SpecialFolder.CommonApplicationData);

    /// <summary>The room left for the game on the disk of that folder.</summary>
    public static long GetAvailableBytes(string path) => new DriveInfo(path).AvailableFreeSpace;

    private static int Byte(float channel) => (int)MathF.Round(Math.Clamp(channel, 0f, 1f) * 255f);

    private static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>The slope at each point is that between its neighbours.</summary>
    private static Vector3 Between(IReadOnlyList<Vector3> points, int i, float t)
    {
        var (start, end) = (points[i], points[i + 1]);
        var (before, after) = (points[Math.Max(i - 1, 0)], points[Math.Min(i + 2, points.Count - 1)]);
        var (leave, arrive) = ((end - before) / 2f, (after - start) / 2f);
        var (t2, t3) = (t * t, t * t * t);
        return (((2 * t3) - (3 * t2) + 1) * start) + ((t3 - (2 * t2) + t) * leave) + (((3 * t2) - (2 * t3)) * end) + ((t3 - t2) * arrive);
    }
}
