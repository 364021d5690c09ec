/*
 * Spoils a save file on purpose, in a way that the given random source decides, so the same seed
 * and file give the same damage. The ways in OfTheFile harm the file or drop a row, while
 * ChangeValue keeps the database sound and alters the JSON inside one row: Pick chooses the row,
 * Change walks down to a place in it, and Replace removes or overwrites what is there. SaveTrial
 * calls one of them on a fresh copy and puts the returned text into its report.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Ways in which a saved game goes bad. Each gets the file, which nobody has open, and tells what it did.</summary>
internal static class SaveDamages
{
    private const int PageSize = 4096;

    /// <summary>
    /// Each is valid JSON, so the row still parses and only the sign, size or type can be out of
    /// place.
    /// </summary>
    private static readonly JsonNode?[] impossible = [null, -1, int.MaxValue, -2.5, 1e30, "", "?", true, new JsonArray(), new JsonObject()];

    /// <summary>A good backup makes up for these.</summary>
    public static readonly Func<string, RandomSource, string>[] OfTheFile = [Empty, Remove, Cut, ClearPage, FlipBits, LoseRow];

    /// <summary>As if the game had saved it so: nothing tells that it is wrong but the value itself.</summary>
    public static string ChangeValue(string file, RandomSource random)
    {
        using var database = Open(file);
        var key = Pick(ReadKeys(database), random);
        var root = JsonNode.Parse(Run(database, "SELECT data FROM storage WHERE file = $key", ("$key", key)) as string ?? "")!;
        var what = Change(root, random);
        // The stored checksum belongs to the old text and would give the change away, so it goes
        // too.
        Run(database, "UPDATE storage SET data = $data, checksum = NULL WHERE file = $key", ("$key", key), ("$data", root.ToJsonString()));
        return $"{key}{what}";
    }

    /// <summary>
    /// Takes the random source only to fit the delegate of the list, as Remove does.
    /// </summary>
    private static string Empty(string file, RandomSource random)
    {
        File.WriteAllBytes(file, []);
        return "emptied";
    }

    private static string Remove(string file, RandomSource random)
    {
        File.Delete(file);
        return "removed";
    }

    private static string Cut(string file, RandomSource random)
    {
        using var stream = File.OpenWrite(file);
        // One time in four only the last byte goes; otherwise 1 to Length - 1 bytes stay. The file
        // needs at least two bytes.
        var rest = random.Int(0, 4) == 0 ? stream.Length - 1 : random.Int(1, (int)stream.Length);
        stream.SetLength(rest);
        return $"cut to {rest} bytes";
    }

    private static string ClearPage(string file, RandomSource random)
    {
        using var stream = File.OpenWrite(file);
        // Counts whole pages, of which there must be one. In a file of 40960 bytes the page is 0
        // to 9, and page 3 begins at byte 12288.
        var page = random.Int(0, (int)(stream.Length / PageSize));
        stream.Position = page * PageSize;
        stream.Write(new byte[PageSize]);
        return $"page {page} cleared";
    }

    private static string FlipBits(string file, RandomSource random)
    {
        var content = File.ReadAllBytes(file);
        var count = (int[])[1, 5, 60];
        var flips = count[random.Int(0, count.Length)];
        for (var i = 0; i < flips; i++)
        {
            // The shift picks one bit of the byte: 3 gives 8, and the XOR turns just that bit
            // over.
            content[random.Int(0, content.Length)] ^= (byte)(1 << random.Int(0, 8));
        }

        File.WriteAllBytes(file, content);
        return $"{flips} bits flipped";
    }

    private static string LoseRow(string file, RandomSource random)
    {
        using var database = Open(file);

        // Rewards come and go: nobody can tell that they are missing.
        var key = Pick(ReadKeys(database).FindAll(static key => key != DataService.CAMP_REWARDS), random);
        Run(database, "DELETE FROM storage WHERE file = $key", ("$key", key));
        return $"lost '{key}'";
    }

    /// <summary>Goes down from the root by chance and removes or replaces what it finds there.</summary>
    private static string Change(JsonNode root, RandomSource random)
    {
        // With {"a":[5,7]} the walk may take "a", go into the list and take "1", which ends as
        // ".a.1 removed" or, say, ".a.1 = -1".
        var (node, path) = (root, "");
        while (true)
        {
            var children = node is JsonObject members ? members.Select(static member => member.Key).ToList()
                : node is JsonArray list ? [.. Enumerable.Range(0, list.Count).Select(static index => index.ToString(System.Globalization.CultureInfo.InvariantCulture))]
                : [];
            if (children.Count == 0)
            {
                // Only the root can end here, when it is empty or a plain value, because the walk
                // enters no empty child.
                return path + " has nothing to change";
            }

            var name = Pick(children, random);
            path += "." + name;
            // Names of list items are their positions as text; -1 marks a member of an object.
            var index = node is JsonArray ? int.Parse(name, System.Globalization.CultureInfo.InvariantCulture) : -1;
            var child = index >= 0 ? node[index] : node[name];
            // The pattern binds before the &&: a filled object or list is entered four times in
            // five and otherwise hit as a whole. Plain values and empty containers always end the
            // walk.
            if (child is JsonObject { Count: > 0 } or JsonArray { Count: > 0 } && random.Int(0, 5) > 0)
            {
                node = child;
                continue;
            }

            return path + Replace(node, name, index, random);
        }
    }

    private static string Replace(JsonNode parent, string name, int index, RandomSource random)
    {
        // One time in three the thing goes entirely. In a list the later items then move up by
        // one.
        if (random.Int(0, 3) == 0)
        {
            if (parent is JsonArray list)
            {
                list.RemoveAt(index);
            }
            else
            {
                parent.AsObject().Remove(name);
            }

            return " removed";
        }

        // A JsonNode can have only one parent, so the shared value must be cloned or its second
        // use would throw. The null entry stays null and is written as JSON null.
        var value = impossible[random.Int(0, impossible.Length)]?.DeepClone();
        if (parent is JsonArray)
        {
            parent[index] = value;
        }
        else
        {
            parent[name] = value;
        }

        return " = " + JsonSerializer.Serialize(value);
    }

    /// <summary>
    /// Int leaves out its upper bound, so the index fits; the list must not be empty.
    /// </summary>
    private static string Pick(List<string> names, RandomSource random) => names[random.Int(0, names.Count)];

    private static SqliteConnection Open(string file)
    {
        // With pooling, the file could stay open after Dispose, and the next step has to delete,
        // copy or start from it.
        var database = new SqliteConnection($"Data Source={file};Pooling=False");
        database.Open();
        return database;
    }

    /// <summary>
    /// Run returns a single value, so the keys come joined in one text. This needs at least one
    /// row, and no key may hold a comma.
    /// </summary>
    private static List<string> ReadKeys(SqliteConnection database) =>
        [.. ((string)Run(database, "SELECT group_concat(file, ',') FROM storage")!).Split(',')];

    private static object? Run(SqliteConnection database, string text, params (string Name, string Value)[] parameters)
    {
        using var command = database.CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in parameters)
        {
            command.Parameters.AddWithValue(name, value);
        }

        // Gives the first column of the first row, and null for the UPDATE and DELETE used here.
        return command.ExecuteScalar();
    }
}
