/*
 * Checks SQLiteDB by itself: values and write times, damaged content, a busy or unusable file, and
 * erasing. Set changes a value in memory and Flush brings it to the disk, so most tests write,
 * close the store and open the same folder again. Closing comes first because one folder takes one
 * open store at a time. The temporary folder is new for each test and is removed at the end.
 */
using Microsoft.Data.Sqlite;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Data;

public sealed class SaveStoreTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void KeepsValuesAndTheirWriteTimes()
    {
        DateTime written;
        using (var store = Open())
        {
            Assert.Equal(3, store.Get("absent", 3));
            store.Set("a", "1");
            store.Set("b", """{"x":"it's grün"}""");
            store.Set("gone", "1");
            Assert.True(store.Flush());
            written = store.GetWriteTime("a");
            store.Delete("gone");
            store.Set("b", "2");
            store.Flush();
            // Set after the last Flush, so it must be missing after reopening: Dispose does not
            // write what is still pending.
            store.Set("unwritten", "1");
        }

        using var reopened = Open();
        Assert.Equal((1, 2), (reopened.Get("a", 0), reopened.Get("b", 0)));
        Assert.False(reopened.HasKey("gone") || reopened.HasKey("unwritten"));
        // The second Flush wrote "b" and removed "gone"; "a" was unchanged and keeps its earlier
        // time.
        Assert.Equal(written, reopened.GetWriteTime("a"));
        Assert.Equal(DateTimeKind.Utc, reopened.GetWriteTime("a").Kind);
    }

    [Fact]
    public void AValueOfTheWrongShapeIsSetAside()
    {
        using var store = Open();
        store.Set("list", """{"not":"a list"}""");
        // The text is valid JSON but no list. Get returns the fallback and moves the value to
        // "list_damaged", where it can still be read.
        Assert.Empty(store.Get("list", new List<int>()));
        Assert.False(store.HasKey("list"));
        Assert.Equal("a list", store.Get("list_damaged", new Dictionary<string, string>())["not"]);
    }

    [Fact]
    public void ADamagedFileIsMovedAsideAndTheBackupGoesOn()
    {
        using (var store = Open())
        {
            store.Set("coins", "5");
            store.Flush();
            store.BackupDatabase();
            store.Set("coins", "6");
            store.Flush();
        }

        var noise = new byte[5000];
        // The fixed seed gives the same bytes on each run.
        new Random(1).NextBytes(noise);
        File.WriteAllBytes(folder.File("vrim_db.db"), noise);

        using (var store = Open())
        {
            // The 6 was flushed after the backup and is lost with the file. Opening once more
            // below shows that the restored 5 is really on the disk.
            Assert.Equal(5, store.Get("coins", 0));
        }

        using (var store = Open())
        {
            Assert.Equal(5, store.Get("coins", 0));
        }

        Assert.Equal(noise, File.ReadAllBytes(folder.File("vrim_db_damaged1.db")));
    }

    [Fact]
    public void WithoutBackupTheReadableRowsGoOn()
    {
        using (var store = Open())
        {
            store.Set("good", "1");
            // Set and Flush take the broken JSON as it is; it is found at the next opening. No
            // backup exists, so "good" is carried over, "bad" is dropped and the old file is kept
            // aside.
            store.Set("bad", "{\"cut\":");
            store.Flush();
        }

        using var reopened = Open();
        Assert.Equal(1, reopened.Get("good", 0));
        Assert.False(reopened.HasKey("bad"));
        Assert.True(File.Exists(folder.File("vrim_db_damaged1.db")));
    }

    [Fact]
    public void AFileInUseIsReportedAndWrittenLater()
    {
        using var store = Open();
        store.Set("a", "1");
        store.Flush();
        using (var other = new SqliteConnection($"Data Source={folder.File("vrim_db.db")};Pooling=False"))
        {
            other.Open();
            // The open transaction holds the write lock, so Flush gives false and does not throw.
            // The change stays pending, and the same call succeeds once the lock is gone.
            using var transaction = other.BeginTransaction();
            store.Set("a", "2");
            Assert.False(store.Flush());
        }

        Assert.True(store.Flush());
        store.Dispose();
        using var reopened = Open();
        Assert.Equal(2, reopened.Get("a", 0));
    }

    /// <summary>Each would write over what the other has saved.</summary>
    [Fact]
    public void TwoGamesCannotShareASave()
    {
        using (Open())
        {
            // The first store is still open here. After the block the folder is free again, and
            // the next one can open and write.
            Assert.Throws<SqliteException>(Open);
        }

        using var next = Open();
        next.Set("a", "1");
        Assert.True(next.Flush());
    }

    [Fact]
    public void ErasingLeavesNoFileAndNothingComesBack()
    {
        var store = Open();
        store.Set("a", "1");
        store.Flush();
        store.BackupDatabase();
        store.Erase();
        // An erased store still accepts values, but even a flush must not create a file again. The
        // backup has to be gone as well.
        store.Set("a", "2", flush: true);
        store.Flush();
        store.Dispose();
        Assert.Empty(Directory.GetFiles(folder.Path));
    }

    [Fact]
    public void AnUnusablePlaceIsAnErrorThatSaysSo()
    {
        Directory.CreateDirectory(folder.File("vrim_db.db"));
        Assert.Equal("Failed to open database.", Assert.Throws<SqliteException>(Open).Message);
        // WithoutFile works in the same place where opening fails, since it keeps its values in
        // memory and a flush does not need the file.
        using var store = SQLiteDB.WithoutFile(folder.Path);
        store.Set("a", "1", flush: true);
        Assert.Equal(1, store.Get("a", 0));
    }

    private SQLiteDB Open() => new(folder.Path);
}
