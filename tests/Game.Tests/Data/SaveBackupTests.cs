/*
 * Damages a save file in different ways and checks which state the next SQLiteDB gives back, and
 * whether it reports the damage. The constructor leaves 20 in the save and 10 in the backup, so
 * the numbers that Look reads tell where a value came from. Look opens a new store on each call,
 * because checking and restoring are to be seen at opening.
 */
using Microsoft.Data.Sqlite;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Data;

/// <summary>A player of 10 xp was backed up and has 20 now. Then something happens to the file.</summary>
public sealed class SaveBackupTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public SaveBackupTests() => Play(10, 20);

    private string Save => folder.File("vrim_db.db");

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("", 20, 20, false)]
    [InlineData("DELETE FROM storage", 10, 10, true)]
    [InlineData("DELETE FROM storage WHERE file = 'player_data'", 10, 10, true)]
    [InlineData("UPDATE storage SET data = replace(data, '20', '90') WHERE file = 'player_data'", 10, 10, true)]
    [InlineData("UPDATE storage SET data = 'x' WHERE file = 'objects'", 10, 10, true)]
    [InlineData("UPDATE storage SET data = 'x' WHERE file = 'quests'", 20, 10, true)]
    [InlineData("INSERT INTO storage VALUES (x'00ff', '1', '', '')", 20, 20, false)]
    [InlineData("DROP TABLE storage", 10, 10, true)]
    public void DamageCostsNoMoreThanItMust(string damage, int xp, int quests, bool isTold)
    {
        // Without pooling the connection really closes at the end of the block, and the store can
        // then have the file for itself.
        using (var database = new SqliteConnection($"Data Source={Save};Pooling=False"))
        {
            database.Open();
            using var command = database.CreateCommand();
            command.CommandText = damage;
            command.ExecuteNonQuery();
        }

        // Damage to player_data or objects brings back the whole backup, while a broken quests row
        // alone is replaced: xp stays 20, quests fall to 10. Turning 20 into 90 leaves valid JSON
        // and is still noticed.
        Assert.Equal((xp, quests, isTold), Look());
        // The second opening finds the repaired file: same values, nothing more to tell.
        Assert.Equal((xp, quests, false), Look());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(-1)]
    [InlineData(-9000)]
    public void ACutFileIsRestored(int length)
    {
        using (var file = File.OpenWrite(Save))
        {
            // Zero or more is the new length; a negative number is cut from the end, so -1 removes
            // the last byte.
            file.SetLength(length >= 0 ? length : file.Length + length);
        }

        Assert.Equal((10, 10, true), Look());
    }

    [Fact]
    public void AMissingFileIsRestored()
    {
        File.Delete(Save);
        Assert.Equal((10, 10, true), Look());
    }

    /// <summary>Whatever makes a game lose its progress: a copy of the better one stays.</summary>
    [Fact]
    public void LostProgressNeverStarvesTheBackups()
    {
        for (var run = 0; run < 3; run++)
        {
            // Each run backs up 1 and 2, six poorer backups in all. With the save and the newest
            // backup deleted, the 10 must still come from an older copy.
            Play(1, 2, 3);
        }

        File.Delete(Save);
        File.Delete(folder.File("vrim_db_backup.db"));
        Assert.Equal((10, 10, true), Look());
    }

    /// <summary>Saves each state and backs up all but the last.</summary>
    private void Play(params int[] states)
    {
        using var store = new SQLiteDB(folder.Path);
        foreach (var xp in states)
        {
            foreach (var key in (string[])["objects", "unlocked_tiles", "dead_tiles", "quests"])
            {
                store.Set(key, $"[{xp}]");
            }

            store.Set("player_data", $$$"""{"Xp":{"point":{{{xp}}}}}""");
            store.Flush();
            // Compares values, not positions, so the last state must not occur earlier in the
            // list, or its backup is skipped there too.
            if (xp != states[^1])
            {
                store.BackupDatabase();
            }
        }
    }

    private (int Xp, int Quests, bool IsTold) Look()
    {
        using var store = new SQLiteDB(folder.Path);
        var player = store.Get("player_data", new Dictionary<string, Dictionary<string, int>>());
        // A missing quests value falls back to an empty list, and [0] then throws, so lost data
        // cannot pass unseen.
        return (player["Xp"]["point"], store.Get("quests", new List<int>())[0], store.TakeDamage() != null);
    }
}
