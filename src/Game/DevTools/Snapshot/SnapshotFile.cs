using System.Text;
using System.Text.Json;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Reads reports back.</summary>
public static class SnapshotFile
{
    /// <summary>Puts the saved game of a report into a folder, from which the game can then be started.</summary>
    /// <exception cref="StartException">The file is no whole report.</exception>
    public static void Restore(string file, string folder)
    {
        try
        {
            var report = JsonSerializer.Deserialize<Dictionary<string, byte[]>>(Snapshot.Decompress(File.ReadAllBytes(file)))!;
            var saved = JsonSerializer.Deserialize<Dictionary<string, string>>(Read(report, nameof(DatabaseSnapshot)))!;
            using var store = new SQLiteDB(folder);
            foreach (var (key, value) in saved)
            {
                if (value.Length > 0)
                {
                    store.Set(key, value);
                }
            }

            // Without a version the game would take the save for one from its first days.
            var version = Encoding.UTF8.GetString(Read(report, nameof(AppSnapshot))).Split(' ')[1];
            store.Set(DataService.VERSION, JsonSerializer.Serialize(new { version }));
            store.Flush();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException or JsonException or KeyNotFoundException)
        {
            throw new StartException($"{file} is no report that can be opened: {exception.Message}", exception);
        }
    }

    private static byte[] Read(Dictionary<string, byte[]> report, string part) =>
        Snapshot.Decompress(report.First(member => member.Key.StartsWith(part, StringComparison.Ordinal)).Value);
}
